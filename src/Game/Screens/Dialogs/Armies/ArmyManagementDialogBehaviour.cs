/*
 * Fills the army window with an entry for the hero, if there is one, and one for each kind of
 * soldier. Initialize may run again for another group: it clears the old entries, makes new ones
 * through CreateContent and fits the window's height to their number. Icons, details and the
 * change of group come from the parent state, which must be set before Initialize.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class ArmyManagementDialogBehaviour : QuiltarBehaviour<ArmyManagementDialogState>
{
    /// <summary>
    /// One full row of the grid in ArmyManagementDialogScene; it has to change together with the
    /// column limit there.
    /// </summary>
    private const int MaxSmallContentCount = 3;
    private const float SmallHeight = 500;
    private const float LargeHeight = 810;

    public required Window Window { get; init; }
    public required SceneObject ContentRoot { get; init; }
    public required Func<ArmyManagementContentBehaviour> CreateContent { get; init; }
    public required Button LeftButton { get; init; }
    public required Button RightButton { get; init; }

    public void Initialize(UnitGroup group, bool isShiftable)
    {
        LeftButton.IsVisible = RightButton.IsVisible = isShiftable;
        Window.Header().Text = MessageHelpers.GetLocalizedArmyName(group);
        // The height below is chosen by counting children, so entries of the former group must not
        // remain.
        ContentRoot.DestroyChildren();
        if (group.Hero is { } hero)
        {
            var name = MessageHelpers.GetHeroLocalizedDescription(hero.Type).Name;
            AddContent(name, ParentState!.GetHeroIcon(hero.Type), 0, () => ParentState.ShowHeroInfo(hero.Type, hero.Level));
        }
        foreach (var type in group.UnitTypes)
        {
            var name = MessageHelpers.GetUnitLocalizedDescription(type).Name;
            AddContent(name, ParentState!.GetUnitIcon(type), group.GetUnitCount(type), () => ParentState.ShowUnitInfo(type));
        }
        // A hero with two kinds of soldiers makes 3 and fits the small window; a third kind makes
        // 4 and needs the second row.
        Window.Rect.Height = ContentRoot.Children.Count > MaxSmallContentCount ? LargeHeight : SmallHeight;
    }

    protected internal override void OnStart()
    {
        // Tied once at the start and not in Initialize, where each change of group would add
        // another handler and one click would shift several times.
        LeftButton.Clicked += OnButtonClick;
        RightButton.Clicked += OnButtonClick;
        LeftButton.Clicked += () => ParentState?.ShiftGroup(isShiftRight: false);
        RightButton.Clicked += () => ParentState?.ShiftGroup(isShiftRight: true);
    }

    /// <param name="count">None for heroes.</param>
    private void AddContent(string? name, Sprite picture, int count, Action showInfo)
    {
        var content = CreateContent();
        content.NameText.Text = name ?? "";
        content.PreviewImage.Sprite = picture;
        content.CountText.Write(count);
        // A hero comes with 0 and shows no number, while a single soldier still shows his 1.
        content.CountText.IsVisible = count > 0;
        content.InfoButton.Clicked += showInfo;
    }
}

/// <summary>A hero, or the soldiers of one kind.</summary>
public sealed class ArmyManagementContentBehaviour : Component
{
    public required Picture PreviewImage { get; init; }
    public required Label NameText { get; init; }
    public required Label CountText { get; init; }
    public required Button InfoButton { get; init; }
}
