/*
 * Links the map controller to the panels, the army frames and the changes in the world.
 * SubscribeForEvents registers the handlers in _heard, and TellOf passes on what the army orders
 * report, so that others can listen to this controller instead. Most handlers get an id or an
 * object, look up what belongs to it in GameInfo, and then give an order through Orders or open a
 * dialog; what is no longer found is passed over. GameInfo, GameUi and GameCommands must be set
 * before SubscribeForEvents runs, since it reads all three.
 */
using Brindlemor.Engine.Input;
using Brindlemor.Game.GameControllers.UnitOrders;

namespace Brindlemor.Game.GameControllers;

// What the controller hears from the panels, from the frames over the map and from the world, and what others hear about armies.
public partial class GameMapController
{
    /// <summary>
    /// Collects what SubscribeForEvents hears. Plain events go in as a pair, one action to
    /// subscribe and one to leave, and both must name the same handler.
    /// </summary>
    private readonly Subscriptions _heard = new();
    /// <summary>
    /// Advice that OnRouteEnded has given already. Adding a text a second time returns false, so
    /// each is told once at most.
    /// </summary>
    private readonly HashSet<string> _advice = [];

    /// <summary>Another army is selected, or none.</summary>
    public event EventHandler<GameViewEventArgs<UnitGroup?>>? SelectedUnitGroupChanged;

    /// <summary>
    /// Raised when the orders raise SetStateEvent, with the group that they name.
    /// </summary>
    public event Action<UnitGroup?>? GroupSetStateEvent;

    /// <summary>A cell was tapped while an army was selected.</summary>
    public event Action<UnitGroup?>? GroupSelectTileEvent;

    /// <summary>An army was tapped.</summary>
    public event Action<UnitGroup?>? GroupSelectEvent;

    public event Action<UnitGroup?>? GroupDeselectEvent;
    public event Action<UnitGroup?>? GroupMergeEvent;
    public event Action<UnitGroup?>? GroupAttackEvent;
    public event Action<UnitGroup?>? GroupStopEvent;
    public event Action<UnitGroup?>? GroupCaptureEvent;

    protected void RaiseSelectTile(TileInfo tile) => Stage.Log.Raise(SelectTileEvent, tile, nameof(SelectTileEvent));

    /// <summary>
    /// Serves TellOf as the handler for a tapped army, and derived controllers can call it too.
    /// </summary>
    protected void RaiseGroupSelect(UnitGroup? group) => Stage.Log.Raise(GroupSelectEvent, group, nameof(GroupSelectEvent));

    /// <summary>
    /// Each lambda reads the event when it is raised, so a listener who comes after this call is
    /// heard as well. Nothing is unsubscribed here: call it once for each orders object, or
    /// listeners hear everything twice.
    /// </summary>
    private void TellOf(UnitControllerFsm orders)
    {
        // The sender becomes this controller, and not the orders.
        orders.SelectedUnitGroupChanged += (_, args) => SelectedUnitGroupChanged.RaiseEach(this, args);
        orders.SetStateEvent += group => GroupSetStateEvent.RaiseEach(group);
        orders.TileTappedEvent += group => GroupSelectTileEvent.RaiseEach(group);
        orders.UnitGroupTappedEvent += RaiseGroupSelect;
        orders.DeselectEvent += group => GroupDeselectEvent.RaiseEach(group);
        orders.MergeEvent += group => GroupMergeEvent.RaiseEach(group);
        orders.AttackEvent += group => GroupAttackEvent.RaiseEach(group);
        orders.StopEvent += group => GroupStopEvent.RaiseEach(group);
        orders.CaptureEvent += group => GroupCaptureEvent.RaiseEach(group);
    }

    private void SubscribeForEvents()
    {
        var groups = GameInfo.UnitManager.Groups;
        _heard.Removed(groups, OnGroupRemoved);
        // The buttons are refreshed whichever group has changed, without asking whether it is the
        // selected one.
        _heard.Changed(groups, _ => Orders.UpdateButtons());
        _heard.Removed(GameInfo.TaskManager.Routes, OnRouteEnded);
        _heard.Changed(GameInfo.Users, OnUserChanged);
        // The selected cell is read when the event comes, so these two handlers follow the
        // selection without subscribing anew.
        _heard.Changed(GameInfo.Map.Buildings, building =>
        {
            if (building.Position == _selectedTileId) ShowDamageRange(building);
        });
        _heard.Removed(GameInfo.Map.Buildings, building =>
        {
            if (building.Position == _selectedTileId) ShowDamageRange(null);
        });
        // Without server events no chest is heard of. The local variable makes sure that leaving
        // addresses the same object as subscribing.
        if (GameCommands.ServerEvents is { } server)
            _heard.Add(() => server.BonusChestCollected += OnBonusChestCollected, () => server.BonusChestCollected -= OnBonusChestCollected);
        _heard.Add(() => GameCommands.OrderRefused += OnOrderRefused, () => GameCommands.OrderRefused -= OnOrderRefused);

        // Held in locals, so that the handlers are later taken from the same panels that they were
        // given to.
        var (army, map) = (GameUi.UnitView, GameUi.MapView);
        // A delegate is only removed if its target matches as well, so Orders must still be the
        // same object when this subscription ends.
        _heard.Add(() => army.Stopped += Orders.Stop, () => army.Stopped -= Orders.Stop);
        _heard.Add(() => army.GroupFrameAction += OnGroupFrameAction, () => army.GroupFrameAction -= OnGroupFrameAction);
        _heard.Add(() => army.ShowArmyManagement += OnShowArmyManagement, () => army.ShowArmyManagement -= OnShowArmyManagement);
        _heard.Add(() => army.ShowGarrisonDialog += OnShowGarrisonDialog, () => army.ShowGarrisonDialog -= OnShowGarrisonDialog);
        _heard.Add(() => map.CapitalTileButtonClicked += OnCapitalTileButtonClicked, () => map.CapitalTileButtonClicked -= OnCapitalTileButtonClicked);
        _heard.Add(() => map.AutoBattleButtonClicked += OnAutoBattleButtonClicked, () => map.AutoBattleButtonClicked -= OnAutoBattleButtonClicked);
        _heard.Add(() => map.CapitalChatButtonClicked += OpenChat, () => map.CapitalChatButtonClicked -= OpenChat);
    }

