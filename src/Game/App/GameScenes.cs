/*
 * Binds each scene name to the static Build method of its scene class, in one list that
 * RegisterAll hands to the engine's SceneList. The methods are passed as delegates and not called
 * here, so registering constructs no scene by itself. A screen finds its scene through the string
 * alone, which the compiler can't check against the screen's name.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.App;

/// <summary>All scenes by name. A screen loads the one that is named as itself.</summary>
public static class GameScenes
{
    /// <summary>
    /// To be called before the first screen asks for a scene. A new screen needs a line here as
    /// well as its scene class, and a renamed one needs its string changed with it, for a mismatch
    /// shows only when the game runs.
    /// </summary>
    public static void RegisterAll(SceneList scenes)
    {
        scenes.Register("MainMenu", MainMenuScene.Build);
        // The map and its interface are separate scenes with separate names, here as for the world
        // below, so each can be loaded by its own name.
        scenes.Register("GameMap", GameMapScene.Build);
        scenes.Register("GameUi", GameUiScene.Build);
        scenes.Register("WorldMap", WorldMapScene.Build);
        scenes.Register("WorldUi", WorldUiScene.Build);
        scenes.Register("SharedUi", SharedUiScene.Build);
        scenes.Register("GameNotifications", GameNotificationsScene.Build);
        scenes.Register("MessageBox", MessageBoxScene.Build);
        scenes.Register("DisconnectDialog", DisconnectDialogScene.Build);
        scenes.Register("CreateBuildingDialog", CreateBuildingDialogScene.Build);
        scenes.Register("BuildingInfoDialog", BuildingInfoDialogScene.Build);
        scenes.Register("CancelOrDestroyDialog", CancelOrDestroyDialogScene.Build);
        scenes.Register("UpgradeRoadsDialog", UpgradeRoadsDialogScene.Build);
        scenes.Register("ChooseResource", ChooseResourceScene.Build);
        scenes.Register("Storage", StorageScene.Build);
        scenes.Register("Diplomacy", DiplomacyScene.Build);
        // This name and the next don't follow from their classes: elsewhere the name is the class
        // name without "Scene", as StorageScene gives "Storage", but here "Dialog" is added.
        // Deriving the names from the classes would lose these two.
        scenes.Register("DailyBonusDialog", DailyBonusScene.Build);
        scenes.Register("DailyQuestDialog", DailyQuestScene.Build);
        scenes.Register("Store", StoreScene.Build);
        scenes.Register("AdditionalWorker", AdditionalWorkerScene.Build);
        scenes.Register("Mailbox", MailboxScene.Build);
        scenes.Register("Market", MarketScene.Build);
        scenes.Register("GameAutoBattle", GameAutoBattleScene.Build);
        scenes.Register("CreateUnit", CreateUnitScene.Build);
        scenes.Register("BlacksmithDialog", BlacksmithDialogScene.Build);
        // "New" belongs to both the name and the class, so it has to stay in step with the screen
        // that asks for it.
        scenes.Register("UnitInfoDialogNew", UnitInfoDialogNewScene.Build);
        scenes.Register("RealmUpgrades", RealmUpgradesScene.Build);
        scenes.Register("RealmInfoDialog", RealmInfoDialogScene.Build);
        scenes.Register("ArmyManagementDialog", ArmyManagementDialogScene.Build);
        scenes.Register("GarrisonDialog", GarrisonDialogScene.Build);
        scenes.Register("AltarDialog", AltarDialogScene.Build);
        scenes.Register("HeroInfoDialog", HeroInfoDialogScene.Build);
        scenes.Register("TileInfoDialog", TileInfoDialogScene.Build);
        scenes.Register("MapSignsDialog", MapSignsDialogScene.Build);
        scenes.Register("SearchTileWindow", SearchTileWindowScene.Build);
        scenes.Register("WorldInfoDialog", WorldInfoDialogScene.Build);
        scenes.Register("WorldFinishDialog", WorldFinishDialogScene.Build);
        scenes.Register("WelcomeDialog", WelcomeDialogScene.Build);
        scenes.Register("UserLevelUpDialog", UserLevelUpDialogScene.Build);
        scenes.Register("UserProfile", UserProfileScene.Build);
        scenes.Register("SelectCoat", SelectCoatScene.Build);
        scenes.Register("RegisterEmail", RegisterEmailScene.Build);
        scenes.Register("RatingDialog", RatingDialogScene.Build);
        scenes.Register("SendFeedback", SendFeedbackScene.Build);
        scenes.Register("PauseMenu", PauseMenuScene.Build);
        scenes.Register("Settings", SettingsScene.Build);
        scenes.Register("SelectServer", SelectServerScene.Build);
    }
}
