/*
 * Shows one army in a popup and lets the player step through his own. OnPush takes the army, the
 * game and its tools from the arguments, then OnLevelLoaded fetches the view and draws it.
 * ShiftGroup swaps _unitGroup and draws again through Show, which moves the map as well. Icons and
 * levels are worked out from the army held at that moment, so they follow each shift.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Who serves in an army. From one of the player's own the arrows lead to the others, and the map follows.</summary>
public sealed class ArmyManagementDialogState : QuiltarState
{
    private const float FocusTime = 0.5f;

    private GameInfo? _gameInfo;
    private IGameAppTools? _gameAppTools;
    private UnitGroup? _unitGroup;
    private ArmyManagementDialogBehaviour? _view;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private UnitGroup Group => _unitGroup!;
    private bool IsOwn => Group.UserId == _gameInfo!.Player.Id;

    public void ShowUnitInfo(UnitTypeId unitType) => StateManager.PushState<UnitInfoDialogNewState>(
        new UnitInfoDialogStateParams(unitType, GetUnitLevel(unitType), ShowNextLevelInfo: false, TileInfo: null));

    /// <summary>
    /// The stats of the army's own hero come first. The rules' values for the type serve only when
    /// the army has no hero.
    /// </summary>
    public void ShowHeroInfo(HeroTypeId heroType, int heroLevel) => StateManager.PushState<HeroInfoDialogState>(
        new HeroInfoDialogStateParams(heroType, heroLevel, Group.Hero?.Stats ?? _gameInfo!.Rules.GetHeroBattleStats(heroType)));

    /// <summary>Goes on to the next of the player's armies, or back to the one before.</summary>
    public void ShiftGroup(bool isShiftRight)
    {
        var groups = GetUserGroups();
        if (groups.Count == 0) return;
        // FindIndex gives -1 when the army shown has left the list, and then the first one is
        // taken. Adding Count keeps a step to the left from going below zero: with 3 armies, left
        // from 0 is (0 + 3 - 1) % 3 = 2, and right from 2 is 6 % 3 = 0.
        var place = groups.FindIndex(group => group.Id == Group.Id);
        _unitGroup = groups[place < 0 ? 0 : (place + groups.Count + (isShiftRight ? 1 : -1)) % groups.Count];
        Show(isShiftable: groups.Count > 1);
    }

    public Engine.Ui.Sprite GetUnitIcon(UnitTypeId unitType) => GameResources.GetUnitPreview(unitType, GetUnitLevel(unitType));

    public Engine.Ui.Sprite GetHeroIcon(HeroTypeId heroType) => GameResources.GetHeroPreviewImage(heroType);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_unitGroup, _gameInfo, _gameAppTools) = args.Need<UnitGroup, GameInfo, IGameAppTools>(
            "UnitGroup, GameInfo and IGameAppTools are expected as state arguments");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<ArmyManagementDialogBehaviour>();
        Show(isShiftable: IsOwn && GetUserGroups().Count > 1);
    }

    private void Show(bool isShiftable)
    {
        _gameAppTools!.MapNavigationTools.FocusOnGroup(Group, FocusTime);
        _view?.Initialize(Group, isShiftable);
    }

    /// <summary>The player's armies in the open, in a fixed order.</summary>
    private List<UnitGroup> GetUserGroups() =>
    [
        .. _gameInfo!.UnitManager.Groups
            .Where(group => group.UserId == _gameInfo.Player.Id && group is { IsEmpty: false, IsInGarrison: false })
            .OrderBy(group => group.Id),
    ];

    /// <summary>
    /// Bandits share one level across the army. Others have the level their owner's realm has
    /// reached, or 1 when no such user is found.
    /// </summary>
    private int GetUnitLevel(UnitTypeId unitType) =>
        Group.IsBandits ? Group.Level : _gameInfo!.Users.Find(Group.UserId)?.Realm.GetUnitTypeLevel(unitType) ?? 1;
}