    private void OnGroupFrameAction(GroupFrameEventArgs args)
    {
        // The frame knows only an id, and its group may be gone by now.
        if (GameInfo.UnitManager.Groups.GetValue(args.GroupId) is not { } group) return;
        switch (args.Action)
        {
            case UnitGroupFrameActionId.Merge:
                Stage.Preferences.Set(JoinerKey, GameInfo.Player.Id);
                Orders.Merge(group);
                break;
            case UnitGroupFrameActionId.Attack when Orders.SelectedGroup() is { } attacker:
                // The answer can come much later. If the player has selected another army by then,
                // no attack is ordered; and if the first attacker has no task after that, he is
                // told that the order was refused.
                GameAppTools.AskForAttack(attacker, group.Position, () =>
                {
                    if (Orders.SelectedGroup() == attacker) Orders.Attack(group);
                    // Either of them may have gone before the player answered.
                    if (!attacker.IsTaskAssigned) Tell("game.order_refused");
                });
                break;
            case UnitGroupFrameActionId.CaptureTile:
                Capture();
                break;
            case UnitGroupFrameActionId.ChoosingRealmLocation when GameRules.CanGroupCreateRealm(GameInfo, group):
                StartRoutine(ChooseRealmLocation());
                break;
            case UnitGroupFrameActionId.Chat:
                OpenChat(group.UserId);
                break;
        }
    }

    private void Capture()
    {
        var (size, limit) = (GameInfo.RealmStats.RealmSize, GameInfo.Rules.GetRealmSizeLimit(GameInfo.Map));
        // With a limit of 12, a realm of 11 may still capture, and one of 12 gets the message with
        // both numbers.
        if (size < limit)
        {
            Orders.Capture();
            return;
        }
        AppTools!.MessageBox(
            "realm_messages.realm_size_limit_message".Localized().Fill(size, limit), "realm_messages.realm_size_limit_caption", PopupMessageTypeId.Default);
    }

    private void OnShowArmyManagement()
    {
        if (Orders.SelectedGroup() is { } group) GameAppTools.ShowArmyManagementDialog(group);
    }

    private void OnShowGarrisonDialog()
    {
        // Without a selected army the lookup is made with the invalid cell, and the dialog opens
        // only if the map returns a tile.
        if (GameInfo.Map.GetValue(Orders.SelectedGroup()?.Position ?? TileId.Invalid) is { } tile) GameAppTools.OpenGarrisonDialog(tile);
    }

    private void OnMapSignsClicked()
    {
        if (SelectedTile is { } tile) GameAppTools.OpenMapSignsDialog(tile);
    }

    private void OnTileInfoClicked()
    {
        // While a realm is being founded, the cell under the selected army counts. Without an army
        // it is the selected cell again.
        var position = IsFounding && Orders.SelectedGroup() is { } founders ? founders.Position : _selectedTileId;
        if (GameInfo.Map.GetValue(position) is { } tile) _buttonController?.OnTileInfoClicked(tile);
    }

    private void OnCapitalTileButtonClicked(int userId)
    {
        if (GameInfo.Users.GetValue(userId) is { } user) GameAppTools.OpenStrongholdDiplomacyDialog(user);
    }

    private void OnAutoBattleButtonClicked(int battleId)
    {
        if (GameInfo.TaskManager.Battles.GetValue(battleId) is { } battle) GameAppTools.OpenAutoBattleView(battle);
    }

    private void OpenChat(int userId)
    {
        // Reached from the army frames and from the capital's chat button; an id that belongs to
        // no known user opens nothing.
        if (GameInfo.Users.GetValue(userId) != null) GameUi.Chat.OpenPrivateChat(userId);
    }

