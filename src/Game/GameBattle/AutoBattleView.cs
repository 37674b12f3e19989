/*
 * Puts one battle on the screen and keeps it in step with the server's model. Initialize picks who
 * stands at the left, builds grid, wall and UnitAutoBattle, then the views and effects that read
 * them, and starts to listen last. A change of this battle ends in UpdateView, which brings the
 * wall and the battle up to date before anything is drawn from them; a change of a user goes
 * through UpdatePlayers. Step adds the one redraw that no event announces, the start of the fight.
 * UpdateView, Step and Dispose use what Initialize creates, so it must run first.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameBattle.Effects;

namespace Brindlemor.Game.GameBattle;

/// <summary>
/// The root of a battle that is seen. With each update of the server it lays the field out anew and tells the screen who fights, how
/// they stand and how it ended. The player is always at the left; of others' battles, the attacker is.
/// </summary>
public sealed class AutoBattleView : TavroDisposableBehaviour, IAutoBattleView, ISteps
{
    private const int GridSize = 20;

    private readonly Subscriptions _heard = new();
    private int _leftPlayerId;
    private int _rightPlayerId;
    /// <summary>
    /// Settled once in Initialize, so a wall that falls during the battle still counts as present
    /// and is drawn with the health it has left. A wall already down at the start needs an owner
    /// other than Model.UserId whose wall level is above 0.
    /// </summary>
    private bool _isWallPresent;
    private bool _isLeftPlayerAttacker;
    /// <summary>
    /// True from the start if the fight was already on when the view was made; then Step has
    /// nothing to do.
    /// </summary>
    private bool _wasUpdatedAfterPreparationOver;
    private UnitAutoBattle _unitAutoBattle = null!;
    private UnitAutoBattleViewManager _viewManager = null!;
    private UnitAutoBattleEffects _battleEffectsManager = null!;

    public required UnitBattle Model { get; init; }
    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }
    public required IAutoBattleSceneObjectManager SceneObjectsManager { get; init; }

    public bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public void Initialize()
    {
        // Must come first: the battle below is told which side attacks, and UpdateView needs both
        // ids.
        ChooseSides();
        var grid = new GridMap(SceneObjectsManager.UnitsRoot, GridSize, GridSize);
        // With 20 cells a side the wall starts at x = 9, is 2 wide and runs over the full height,
        // which leaves 9 columns free on either side.
        var wall = new UnitBattleWall(new GridRect((GridSize / 2) - 1, 0, 2, GridSize), GetWallOwner());
        wall.Sync(Model.State.WallState);
        // Of a wall that fell before the player looked there is rubble.
        _isWallPresent = wall.IsAlive || (wall.UserId > UserIds.Nobody && wall.UserId != Model.UserId && GameHelpers.GetUserWallLevel(wall.UserId) > 0);
        _unitAutoBattle = new UnitAutoBattle(GameInfo, Model, grid, wall, _isLeftPlayerAttacker);
        _viewManager = Host.Add(new UnitAutoBattleViewManager
        {
            GameInfo = GameInfo,
            GameResources = GameResources,
            GridMap = grid,
            SceneObjectsManager = SceneObjectsManager,
            Model = _unitAutoBattle,
        });
        // Has to precede the effects and the flag below: they read which buildings stand and
        // whether the fight has started.
        _unitAutoBattle.UpdateState();
        _battleEffectsManager = SceneObjectsManager.EffectsRoot.Add(new UnitAutoBattleEffects());
        _battleEffectsManager.Initialize(GameResources, _viewManager);
        _wasUpdatedAfterPreparationOver = _unitAutoBattle.IsStarted;
        // The handlers draw through the view manager, so nothing may be heard before it exists.
        Listen();
        UpdateView();
    }

    public void UpdateView()
    {
        UpdatePlayer(_leftPlayerId, isLeft: true);
        UpdatePlayer(_rightPlayerId, isLeft: false);
        var wall = _unitAutoBattle.Wall;
        // The order matters: UpdateState works on this same wall, and the view manager then draws
        // what UpdateState has worked out.
        wall.Sync(Model.State.WallState);
        SceneObjectsManager.UpdateWall(_isWallPresent, wall.UserId == _leftPlayerId, wall.Health);
        _unitAutoBattle.UpdateState();
        _viewManager.UpdateView();
        if (GetArmyState(forLeftPlayer: true) is { } left)
        {
            SceneObjectsManager.UpdateLeftPlayerBuildings(left.Buildings);
            SceneObjectsManager.UpdateLeftPlayerTileBuilding(left.TileBuildingHealth);
            // Scores come in hundredths: 250 is shown as 2.5.
            SceneObjectsManager.SetLeftPlayerScore(left.Score / 100f);
        }
        if (GetArmyState(forLeftPlayer: false) is { } right)
        {
            SceneObjectsManager.UpdateRightPlayerBuildings(right.Buildings);
            SceneObjectsManager.UpdateRightPlayerTileBuilding(right.TileBuildingHealth);
            SceneObjectsManager.SetRightPlayerScore(right.Score / 100f);
        }
        // Comes again with each update once the result is known, not only with the first.
        if (Model.ResultStatus != BattleResultStatusId.Undefined) SceneObjectsManager.ShowBattleResult(Model);
    }

    /// <summary>Nobody tells when the armies begin to fight, and then they stand elsewhere.</summary>
    public void Step(float seconds)
    {
        if (_wasUpdatedAfterPreparationOver || !_unitAutoBattle.IsStarted) return;
        _wasUpdatedAfterPreparationOver = true;
        UpdateView();
    }

    protected override void Dispose(bool disposing)
    {
        // Listening ends first, so that no late change draws on views already given up. The
        // effects hand back their pooled views while the scene objects still exist, and the host
        // goes last.
        _heard.End();
        _battleEffectsManager.Release();
        _viewManager.Dispose();
        Host.Destroy();
    }

    /// <summary>
    /// The player is at the left when he defends, and else the attacker is. If player 7 is attacked
    /// by 3, left is 7, right is 3 and the left one isn't the attacker; if he watches 3 attack 5,
    /// left is 3. Where both ids are the same, the left side counts as the attacker.
    /// </summary>
    private void ChooseSides()
    {
        int attacker = GameHelpers.GetAttackerUserId(Model), defender = GameHelpers.GetDefenderUserId(Model);
        _isLeftPlayerAttacker = defender != GameInfo.Player.Id || attacker == defender;
        (_leftPlayerId, _rightPlayerId) = _isLeftPlayerAttacker ? (attacker, defender) : (defender, attacker);
    }

    /// <summary>The wall protects the land that is attacked, wherever the attacker comes from.</summary>
    private int GetWallOwner()
    {
        var owner = GameInfo.Map.GetValue(Model.TargetPosition)?.UserId ?? UserIds.Nobody;
        // Of land far away the game may not know yet whose it is.
        return owner == UserIds.Nobody && Model.State.WallState.Health > 0 ? Model.TargetUserId : owner;
    }

    private void Listen()
    {
        _heard.Changed(GameInfo.TaskManager.Battles, battle =>
        {
            // The list holds other battles too; their changes must not redraw this one.
            if (battle.Id == Model.Id) UpdateView();
        });
        _heard.Added(GameInfo.Users, user => UpdatePlayers(user.Id));
        _heard.Changed(GameInfo.Users, user => UpdatePlayers(user.Id));
        _heard.Synced(GameInfo.Users, () => UpdatePlayers(null));
    }

    /// <param name="userId">Who has changed; none for everybody.</param>
    private void UpdatePlayers(int? userId)
    {
        // Users who don't fight here are passed over. If both sides have the same id, both get
        // drawn.
        if (userId is { } id && id != _leftPlayerId && id != _rightPlayerId) return;
        if (userId is null || userId == _leftPlayerId) UpdatePlayer(_leftPlayerId, isLeft: true);
        if (userId is null || userId == _rightPlayerId) UpdatePlayer(_rightPlayerId, isLeft: false);
        // Their soldiers may wear better armour now.
        _viewManager.UpdateView();
    }

    private void UpdatePlayer(int id, bool isLeft)
    {
        var user = GameInfo.Users.Find(id);
        var name = user?.Name ?? (id == UserIds.Bandits ? "users.bandits" : "users.none_name").Localized();
        var level = user?.Level.Level ?? 0;
        Sprite? avatar = GameResources.UserAvatars.PictureOf(user?.AvatarId ?? 0);
        if (id == UserIds.Bandits)
        {
            avatar = GameResources.BanditsAvatar;
            level = GetBanditsLevel();
            // Without a known level the method leaves early, and the side keeps what it showed
            // before.
            if (level == 0) return;
        }
        if (isLeft) SceneObjectsManager.SetLeftPlayerInfo(avatar, name, level, _isLeftPlayerAttacker);
        else SceneObjectsManager.SetRightPlayerInfo(avatar, name, level, !_isLeftPlayerAttacker);
    }

    /// <summary>
    /// Asks the attacking group, then the target group, then the camp at Position and last the one
    /// at TargetPosition. With no bandit group, no camp at the first place and one of level 4 at
    /// the second, it gives 4; if nothing is found, 0.
    /// </summary>
    private int GetBanditsLevel()
    {
        if (Model.Group is { IsBandits: true } attackers) return attackers.Level;
        if (Model.TargetGroup is { IsBandits: true } defenders) return defenders.Level;
        return GetCampLevel(Model.Position) is > 0 and var level ? level : GetCampLevel(Model.TargetPosition);
    }

    private int GetCampLevel(TileId position) => GameInfo.Map.GetValue(position)?.Building is { Type: TileBuildingId.NeutralCamp } camp ? camp.Level : 0;

    /// <summary>
    /// ArmyState belongs to the attacker and TargetArmyState to the defender. If the left player
    /// defends, left asks true == false and gets TargetArmyState, while right asks false == false
    /// and gets ArmyState. It may be null, and then UpdateView leaves that side's buildings and
    /// score alone.
    /// </summary>
    private BattleArmyState? GetArmyState(bool forLeftPlayer) => forLeftPlayer == _isLeftPlayerAttacker ? Model.State.ArmyState : Model.State.TargetArmyState;
}
