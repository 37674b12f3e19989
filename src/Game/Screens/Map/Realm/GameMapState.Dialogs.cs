/*
 * Opens the dialogs and stores that come up over the map, handing each the game data and HUD parts
 * it needs. Calls to StateManager.PushState open at once, while the daily bonus and the defeat go
 * through StateQueue and wait their turn. Where a dialog needs the HUD and there is none yet, the
 * call does nothing.
 */
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    public void ShowUserProfileDialog() => OpenUserInfoDialog(GameInfo.Player);

    public void ShowPauseMenu()
    {
        if (GameUi != null) StateManager.PushState<SettingsState>(new SettingsState.PushParams(GameUi.Hud, hasExtraButtons: true));
    }

    public void OpenWorldInfoDialog() => StateManager.PushState<WorldInfoDialogState>(GameInfo.World);

    public void OpenWelcomeDialog()
    {
        // Only while the map is the active state, so the welcome doesn't land on top of another
        // dialog.
        if (IsActive) StateManager.PushState<WelcomeDialogSate>();
    }

    /// <summary>What lies in all storehouses together.</summary>
    public void OpenGlobalStorageDialog() => StateManager.PushState<StorageState>(GameInfo, GameCommands);

    public void OpenDailyQuestDialog()
    {
        if (GameUi != null) StateManager.PushState<DailyQuestDialog>(new DailyQuestDialog.PushParams(GameInfo.DailyQuests, GameUi.Hud.HudCounters));
    }

    public void OpenRatingDialog() =>
        StateManager.PushState<RatingDialogState>(new RatingDialogState.PushParams { ViewMode = RatingDialogViewModeId.RealmRating });

    public void OpenDailyBonusDialog()
    {
        if (GameUi != null) StateQueue?.AddStateCall<DailyBonusDialog>(new DailyBonusDialog.PushParams(GameInfo.Player.DailyBonus, GameUi.Hud.HudCounters));
    }

    /// <summary>
    /// A null or empty name is replaced by a localized general one, so the dialog has a culprit to
    /// show either way.
    /// </summary>
    public void OpenDefeatDialog(string? enemyName) => StateQueue?.AddStateCall<DisconnectDialogState>(new DisconnectDialogState.PushParams(
        DisconnectDialogButtonId.Menu | DisconnectDialogButtonId.Reset,
        "defeat_dialog.header".Localized(),
        string.IsNullOrEmpty(enemyName) ? "defeat_dialog.defoult_killer_name".Localized() : enemyName,
        "defeat_dialog.defeat_text".Localized()));

    /// <summary>Where builders are hired.</summary>
    public void OpenInternalStore()
    {
        // The same state as in OpenStore; the store type passed first makes it the one of this
        // world.
        if (_uiBehaviour is { } hud) StateManager.PushState<StoreState>(StoreState.StoreType.InternalServerStore, hud.QuilnitesPivot, hud.HudCanvas);
    }

    public override void OpenStore()
    {
        if (_uiBehaviour is { } hud) StateManager.PushState<StoreState>(hud.QuilnitesPivot, hud.HudCanvas);
    }
}
