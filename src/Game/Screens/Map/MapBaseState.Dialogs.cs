/*
 * Opens the dialogs that are asked for on a map screen, mostly by pushing a state with the tile or
 * unit it concerns. Methods that read GameInfo or GameCommands throw once the screen has been
 * popped, because DestroyModules clears both. OpenMailbox first removes screens that must not lie
 * below the letters, and AskForAttack uses FindOwner to choose between attacking at once, refusing
 * and asking the player.
 */
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Map;

public abstract partial class MapBaseState
{
    public virtual void OpenUserInfoDialog(IUserInfo userInfo) =>
        StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(userInfo, this, GameInfo.World.Name, null));

    public virtual void OpenStrongholdDiplomacyDialog(IUserInfo userInfo) => OpenUserInfoDialog(userInfo);

    public virtual void OpenAutoBattleView(UnitBattle unitBattle) => StateManager.PushState<GameAutoBattleState>(unitBattle, GameInfo, GameCommands);

    public virtual void OpenDestroyBuildingDialog(TileInfo tile) => StateManager.PushState<CancelOrDestroyBuildingDialog>(tile);

    public virtual void OpenCancelRoadDialog(TileInfo tile) => StateManager.PushState<CancelOrDestroyRoadDialog>(tile);

    public virtual void OpenBuildingInfoDialog(TileInfo tile, TileBuildingId buildingId, bool isInfoOnly)
    {
        // The level is read from the building on the tile, so a tile without one throws before
        // anything is pushed.
        var building = tile.Building ?? throw new ArgumentException($"There is no building at {tile.Position}", nameof(tile));
        var viewMode = isInfoOnly ? UpgradeDialogViewModeId.Info : UpgradeDialogViewModeId.Upgrade;
        StateManager.PushState<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(tile, buildingId, building.Level, viewMode));
    }

    public virtual void OpenCreateNewBuildingDialog(TileInfo tile) => StateManager.PushState<CreateBuildingDialogState>(tile, GameInfo, GameCommands);

    public virtual void OpenChooseResourceDialog(TileInfo tile) => StateManager.PushState<ChooseResourceState>(GameInfo, GameCommands, tile);

    public virtual void OpenTrainUnitDialog(TileInfo tile) => StateManager.PushState<CreateUnitState>(GameInfo, tile, GameCommands);

    public virtual void OpenHeroRespawnDialog(TileInfo tile) => StateManager.PushState<AltarDialog>(tile);

    public virtual void OpenUpgradeRoadsDialog(TileInfo tile) => StateManager.PushState<UpgradeRoadsDialogState>(GameCommands.Tiles, tile);

    public virtual void OpenRealmUpgradeDialog(TileInfo tile) => StateManager.PushState<RealmUpgradesState>(tile, GameCommands);

    public virtual void OpenMarketDialog(TileInfo tile) => StateManager.PushState<MarketState>(GameCommands, tile);

    public virtual void OpenTileInfoDialog(TileInfo tile) => StateManager.PushState<TileInfoDialogState>(GameInfo, tile);

    public virtual void OpenGarrisonDialog(TileInfo tile) => StateManager.PushState<GarrisonDialogState>(GameCommands, tile);

    public virtual void OpenStorageDialog(TileInfo tile) => StateManager.PushState<StorageState>(GameInfo, GameCommands, tile);

    public virtual void OpenBlacksmithDialog(TileInfo tile) => StateManager.PushState<BlacksmithDialogState>(GameInfo, GameCommands, tile);

    public virtual void OpenPrivateChat(int userId) => SharedUi.Chat.OpenPrivateChat(userId);

    public virtual void OpenMapSignsDialog(TileInfo tile) => StateManager.PushState<MapSignsDialogState>(GameInfo, GameCommands, tile);

    /// <summary>Only who has an embassy can talk to others.</summary>
    public virtual void OpenDiplomacyDialog(TileInfo tile)
    {
        if (GameInfo.Map.Buildings.Contains(TileBuildingId.Embassy, GameInfo.Player.Id))
            StateManager.PushState<DiplomacyState>(this, GameInfo, GameCommands, tile);
        else
            AppTools!.MessageBox("embassy.build_embassy_message", "embassy.build_embassy_header", PopupMessageTypeId.Default);
    }

    public virtual void ShowArmyManagementDialog(UnitGroup unitGroup)
    {
        // A request that comes while this screen is not active is dropped, not queued.
        if (IsActive) StateManager.PushState<ArmyManagementDialogState>(unitGroup, GameInfo, this);
    }

    /// <summary>
    /// Letters lead on to rulers and to the map, so nothing about rulers waits below them. Only the player's own profile does: it may hold a
    /// name that isn't saved.
    /// </summary>
    public virtual void OpenMailbox(int tabToOpen, IBattleResultInfo? reportToOpen = null)
    {
        if (StateManager.ActiveState is MailboxState) return;
        var screens = ((TavroAppStateManagerBase)StateManager).States;
        foreach (var screen in screens)
        {
            // CanSave tells the profiles apart: testing for the type alone would also close the
            // player's own and lose what was typed there.
            if (screen is DiplomacyState or RatingDialogState or UserProfileState { CanSave: false }) screen.Exit();
        }
        // A mailbox further down the stack is used again, so that there are not two of them;
        // otherwise a new one gets the same tab and report.
        if (screens.OfType<MailboxState>().FirstOrDefault() is { } mailbox) mailbox.Open(tabToOpen, reportToOpen);
        else StateManager.PushState<MailboxState>(new MailboxState.PushParams { GameAppTools = this, TabToOpen = tabToOpen, ReportToOpen = reportToOpen });
    }

    public virtual void OpenStore()
    {
    }

    /// <summary>
    /// Goes into the queue instead of being pushed at once. Before CreateExtraModules has made the
    /// queue, the call does nothing.
    /// </summary>
    public void OpenAdditionalWorkerBuyDialog() => StateQueue?.AddStateCall<AdditionalWorkerState>(this);

    /// <summary>Whoever stands on the cell is asked about first: an enemy may be a guest, and bandits camp on land that is nobody's.</summary>
    public virtual void AskForAttack(UnitGroup group, TileId targetPosition, Action onConfirmed)
    {
        const string Title = "battles.battle_start_title";
        if (FindOwner(targetPosition) is not { } targetId) return;
        // Decided before the shields are looked at: an attack on bandits neither asks nor warns,
        // even while the player is under protection.
        if (targetId == UserIds.Bandits)
        {
            onConfirmed();
            return;
        }

        var target = GameInfo.Users.GetValue(targetId);
        // A shielded target is refused, enemies included. If target is null, neither this pattern
        // nor the next matches, and the player is asked.
        if (target is { Realm.IsUnderShieldProtection: true })
        {
            AppTools!.MessageBox("battles.cant_attack_shield_warning", Title, PopupMessageTypeId.Info);
            return;
        }

        // The player's own shield outweighs the enemy's status. Without it an unshielded enemy is
        // attacked at once and others lead to the usual question; with it even an enemy leads to
        // the warning that the shield will be lost.
        var losesShield = GameInfo.Player.Realm.IsUnderShieldProtection;
        if (target is { IsEnemy: true } && !losesShield)
        {
            onConfirmed();
            return;
        }
        var question = AppTools!.ConfirmationBox(losesShield ? "battles.shield_lost_warning" : "battles.battle_start_massage", Title, PopupMessageTypeId.Info);
        question.LosesSomething = losesShield;
        // The answer comes after this method has returned. Closing the box with a command other
        // than Ok drops the attack.
        question.PopupClosed += (_, args) =>
        {
            if (args.Command == PopupCommandId.Ok) onConfirmed();
        };
    }

    private int? FindOwner(TileId position)
    {
        // An army counts before the land: a guest's group on somebody else's tile makes the guest
        // the target. A group that belongs to Nobody falls through to the tile.
        if (GameInfo.UnitManager.Groups.SelectOne(position) is { UserId: not UserIds.Nobody } army) return army.UserId;
        // An owned tile gives its user and a neutral camp the bandits; other neutral land, or no
        // tile, gives null.
        return GameInfo.Map.GetValue(position) switch
        {
            { IsNeutral: false } tile => tile.UserId,
            { BuildingType: TileBuildingId.NeutralCamp } => UserIds.Bandits,
            _ => null,
        };
    }
}
