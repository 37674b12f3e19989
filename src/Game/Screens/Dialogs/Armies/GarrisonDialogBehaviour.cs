/*
 * Keeps a working division of the player's fighters on a tile between army and garrison, and draws
 * it as two rows of places. Initialize comes first: it fills two sorted lists, which the moves
 * then change. A click arrives in OnItemClicked, which moves a hero or a lone soldier at once and
 * otherwise opens the slider, whose answer comes back through OnConfirmTransmission. UpdateView
 * then draws both rows from the lists. Nothing is sent from here: OnClose hands the division to
 * the state, which compares it with the one at the start.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class GarrisonDialogBehaviour : QuiltarBehaviour<GarrisonDialogState>
{
    /// <summary>
    /// The fewest places a row draws, even when fewer can be used, so that short rows are filled up
    /// with empty or locked ones.
    /// </summary>
    private const int ElementsOnScreen = 6;

    // Soldiers with their number, heroes with their id.
    private readonly SortedList<CombatUnitId, int> _armyUnits = [];
    private readonly SortedList<CombatUnitId, int> _garrisonUnits = [];
    private IUserRealmInfo? _realm;
    private GameInfo? _gameInfo;
    /// <summary>
    /// Null on a tile without a building: the garrison then has no places and doesn't count as
    /// attacked.
    /// </summary>
    private ITileBuilding? _building;

    public required Window Window { get; init; }
    public required Label DescriptionHeaderText { get; init; }
    public required Label ArmyHeaderText { get; init; }
    public required Label GarrisonHeaderText { get; init; }
    public required Label MoveDialogHeaderText { get; init; }
    public required SceneObject ArmyContentRoot { get; init; }
    public required SceneObject GarrisonContentRoot { get; init; }
    public required Func<GarrisonDialogBehaviour, SceneObject, GarrisonContentBehaviour> CreateContent { get; init; }

    /// <summary>Asks how many soldiers shall move.</summary>
    public required SlideFrameControlBehaviour Slider { get; init; }

    /// <summary>Nobody leaves the walls while they are attacked.</summary>
    private bool IsGarrisonLocked => _building != null && _gameInfo!.TaskManager.Battles.ContainsBuildingInBattle(_building.Id);

    public void Initialize(GameInfo gameInfo, TileInfo tile)
    {
        (_gameInfo, _realm, _building) = (gameInfo, gameInfo.Player.Realm, tile.Building);
        FillViewModel(gameInfo, tile);
        UpdateView();
    }

    /// <summary>
    /// Builds new arrays at each call, so a result kept from the start isn't changed by later moves
    /// and can be compared with the one at closing.
    /// </summary>
    public GarrisonData GetActualGarrisonData() => new(GetHeroes(_armyUnits), GetHeroes(_garrisonUnits), GetUnits(_armyUnits), GetUnits(_garrisonUnits));

    /// <summary>How many kinds of fighters find room.</summary>
    public int GetAvailableGarrisonPositions() => _building == null ? 0 : _gameInfo!.Rules.GetBuildingUnitCapacity(_building.Type, _building.Level);

    /// <summary>
    /// Needs the rows that Initialize draws. Even an empty army then has a first place, with an
    /// undefined id.
    /// </summary>
    public GarrisonContentBehaviour GetFirstUnitInArmy() => ArmyContentRoot.Children[0].Get<GarrisonContentBehaviour>()!;

    public void OnItemClicked(GarrisonContentBehaviour item)
    {
        OnButtonClick();
        var (id, toGarrison) = (item.CombatUnitId, !item.IsGarrison);
        // A hero who goes in while another is inside sends that one out. So the battle check
        // applies although the click leads inwards, and the room check doesn't, because no further
        // place is taken.
        var isSwap = id.IsHero && _garrisonUnits.Keys.Any(other => other.IsHero);
        if ((isSwap || !toGarrison) && !MayLeave()) return;
        // Room is counted in kinds, not in soldiers: with 4 places and 4 kinds inside, a fifth
        // kind is refused, while more soldiers of a kind already there may still come.
        if (toGarrison && !isSwap && !_garrisonUnits.ContainsKey(id) && _garrisonUnits.Count >= GetAvailableGarrisonPositions())
        {
            AppTools!.MessageBox("garrison_dialog.cant_move_text", "garrison_dialog.header", PopupMessageTypeId.Default);
            return;
        }
        MoveUnitsClicked(id, toGarrison);
        UpdateView();
    }

    public void OnConfirmTransmission(CombatUnitId id, int count, bool toGarrison)
    {
        // The battle check is made again, because an attack may have begun while the slider was
        // open. A count of 0 moves nobody.
        if (count <= 0 || !toGarrison && !MayLeave()) return;
        MoveUnits(id, count, toGarrison);
        UpdateView();
    }

    /// <summary>
    /// An empty place has no picture. Soldiers are shown at the level the player's realm has
    /// reached for them, so _realm must have been set by Initialize.
    /// </summary>
    public Sprite? GetIcon(CombatUnitId id)
    {
        if (id.IsUndefined) return null;
        var resources = RequireDependency<IGameResources>();
        return id.IsHero ? resources.GetHeroPreviewImage(id.HeroTypeId) : resources.GetUnitPreview(id.UnitTypeId, _realm!.GetUnitTypeLevel(id.UnitTypeId));
    }

    /// <summary>Closing saves.</summary>
    public override void OnClose() => ParentState?.SaveGarrison(GetActualGarrisonData());

    protected internal override void OnStart()
    {
        Window.Header().Text = "garrison_dialog.header".Localized();
        DescriptionHeaderText.Text = "garrison_dialog.text".Localized();
        ArmyHeaderText.Text = "garrison_dialog.army_header".Localized();
        GarrisonHeaderText.Text = "garrison_dialog.defence_header".Localized();
        MoveDialogHeaderText.Text = "garrison_dialog.unit_move_header".Localized();
        Slider.ConfirmButton.Text = "buttons.ok".Localized();
        Slider.CloseButton.Text = "buttons.cancel".Localized();
        Slider.ConfirmButton.Clicked += OnButtonClick;
        Slider.CloseButton.Clicked += OnButtonClick;
    }

    /// <summary>The attack may have begun while the player was looking: then he is told why nobody leaves.</summary>
    private bool MayLeave()
    {
        if (!IsGarrisonLocked) return true;
        AppTools!.MessageBox("battles.battle_on_tile", "garrison_dialog.header", PopupMessageTypeId.Default);
        return false;
    }

    /// <summary>
    /// The id of a hero is the value of his entry; the key knows only his type.
    /// </summary>
    private static int[] GetHeroes(SortedList<CombatUnitId, int> side) => [.. side.Where(entry => entry.Key.IsHero).Select(entry => entry.Value)];

    private static UnitArray GetUnits(SortedList<CombatUnitId, int> side) =>
        new([.. side.Where(entry => !entry.Key.IsHero).Select(entry => new UnitTypeCountPair(entry.Key.UnitTypeId, entry.Value))]);

    /// <summary>
    /// Adds to what the lists already hold, so they must be empty when this starts.
    /// </summary>
    private void FillViewModel(GameInfo gameInfo, TileInfo tile)
    {
        // Groups of other players are left out, and so are the player's own outside the garrison
        // that are busy or have a task. They appear in neither row and can't be moved.
        foreach (var group in gameInfo.UnitManager.Groups.Select(tile.Position))
        {
            // Who defends the walls is still behind them.
            if (group.UserId != gameInfo.Player.Id || group is not ({ IsInGarrison: true } or { IsIdle: true, IsTaskAssigned: false })) continue;
            // Several groups on one side are merged by kind: 30 and 20 soldiers of the same type
            // become one entry of 50. A hero's id is set, not added.
            var side = group.IsInGarrison ? _garrisonUnits : _armyUnits;
            if (group.Hero is { } hero) side[new(hero.Type)] = hero.Id;
            foreach (var type in group.UnitTypes) side[new(type)] = side.GetValueOrDefault(new(type)) + group.GetUnitCount(type);
        }
    }

    /// <summary>
    /// To find a hero on the other side this looks only at the first key, so it relies on
    /// CombatUnitId sorting heroes before soldiers.
    /// </summary>
    private void MoveUnitsClicked(CombatUnitId id, bool toGarrison)
    {
        var (origin, destination) = toGarrison ? (_armyUnits, _garrisonUnits) : (_garrisonUnits, _armyUnits);
        if (!id.IsHero && origin[id] > 1)
        {
            // Nothing has moved yet: the lists stay as they are until OnConfirmTransmission brings
            // the chosen number.
            Slider.Initialize(id, origin[id], toGarrison);
            Slider.Root.Active = true;
            return;
        }
        // Two heroes never lead together: they change places.
        if (id.IsHero && destination.Count > 0 && destination.Keys[0] is { IsHero: true } other) MoveUnits(other, 1, !toGarrison);
        MoveUnits(id, 1, toGarrison);
    }

    /// <summary>
    /// The id must be in the list it leaves, or the lookup throws, and count must not exceed what
    /// is there. For a hero count plays no part.
    /// </summary>
    private void MoveUnits(CombatUnitId id, int count, bool toGarrison)
    {
        var (origin, destination) = toGarrison ? (_armyUnits, _garrisonUnits) : (_garrisonUnits, _armyUnits);
        if (id.IsHero)
        {
            // The value is carried over as it is, because it is an id and must not be added up
            // like a number of soldiers.
            destination[id] = origin[id];
            origin.Remove(id);
            return;
        }
        destination[id] = destination.GetValueOrDefault(id) + count;
        // Of 50 soldiers 20 may go, which leaves 30. When all go the entry is removed, since an
        // entry of 0 would still take up a place and count as a kind.
        origin[id] -= count;
        if (origin[id] <= 0) origin.Remove(id);
    }

    private void UpdateView()
    {
        // The army passes its own count as its places, so it has no closed ones, only empty ones
        // to fill the row.
        ShowSide(ArmyContentRoot, _armyUnits, _armyUnits.Count, isGarrison: false);
        ShowSide(GarrisonContentRoot, _garrisonUnits, GetAvailableGarrisonPositions(), isGarrison: true);
    }

    private void ShowSide(SceneObject root, SortedList<CombatUnitId, int> units, int places, bool isGarrison)
    {
        // With 4 places and 3 kinds the garrison row gets 6 cells: three filled, one empty and two
        // closed. With 8 places it gets 8. Cells are added or removed only at the end, and the
        // others are reused.
        var count = Math.Max(Math.Max(places, units.Count), ElementsOnScreen);
        while (root.Children.Count > count) root.Children[^1].Destroy();
        while (root.Children.Count < count) CreateContent(this, root);
        for (var i = 0; i < count; i++)
        {
            var (id, amount) = i < units.Count ? (units.Keys[i], units.Values[i]) : (default, 0);
            // Places are counted from 0, so with 4 of them the indexes 4 and 5 are closed. Index 4
            // is the fifth place, hence the i + 1 in the search for its level.
            var isClosed = isGarrison && i >= places;
            var content = new GarrisonContentBehaviour.Content(
                Id: id,
                Count: id.IsHero ? 1 : amount,
                IsGarrison: isGarrison,
                IsLocked: isClosed || isGarrison && !id.IsUndefined && IsGarrisonLocked,
                OpenedAtLevel: isClosed ? FindMinLevelOpened(i + 1) : 0);
            root.Children[i].Get<GarrisonContentBehaviour>()!.Show(content, GetIcon(id));
        }
    }

    /// <summary>The level at which the garrison has so many places.</summary>
    private int FindMinLevelOpened(int places)
    {
        // The search starts one above the present level and stops at the first with enough room:
        // if level 4 holds 4 kinds and level 5 holds 5, the fifth place gives 5. It ends at
        // MaxLevel even when that has too little room.
        var level = (_building?.Level ?? 0) + 1;
        while (level < TileInfo.MaxLevel && _gameInfo!.Rules.GetBuildingUnitCapacity(TileBuildingId.Garrison, level) < places) level++;
        // A building already at MaxLevel starts the search one above it, and this brings the
        // result back.
        return Math.Min(level, TileInfo.MaxLevel);
    }
}
