using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One thing that a building can produce: how much of it, what lies ready, and from which level on.</summary>
public sealed class ChooseResourceContentBehaviour : TavroScenelet
{
    private InitializeData? _data;

    public required ChooseResourceDialogBehaviour Parent { get; init; }
    public required Picture Background { get; init; }
    public required Halo Halo { get; init; }
    public required Label CaptionText { get; init; }
    public required Picture ResourceIcon { get; init; }
    public required Label ResourceCount { get; init; }
    public required SceneObject LockMessage { get; init; }
    public required Label LockText { get; init; }
    public required Label IncomeText { get; init; }
    public required Label IncomeValue { get; init; }
    public required Button CollectButton { get; init; }
    public required ButtonTooltipController CollectButtonTooltip { get; init; }

    /// <summary>All of the card.</summary>
    public required Button ChooseButton { get; init; }

    /// <summary>Says what a click does where there is nothing to collect.</summary>
    public required Button ChooseButtonSmall { get; init; }

    public void Initialize(InitializeData data)
    {
        _data = data;
        CaptionText.Text = MessageHelpers.GetLocalizedResourceTypeName(data.ResourceType);
        ResourceIcon.Sprite = RequireDependency<IGameResources>().GetResourceIcon(data.ResourceType);
        IncomeValue.Write(data.Income);
        ResourceCount.Write(data.Stored);
        ResourceCount.IsVisible = !data.IsLocked;
        LockText.Text = "choose_resource_state.lock_message".Localized().Fill(data.UnlockLevel);
        LockMessage.Active = data.IsLocked;
        Background.Sprite = Sprites.BuiltIn[data.IsLocked ? "frames/card_disabled" : "frames/card"];
        Halo.IsDark = data.IsLocked;
        ResourceIcon.Color = data.IsLocked ? Theme.Shade : Theme.White;
        CaptionText.Color = data.IsLocked ? Theme.OffName : Theme.Cream;

        var canChoose = !data.IsChosen && !data.IsLocked;
        ChooseButton.IsChosen = data.IsChosen;
        ChooseButton.IsInteractable = canChoose;
        ChooseButtonSmall.IsVisible = canChoose && data.Stored == 0;
        CollectButton.IsVisible = data.Stored > 0 || data.IsChosen && !data.IsLocked;
        CollectButton.IsInteractable = data.Stored > 0 && data.CanCollect;
        // A building that has lost a level can still hold what it no longer makes, and there is room for one of both.
        LockText.IsVisible = data.IsLocked && data.Stored == 0;
        CollectButtonTooltip.DisableLocalizedTextId = data.Stored > 0 ? "market_state.storage_warning" : "choose_resource_state.nothing_to_collect";
    }

    protected override void OnCreated()
    {
        IncomeText.Text = "choose_resource_state.income".Localized();
        CollectButton.Text = "buttons.collect".Localized();
        ChooseButtonSmall.Text = "buttons.choose".Localized();
        CollectButton.Clicked += OnCollectButtonClicked;
        ChooseButton.Clicked += OnChooseButtonClicked;
        ChooseButtonSmall.Clicked += OnChooseButtonClicked;
    }

    private void OnChooseButtonClicked()
    {
        Parent.OnButtonClick();
        if (_data != null) Parent.OnChooseButtonClicked(_data.IncomeSchema);
    }

    private void OnCollectButtonClicked()
    {
        if (_data == null) return;
        Parent.OnCollectButtonClicked(_data.ResourceType);
        // The stock is told by the server; until then nothing more can be collected.
        ResourceCount.Write(0);
        CollectButton.IsInteractable = false;
        CollectButtonTooltip.DisableLocalizedTextId = "choose_resource_state.nothing_to_collect";
    }

    /// <param name="Income">At the building's level, or at that from which on it is produced.</param>
    /// <param name="Stored">What lies ready in the building.</param>
    /// <param name="CanCollect">The storages have room.</param>
    public sealed record InitializeData(
        ResourceTypeId ResourceType,
        int IncomeSchema,
        int Income,
        int Stored,
        bool IsChosen,
        bool IsLocked,
        bool CanCollect,
        int UnlockLevel);
}
