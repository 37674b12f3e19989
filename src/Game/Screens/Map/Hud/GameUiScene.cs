/*
 * Builds the whole surface of the realm map in code and connects it with its controller and its
 * view. Build makes one instance for each scene, whose lists gather buttons and parts while the
 * sections are built. Counters come first, because the HUD needs them both for its texts and as
 * targets of flying loot. Only then are the view and the controller created, the lists handed over
 * and the collected clicks bound.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The surface of the realm map: counters at the top, buttons at the sides, the dock for what is selected at the bottom.</summary>
internal sealed class GameUiScene
{
    /// <summary>
    /// For buttons laid over a whole counter or time plate, which already have a frame of their
    /// own.
    /// </summary>
    private static readonly ControlLook Quiet = ButtonStyle.Card.Look with { Outline = null };

    private readonly Kit _ui = new();
    /// <summary>
    /// Clicks wait here because the view they call can only be created once the counters exist.
    /// </summary>
    private readonly List<(Button Button, Action<GameUiBehaviour> Click)> _clicks = [];
    private readonly List<SceneObject> _onlyWithRealm = [];
    /// <summary>
    /// Serves for both the second and the third tutorial world, so a part added here is listed for
    /// both.
    /// </summary>
    private readonly List<SceneObject> _notInLessons = [];

    public static SceneObject Build() => new GameUiScene().BuildAll();

    private SceneObject BuildAll()
    {
        var framesLayer = _ui.Layer("frames");
        var hudLayer = _ui.Layer("hud");
        var menu = _ui.Layer("menu");
        // The groups are nested: elements lies in hudGround, and onlyMap in elements. What hides
        // an outer group hides the inner ones too. GameHud sits on hudGround, so it stays active
        // when only elements is hidden.
        var hudGround = Group(hudLayer);
        var elements = Group(hudGround);
        var frames = Group(framesLayer);
        var onlyMap = Group(elements);

        var resources = BuildCounters(elements, out var container, out var counters);
        BuildMenuButton(elements);
        var compass = BuildCompass(elements);
        var hud = BuildHud(hudGround, elements, onlyMap, resources, counters);

        // One dock serves the cell menu, the army panel and the land panel, which are all built on
        // it below.
        var dock = Dock.Build(_ui, menu);
        var root = _ui.Screen;
        var view = new GameUiBehaviour { HudContainer = container, LimitBox = counters.Food.Area, RealmSizeBox = counters.Size.Area };
        var controller = new GameUiController
        {
            Ui = _ui,
            Dock = dock,
            FramesLayerRoot = frames,
            HudLayerRoot = hudLayer,
            MenuLayerRoot = menu,
            UiCamera = root.Host.Get<Engine.Drawing.Camera>()!,
            TooltipHolder = root.Add(new GameCanvasSharedUiData()),
            HudRoot = hudLayer,
            HudElements = [framesLayer, elements, menu],
            HideIfRealmNotCreated = _onlyWithRealm,
            HideInTutorial2World = _notInLessons,
            NotInteractableButtonsInTutorial2World = [.. new[] { container.BuyBuildersButton, container.BuyQuilniteButton }.OfType<Button>()],
            HideInTutorial3World = _notInLessons,
            GameHud = hud,
            CompassControl = compass,
            MapViewController = root.Add(new GameUiController_MapView { OnlyMapViewObject = onlyMap }),
            SubtileViewController = root.Add(DockScene.BuildCellMenu(dock)),
            UnitViewController = root.Add(DockScene.BuildArmyPanel(dock)),
            TileViewController = root.Add(DockScene.BuildLandPanel(dock)),
        };
        root.Add(controller);
        foreach (var (button, click) in _clicks)
        {
            // The general handler is bound before the action of the button, so it comes first in
            // the order of subscription. The purchase buttons are not in this list; their clicks
            // go through the container.
            button.Clicked += view.OnButtonClick;
            button.Clicked += () => click(view);
        }
        return _ui.Scene(view);
    }

    private Area Group(Area layer)
    {
        var group = _ui.Child(layer, 0, 0);
        group.Rect.Fill();
        return group;
    }

    private void OnClick(Button button, Action<GameUiBehaviour> click) => _clicks.Add((button, click));

    private SceneObject OnlyWithRealm(SceneObject part)
    {
        _onlyWithRealm.Add(part);
        return part;
    }

    private UiHudAnimation BuildCounters(Area elements, out ResourcesHudContainerBehaviour container, out Counters counters)
    {
        var top = _ui.Pinned(Alignment.UpperCenter, elements);
        // All six arguments have the same type, so a swapped pair would still compile. Their order
        // must follow that of the Counters record.
        counters = new Counters(
            top.Counter(452, 22, 182, "coins"),
            top.Counter(652, 22, 206, "crystal", canBuy: true),
            top.Counter(876, 22, 196, "food"),
            top.Counter(1090, 22, 176, "builders", canBuy: true),
            top.Counter(1284, 22, 282, "storage", hasBar: true),
            top.Counter(1584, 22, 190, "realm_size"));
        // Coins and crystals are left out, so they are not tied to the realm as the other four
        // are.
        foreach (var counter in (Counter[])[counters.Food, counters.Builders, counters.Storage, counters.Size]) OnlyWithRealm(counter.Area);
        Explain(counters.Coins, "tooltips.quilcoins");
        Explain(counters.Crystals, "tooltips.booster");
        Explain(counters.Food, "tooltips.food_limit");
        Explain(counters.Builders, "tooltips.builders");
        Explain(counters.Storage, "tooltips.storage_room");
        Explain(counters.Size, "tooltips.realm_size");
        // The button covers the whole area of the counter, so a click anywhere on it opens the
        // storage dialog.
        OnClick(counters.Storage.Area.Add(new Button { Look = Quiet }), view => view.OnStorageInfoClicked());

        var resources = top.Add(new UiHudAnimation
        {
            QuilcoinsText = counters.Coins.Text,
            BoosterText = counters.Crystals.Text,
            FoodLimitText = counters.Food.Text,
            BuildersText = counters.Builders.Text,
            StorageText = counters.Storage.Text,
            StorageProgress = counters.Storage.Bar,
            RealmSizeText = counters.Size.Text,
        });
        container = top.Add(new ResourcesHudContainerBehaviour
        {
            Hud = resources,
            QuilnitesPivot = counters.Crystals.Area,
            BuyBuildersButton = counters.Builders.Buy,
            BuyQuilniteButton = counters.Crystals.Buy,
        });
        return resources;
    }

    // At the sides of a counter the bubble would point at its neighbour. It comes late enough not to take a click from the button that buys more.
    private static void Explain(Counter counter, string textId) => counter.Area.Add(new TooltipController
    {
        LocalizeTextId = textId,
        HoverTime = 0.5f,
        Anchor = counter.Area.Part(counter.Area.Width / 2, counter.Area.Height - 6, 0, 0).Rect,
    });

    /// <summary>Tells what a picture stands for to who holds the button long enough.</summary>
    internal static Button Explained(Button button, string textId)
    {
        button.Host.Add(new TooltipController { LocalizeTextId = textId, HoverTime = 0.5f });
        return button;
    }

    private void BuildMenuButton(Area elements) =>
        OnClick(_ui.Pinned(Alignment.UpperRight, elements).Hex(1852, 66, "menu", 96), view => view.OnExitClicked());

    private CompassControl BuildCompass(Area elements)
    {
        // It lies in elements and not in onlyMap, so it doesn't vanish together with the buttons
        // of the whole map.
        var compass = _ui.Pinned(Alignment.UpperRight, elements).Part(1804, 135, 96, 96);
        compass.Picture(48, 48, 96, "compass");
        var needle = compass.Picture(48, 48, 96, "compass_needle");
        // With an alpha of 0 the compass is invisible until its control raises it. Only the needle
        // is given as Arrow; the dial is a picture of its own.
        return compass.Add(new CompassControl { Root = compass.Add(new AlphaGroup { Alpha = 0 }), Arrow = needle.Rect });
    }

    private GameHud BuildHud(Area ground, Area elements, Area onlyMap, UiHudAnimation resources, Counters counters)
    {
        var left = _ui.Pinned(Alignment.UpperLeft, elements);
        var player = PlayerPanel.Build(left, 20, 20);
        OnClick(player.Profile, view => view.OnAvatarClicked());
        var shield = left.Part(36, 147, 202, 50);
        shield.Frame("counter", 24, 2, 178, 46);
        shield.Picture(26, 25, 50, "shield");
        shield.Add(new TooltipController { LocalizeTextId = "tooltips.shield" });
        var shieldTime = shield.Text(new TextStyle(24, FontWeight.Bold, Theme.Cream).Ticking, 58, 26, 136);

        var column = _ui.Pinned(Alignment.UpperLeft, onlyMap).Part(24, 222, 130, 448);
        // The layout sets the places one below another, which is why SideButton can put each at 0,
        // 0. Four places of 112 fill the height of 448 exactly; a fifth would need 560.
        column.Add(new VerticalLayout());
        var quests = SideButton("quests", view => view.OnOpenDailyQuestClicked(), isOnlyWithRealm: true);
        var bonus = SideButton("daily_bonus", view => view.OnOpenDailyBonusClicked(), isOnlyWithRealm: true);
        var mail = SideButton("mail", view => view.OnMailboxClicked());
        // SideButton returns the badge, so this hides only the badge and the button itself stays.
        SideButton("rating", view => view.OnRatingButtonClicked()).IsVisible = false;
        // The text never changes here; GameHud receives only the badge's host as its marker.
        bonus.Text = "!";

        var corner = _ui.Pinned(Alignment.LowerLeft, onlyMap);
        // Both already lie in onlyMap, so they can be hidden with it as well as by this list. The
        // collect button is in onlyMap too but not in this list.
        _notInLessons.AddRange([column, corner]);
        OnClick(Explained(corner.Hex(190, 1004, "world_map"), "tooltips.world_map"), view => view.OnOpenWorldMapClick());
        OnClick(Explained(corner.Hex(304, 1004, "capital"), "tooltips.capital"), view => view.OnGoToCapitalClicked());
        var time = corner.Part(26, 894, 200, 52);
        // The plate takes its width from its content, and with the pivot at the left edge it grows
        // to the right only. Place is called again because Part has set the position before the
        // pivot changed.
        time.Rect.Pivot = new Vector2(0, 0.5f);
        time.Rect.Place(26, 894, 200, 52);
        time.Add(new ContentFitter { FitsWidth = true });
        // The 60 at the left keep the text clear of the clock picture, which is 52 wide.
        time.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleLeft, Padding = new Padding(60, 0, 30, 0) });
        var plate = time.Frame("counter", 0, 0, 0, 0);
        // After Fill the plate is 22 narrower and 4 lower than its parent. Moved right by 11, it
        // begins 22 from the left and ends flush at the right, so the picture juts out.
        plate.Rect.Fill().SizeDelta = new(-22, -4);
        plate.Rect.AnchoredPosition = new(11, 0);
        // Without this the layout would treat the background as one more item in the row and add
        // it to the width.
        plate.Add(new LayoutElement { IsIgnored = true });
        time.Picture(26, 26, 52, "time").Host.Add(new LayoutElement { IsIgnored = true });
        var remaining = time.Text(Theme.Label.In(Theme.Cream).Ticking, 60, 26, 100);
        remaining.MinFontSize = 0;
        OnClick(Explained(time.Add(new Button { Look = Quiet }), "tooltips.world_time"), view => view.OnOpenWorldInfoDialogClicked());

        var collect = _ui.Pinned(Alignment.LowerRight, onlyMap).Hex(1730, 1004, "collect", 112, ButtonStyle.HexPrimary);
        Explained(collect, "tooltips.collect");
        collect.Host.Add(new ScaleUiAnimation { StartScale = 0, Duration = 0.25f, Curve = Curve.Overshoot });
        // Without a realm there is nothing to collect, so the button belongs to the same list as
        // the four counters.
        OnlyWithRealm(collect.Host);

        return ground.Add(new GameHud
        {
            Player = player,
            Resources = resources,
            ShieldBuffTimeCounter = elements.Add(new RealmBuffTimeCounter { Root = shield, ValueText = shieldTime }),
            UnreadMessageCount = mail,
            CompletedQuestCount = quests,
            DailyBonusMarker = bonus.Host,
            RemainingTimeOfWorld = remaining,
            CollectAllResources = collect,
            Quilcoins = Landing(counters.Coins.Area),
            Quilnite = Landing(counters.Crystals.Area),
            Storage = Landing(counters.Storage.Area),
            Xp = Landing(player.Experience.Progress.Host),
            Rating = Landing(player.Rating.Host),
        });

        Label SideButton(string picture, Action<GameUiBehaviour> click, bool isOnlyWithRealm = false)
        {
            var place = column.Part(0, 0, 130, 112);
            if (isOnlyWithRealm) OnlyWithRealm(place);
            // The name of the picture is also the end of the text id: "mail" leads to
            // "tooltips.mail". A new picture name therefore needs a text of that name.
            var button = Explained(place.Hex(52, 50, picture), "tooltips." + picture);
            OnClick(button, click);
            // Callers get the badge and not the button, since the count or mark on it is what
            // changes later.
            return _ui.In(button).HexBadge();
        }
    }

    /// <summary>A counter that jumps when something flies to it.</summary>
    private static LootCounter Landing(SceneObject counter)
    {
        // The curve reaches 1 at 0.4 of the duration and returns to 0. Of 0.25 seconds that is a
        // peak of 1.15 after 0.1 seconds, and the counter ends at the size it began with.
        var jump = counter.Add(new ScaleUiAnimation { FinishScale = 1.15f, Duration = 0.25f, Curve = new(new(0, 0), new(0.4f, 1), new(1, 0)) });
        var landing = new LootCounter(counter.Get<UiRect>()!);
        // Each arrival plays the jump, so the code that flies the loot needs to know only the
        // LootCounter.
        landing.Arrived += jump.Play;
        return landing;
    }

    private sealed record Counters(Counter Coins, Counter Crystals, Counter Food, Counter Builders, Counter Storage, Counter Size);
}
