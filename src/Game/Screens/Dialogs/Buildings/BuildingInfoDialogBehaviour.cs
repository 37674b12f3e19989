/*
 * Presents the building dialog: two window heights, a list of characteristics, and a description
 * that can give way to a grid of unlocked buildings. The state drives it and has to keep an order:
 * ClearCharacteristics before AddCharacteristic, and ShowUnlockedObjects before AddUnlockedObject,
 * because the first of each pair removes old items and sets what the new ones are built with. The
 * items themselves come from delegates that the scene supplies.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class BuildingInfoDialogBehaviour : QuiltarBehaviour<BuildingInfoDialog>
{
    private const float InfoHeight = 888;
    private const float UpgradeHeight = 1075;

    /// <summary>
    /// Kept from ClearCharacteristics for the rows that follow, so that those of one filling agree
    /// on having the gains column.
    /// </summary>
    private bool _hasGains;

    public event Action? ConfirmButtonClicked;

    public required Window Window { get; init; }
    public required UpgradeDialogHeaderBehaviour Caption { get; init; }
    public required Picture PreviewImage { get; init; }
    public required Label Description { get; init; }
    public required SceneObject CharacteristicsRoot { get; init; }

    /// <summary>With a column for gains, or without.</summary>
    public required Func<bool, CharacteristicView> CreateCharacteristic { get; init; }

    /// <summary>In place of the description.</summary>
    public required GridLayout UnlockedObjects { get; init; }
    /// <summary>
    /// Takes the side of a square cell.
    /// </summary>
    public required Func<float, CharacteristicView> CreateUnlockedObject { get; init; }

    public required UpgradePanel UpgradePanel { get; init; }

    public Button ConfirmButton => UpgradePanel.ConfirmButton;

    /// <summary>
    /// Income has no entry and throws, as its icon depends on the resource; callers have to deal
    /// with it first.
    /// </summary>
    public static Sprite GetStatIcon(TileBuildingStatId stat) => Sprites.BuiltIn[stat switch
    {
        TileBuildingStatId.Storage => "storage",
        TileBuildingStatId.Limit => "food",
        TileBuildingStatId.Health => "health",
        TileBuildingStatId.UnitCapacity => "garrison",
        TileBuildingStatId.Damage => "attack_strength",
        TileBuildingStatId.DamageRadius => "attack_range",
        TileBuildingStatId.RealmSize => "realm_size",
        _ => throw new ArgumentOutOfRangeException(nameof(stat)),
    }];

    public void SetMode(UpgradeDialogViewModeId mode)
    {
        UpgradePanel.Host.Active = mode == UpgradeDialogViewModeId.Upgrade;
        Window.Rect.Height = mode == UpgradeDialogViewModeId.Upgrade ? UpgradeHeight : InfoHeight;
    }

    public void SetDescription(string text)
    {
        // Undoes ShowUnlockedObjects, so a redraw starts from the text again.
        Description.IsVisible = true;
        UnlockedObjects.Host.Active = false;
        Description.Text = text;
    }

    public void SetPreviewImage(Sprite? picture) => PreviewImage.Sprite = picture;

    public void ClearCharacteristics(bool hasGains)
    {
        CharacteristicsRoot.DestroyChildren();
        _hasGains = hasGains;
    }

    public void AddCharacteristic(string name, Sprite icon, int value, int nextValue) =>
        CreateCharacteristic(_hasGains).Initialize(name, icon, value, nextValue);

    /// <summary>Two lines of four; more than that are smaller.</summary>
    public void ShowUnlockedObjects(int count)
    {
        Description.IsVisible = false;
        UnlockedObjects.Host.Active = true;
        UnlockedObjects.Host.DestroyChildren();
        // Both sizes fit the grid's 560 by 280 with gaps of 10 and 12: 4 x 132 + 30 = 558 and 6 x
        // 85 + 50 = 560 in width. Two big rows take 276 in height and three small ones 279, which
        // is enough for 18 buildings.
        var (columns, size) = count > 8 ? (6, 85) : (4, 132);
        (UnlockedObjects.LimitCount, UnlockedObjects.CellSize) = (columns, new(size));
    }

    /// <summary>
    /// The present value is 0 and the name empty because these cells show just the gain, such as
    /// "+2".
    /// </summary>
    public void AddUnlockedObject(Sprite? picture, int count) => CreateUnlockedObject(UnlockedObjects.CellSize.X).Initialize("", picture, 0, count);

    protected internal override void OnStart()
    {
        ConfirmButton.Clicked += OnButtonClick;
        // Looks the event up at each click, so once the state has unsubscribed, a second click no
        // longer reaches it.
        ConfirmButton.Clicked += () => Stage.Log.Raise(ConfirmButtonClicked, nameof(ConfirmButtonClicked));
    }
}
