/*
 * Fills the dock of the realm map with three panels: the menu of a cell, the panel of an army and
 * the buttons for the land itself. Each panel is a group of its own that starts switched off, and
 * the dock lays out just those buttons whose group is active. The order of building counts, since
 * buttons stand in the order in which they were added.
 */
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What the dock of the realm map offers for cells, buildings and armies.</summary>
internal static class DockScene
{
    public static GameUiController_SubtileView BuildCellMenu(Dock dock)
    {
        var root = dock.Group();
        // The buttons get a group inside the root, so they can be hidden while name and progress
        // stay.
        var buttonsRoot = dock.Group(root);
        // The dock compares this with the direct parent of a button to find the golden one.
        // Buttons put into a deeper group would not be found.
        dock.Leading = buttonsRoot;
        var nameplate = dock.AddName(root);
        MenuButton boost;
        // What work brings takes the places of "Upgrade" and "Demolish": who goes on clicking where he always does neither pays nor gives up.
        MenuButton[] buttons =
        [
            Add(SubtileButtonId.Build, "build", "buttons.build"),
            Add(SubtileButtonId.TrainUnit, "train_unit", "map_menu.train", TileBuildingId.Barracks),
            Add(SubtileButtonId.TrainHero, "train_hero", "map_menu.heroes", TileBuildingId.Altar),
            Add(SubtileButtonId.Market, "market", "map_menu.trade", TileBuildingId.Market),
            Add(SubtileButtonId.Embassy, "embassy", "map_menu.diplomacy", TileBuildingId.Embassy),
            Add(SubtileButtonId.Garrison, "garrison", "game.garrison", TileBuildingId.Garrison),
            Add(SubtileButtonId.Blacksmith, "blacksmith", "map_menu.armor", TileBuildingId.Blacksmith),
            Add(SubtileButtonId.Upgrade, "upgrade", "buttons.upgrade"),
            boost = Add(SubtileButtonId.Boost, "boost", "map_menu.boost"),
            Add(SubtileButtonId.PalaceRealmUpgrade, "palace", "map_menu.realm", TileBuildingId.Palace),
            Add(SubtileButtonId.RealmUpgrade, "realm_upgrade", "map_menu.realm", TileBuildingId.Academy),
            Add(SubtileButtonId.RealmUpgrade, "realm_upgrade", "map_menu.campaigns", TileBuildingId.Embassy),
            Add(SubtileButtonId.Info, "info", "buttons.info"),
            Add(SubtileButtonId.SwitchIncome, "switch_farm", "map_menu.production", TileBuildingId.Farm),
            Add(SubtileButtonId.SwitchIncome, "switch_mine", "map_menu.production", TileBuildingId.Mine),
            Add(SubtileButtonId.SwitchIncome, "switch_sawmill", "map_menu.production", TileBuildingId.Sawmill),
            Add(SubtileButtonId.Storage, "storage", "map_menu.stock", TileBuildingId.Storage),
            Add(SubtileButtonId.UpgradeRoads, "roads", "game.roads"),
            Add(SubtileButtonId.Destroy, "destroy", "buttons.destroy"),
            Add(SubtileButtonId.Cancel, "cancel", "buttons.cancel"),
        ];
        root.Host.Active = false;
        // The dock remembers a single progress part, and a second AddProgress would replace this
        // one. Of the panels here, the cell menu alone asks for it.
        return new GameUiController_SubtileView
        {
            Root = root,
            ButtonsRoot = buttonsRoot,
            Nameplate = nameplate,
            ProgressFrame = GameBuildingFrame.BuildInDock(dock.AddProgress(root)),
            BoostPrice = BuildPrice(boost.Dock.Area),
            Buttons = buttons,
        };

        // The id alone doesn't tell buttons apart: SwitchIncome is there for farm, mine and
        // sawmill, RealmUpgrade for academy and embassy. Id and building together do. None stands
        // for a button that isn't tied to one building.
        MenuButton Add(SubtileButtonId id, string picture, string caption, TileBuildingId building = TileBuildingId.None) =>
            new(id, dock.AddButton(buttonsRoot, picture, caption.Localized()), building);
    }

    /// <summary>Crystals on a small plate under the button that they pay for.</summary>
    private static ResourceValueBehaviour BuildPrice(Area button)
    {
        // The width starts at 0 and comes from the ContentFitter, which follows icon and number; a
        // longer price makes a wider plate.
        var price = button.Frame("counter", 0, 0, 0, 38);
        // Centred on the button's area: with the dock's 152 units for each button that is 76.
        price.Rect.Place(button.Width / 2, 92, 0, 38);
        price.Add(new ContentFitter { FitsWidth = true });
        price.Add(new HorizontalLayout { Spacing = 4, Padding = new Padding(2, 0, 14, 0), ChildAlignment = Alignment.MiddleLeft });
        var icon = price.Picture(0, 0, 36, "crystal");
        var text = price.Text(Theme.Label.In(Theme.White) with { Weight = FontWeight.Bold }, 0, 19, 40);
        text.MinFontSize = 0;
        return price.Add(new ResourceValueBehaviour { Amount = new Amount(icon, text) { Area = price }, ResourceType = ResourceTypeId.Quilnite });
    }

    public static GameUiController_UnitView BuildArmyPanel(Dock dock)
    {
        // These buttons hang on the root and not on the dock's Leading group, so none of them
        // turns golden.
        var root = dock.Group();
        root.Host.Active = false;
        return new GameUiController_UnitView
        {
            Root = root,
            Nameplate = dock.AddName(root),
            Stop = dock.AddButton(root, "stop", "map_menu.stop".Localized()),
            Garrison = dock.AddButton(root, "garrison", "game.garrison".Localized()),
            ArmyManagement = dock.AddButton(root, "manage_army", "map_menu.manage".Localized()),
        };
    }

    /// <summary>
    /// Build this after the other panels. From the first visible button that is apart, the dock
    /// puts the following ones behind the line too, so ordinary buttons added later would land on
    /// the wrong side. When only land buttons are visible, no line is drawn.
    /// </summary>
    public static GameUiController_TileView BuildLandPanel(Dock dock)
    {
        var root = dock.Group();
        root.Host.Active = false;
        var land = dock.AddButton(root, "land", "map_menu.land".Localized(), isApart: true);
        var sign = dock.AddButton(root, "map_sign", "map_menu.sign".Localized(), isApart: true);
        // A hidden button takes no room in the dock. Next to three cell buttons, land alone makes
        // 4 x 152 + 64 + 28 = 700 units, and the sign would add another 152.
        sign.IsVisible = false;
        return new GameUiController_TileView { LayerRoot = root, InfoButton = land, MapSignsButton = sign };
    }
}
