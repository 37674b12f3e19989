/*
 * Draws one place of the garrison dialog and reports clicks on it. The dialog hands over a Content
 * through Show, which keeps it and sets the pictures, texts and tooltip from it, so the same place
 * can show other fighters at the next refresh. A click goes to Parent, which reads the id and the
 * side back from here and decides on the move.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A place in the army or in the garrison: fighters of one kind, nobody, or not there yet.</summary>
public sealed class GarrisonContentBehaviour : Component
{
    private Content _content;

    public required GarrisonDialogBehaviour Parent { get; init; }
    public required Button ClickArea { get; init; }
    public required Picture Background { get; init; }
    public required SceneObject Halo { get; init; }
    public required Picture PreviewImage { get; init; }
    public required Label CountText { get; init; }
    public required Picture Shield { get; init; }
    public required Picture Lock { get; init; }
    public required Label LockText { get; init; }
    public required TooltipController Tooltip { get; init; }

    public CombatUnitId CombatUnitId => _content.Id;
    public int Count => _content.Count;
    public bool IsGarrison => _content.IsGarrison;

    private string TooltipId => _content switch
    {
        { Id.IsUndefined: true, IsLocked: true } => "tooltips.garrison_dialog.locked_cell",
        { Id.IsUndefined: true } => "tooltips.garrison_dialog.empty_cell",
        { IsGarrison: true } => "tooltips.garrison_dialog.garrison_cell",
        _ => "tooltips.garrison_dialog.army_cell",
    };

    public void Show(Content content, Sprite? picture)
    {
        _content = content;
        // Empty and locked are independent: a place beyond the capacity is both, while one whose
        // fighters are held by a battle is only locked. Both show the lock and take no clicks, but
        // only the first names a level.
        var (isEmpty, isLocked) = (content.Id.IsUndefined, content.IsLocked);
        Background.Sprite = Sprites.BuiltIn[isLocked ? "frames/card_disabled" : isEmpty ? "frames/well" : "frames/card"];
        Halo.Active = PreviewImage.IsVisible = !isEmpty;
        PreviewImage.Sprite = picture;
        CountText.Write(content.Count);
        // A hero or a lone soldier goes without a number; it appears from 2 on.
        CountText.IsVisible = content.Count > 1;
        Shield.IsVisible = !isEmpty && content.IsGarrison;
        ClickArea.IsInteractable = !isEmpty && !isLocked;
        Lock.IsVisible = isLocked;
        LockText.IsVisible = isEmpty && isLocked;
        if (LockText.IsVisible) LockText.Text = "garrison_dialog.locked_level".Localized().Fill(content.OpenedAtLevel);
        Tooltip.LocalizeTextId = TooltipId;
    }

    /// <summary>
    /// The handler reads _content when the click comes, so one subscription serves whatever Show
    /// has set since.
    /// </summary>
    protected override void OnCreated() => ClickArea.Clicked += () =>
    {
        if (!_content.Id.IsUndefined) Parent.OnItemClicked(this);
    };

    /// <param name="Count">1 for a hero, 0 for nobody.</param>
    /// <param name="OpenedAtLevel">When there will be such a place.</param>
    public readonly record struct Content(CombatUnitId Id, int Count, bool IsGarrison, bool IsLocked, int OpenedAtLevel);
}