    /// <summary>Who joined others is selected as one of them. Where an army has fallen, its cell is.</summary>
    private void OnGroupRemoved(UnitGroup group)
    {
        if (group == Orders.SelectedGroup())
        {
            if (FindJoined(group) is { } joined) SelectGroup(joined);
            else SelectTile(GameInfo.Map.GetValue(group.Position));
        }
        // This comes last, because the comparison above needs the orders to still name the removed
        // group as selected.
        Orders.GroupRemoved(group.Id);
    }

    /// <summary>
    /// A merge names two groups, and the answer is the one that is not asked about: if A merges
    /// into B, the removal of A gives B, and that of B gives A. A group without a task is taken to
    /// have joined another of the same user on its cell, unless that one is in a garrison. Any
    /// other task gives null, and the cell is selected instead.
    /// </summary>
    private UnitGroup? FindJoined(UnitGroup group) => group.Task switch
    {
        UnitMerge merge => merge.Group == group ? merge.TargetGroup : merge.Group,
        null when GameInfo.UnitManager.Groups.SelectOne(group.Position) is { IsInGarrison: false } other && other.UserId == group.UserId => other,
        _ => null,
    };

    /// <summary>Soldiers on free land find no flag there, and only the second lesson says why. Beside others a hero finds none, either.</summary>
    private void OnRouteEnded(UnitRoute route)
    {
        if (GameInfo.World.IsLesson || !GameHelpers.IsBeginner(GameInfo.Player)) return;
        // Routes without a group and those of other players teach nothing.
        if (route.Group is not { } group || group.UserId != GameInfo.Player.Id) return;
        // Whoever stops before the end of his way has come to fight.
        if (route.Count > 0 && route.EndTile != group.Position) return;
        if (GameInfo.Map.GetValue(group.Position) is not { } tile) return;

        // Where land can be taken, soldiers learn who takes it; where it can't, a hero learns why.
        var canBeTaken = GameInfo.Map.IsFrontierTile(tile.Position, group.UserId);
        // Goes on only for soldiers on land that can be taken (true, no hero) or a hero where it
        // can't (false, hero). In the other two cases both sides are equal and there is nothing to
        // learn.
        if (canBeTaken == (group.Hero != null)) return;
        if (GameHelpers.GetLandAdvice(GameInfo, tile) is { } advice && _advice.Add(advice)) Tell(advice, group.Position);
    }

    private void OnUserChanged(IUserInfo user)
    {
        // What the player may order, how armies are shown and the land panel are brought up to
        // date only when he himself has changed.
        if (!user.IsPlayer) return;
        Orders.UpdateButtons();
        UnitGroupManager.UpdateView();
        ShowLandPanel();
    }

    /// <summary>Shows how far the player's building on the selected cell shoots; most don't, and none does that is still being built.</summary>
    private void ShowDamageRange(ITileBuilding? building)
    {
        // A building of level 1 or more keeps its range while a construction task runs on it; only
        // level 0 under construction has none.
        var shoots = building != null && building.UserId == GameInfo.Player.Id && GameRules.IsBuildingHaveDamageRange(building.Type)
            && building is not { Level: 0, Task: TileBuildingConstruction };
        // A range of -1 stands for a building that doesn't shoot, or for no building.
        MapObjectsManager.MapRadiusView.SetNewDamageRange(_selectedTileId, shoots ? GameInfo.Rules.GetBuildingDamageRange(building!.Type, building.Level) : -1);
    }

    /// <summary>The chest leaves the world right after this, so it must begin to open now.</summary>
    private void OnBonusChestCollected(object? sender, BonusChestCollectedEventArgs args)
    {
        var position = args.BonusChest.Position;
        if (MapObjectsManager.BonusChests.GetView(position) is not { } chest) return;
        // Only the camera depends on the player's hand; the chest is collected in either case.
        if (!IsHandBusy(besides: position)) GameAppTools.MapNavigationTools.MoveCameraOnTile(position, 0.5f);
        chest.Collect(GameUi.MapFrames, args.Rewards ?? new RewardInfo());
    }

    /// <summary>
    /// The player is giving orders to another army than the one there, drags the map or looks at a cell: if the land moved now, his next
    /// click would hit something else.
    /// </summary>
    private bool IsHandBusy(TileId besides)
    {
        if (!IsActive || Stage.Input.IsHeld(MouseButton.Left) || UnitGroupManager.RouteView is { Enabled: true, IsPreview: true }) return true;
        // An army that stands on the cell, or whose route leads over it, is no hindrance. One
        // elsewhere without a route is: the missing path gives null, which is not true, so the
        // hand counts as busy.
        return Orders.SelectedGroup() is { } group && group.Position != besides && (group.Task as UnitRoute)?.Path.Contains(besides) != true;
    }

    /// <summary>
    /// The value that comes with the refusal is itself the id of the text to show.
    /// </summary>
    private void OnOrderRefused(object? sender, DataEventArgs<string> args) => Tell(args.Value);

    private void Tell(string textId, TileId? subject = null) => GameUi.Notifications.Tell(textId, subject);
}
