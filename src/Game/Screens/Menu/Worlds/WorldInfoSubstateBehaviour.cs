/*
 * Shows a world, a list of heroes and a play button, and reports clicks instead of acting on them.
 * A hero row calls its parent, which raises an event with the hero's id; the listener decides and
 * calls SelectHero to mark the choice. That choice is kept as an id and sent along when play is
 * clicked. The rows are kept in no field but read from the children of HeroSelectRoot.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A world that the player may enter, and the heroes who may come with him.</summary>
public sealed class WorldInfoSubstateBehaviour : QuiltarSubstateBehaviour
{
    private int _currentHeroId;

    public event Action<int>? PlayButtonClicked;
    public event Action<int>? HeroInfoClicked;
    public event Action<int>? HeroSelectClicked;

    public required WorldFacts Facts { get; init; }
    public required Label HeroSelectionCaption { get; init; }
    public required SceneObject HeroSelectRoot { get; init; }
    public required Func<WorldInfoHeroSelectionBehaviour> CreateHero { get; init; }
    public required Button PlayButton { get; init; }
    public required ButtonTooltipController PlayButtonTooltip { get; init; }

    /// <summary>
    /// Read from the scene at each use, so it follows rows that come and go. Each child must carry
    /// the hero behaviour, or SelectHero would fail on a null.
    /// </summary>
    private IEnumerable<WorldInfoHeroSelectionBehaviour> Heroes => HeroSelectRoot.Children.Select(row => row.Get<WorldInfoHeroSelectionBehaviour>()!);

    public void Initialize(IGameResources gameResources, WorldInfo world, Sprite? icon, IReadOnlyList<HeroInfoData> heroes)
    {
        InitializeWorldInfo(world, icon);
        InitializeHeroSelectList(gameResources, heroes);
    }

    public void InitializeWorldInfo(WorldInfo world, Sprite? icon)
    {
        Facts.Show(world, icon);
        var level = GameInfo.GlobalPlayer?.Level.Level ?? 0;
        // Without a global player this is false, because comparing a missing level with the limits
        // fails. The button then stays off.
        var isLetIn = world.LetsIn(GameInfo.GlobalPlayer);
        var isFull = world.PlayersCount.Value >= world.PlayersCount.MaxValue;
        Facts.PlayerLevels.Color = isLetIn ? Theme.White : Theme.Bad;
        Facts.Players.Color = world.ColorOfPlayers(Theme.White);
        PlayButton.IsInteractable = isLetIn && !isFull;
        // A full world is named before an unfit level. With room left and levels 5 to 10, level 12
        // gives the too high text and level 3 the too low one. A level that fits falls through to
        // the last text as well, but then the button is enabled.
        PlayButtonTooltip.DisableLocalizedTextId = isFull ? "main_menu.world_info.not_enough_place"
            : level > world.MaxPlayerLevel ? "main_menu.world_info.too_high_level"
            : "main_menu.world_info.too_low_level";
    }

    public void InitializeHeroSelectList(IGameResources gameResources, IReadOnlyList<HeroInfoData> heroes)
    {
        // Old rows go first, so a second call replaces the list instead of adding to it.
        HeroSelectRoot.DestroyChildren();
        HeroSelectionCaption.IsVisible = heroes.Count > 0;
        // CreateHero has to put its row under HeroSelectRoot, for that is where SelectHero looks.
        // The first hero is selected only after the loop, when the rows exist.
        foreach (var hero in heroes) CreateHero().Initialize(this, hero, gameResources.GetHeroPreviewImage(hero.Type));
        if (heroes.Count > 0) SelectHero(heroes[0].Id);
    }

    public void SelectHero(int heroId)
    {
        _currentHeroId = heroId;
        // All rows are set, not just the chosen one, so that the earlier choice is released and
        // can be clicked again.
        foreach (var hero in Heroes) hero.Selection = hero.Id == heroId;
    }

    public void OnHeroClicked(int heroId) => Stage.Log.Raise(HeroSelectClicked, heroId, nameof(HeroSelectClicked));

    public void OnHeroInfoClicked(int heroId) => Stage.Log.Raise(HeroInfoClicked, heroId, nameof(HeroInfoClicked));

    protected override void OnCreated()
    {
        PlayButton.Text = "buttons.play".Localized();
        HeroSelectionCaption.Text = "main_menu.world_info.hero_selection".Localized();
        // The id is read at the click and not when the handler is attached, so the latest choice
        // is sent.
        PlayButton.Clicked += () => Stage.Log.Raise(PlayButtonClicked, _currentHeroId, nameof(PlayButtonClicked));
    }
}

/// <summary>A hero of the bank.</summary>
public sealed class WorldInfoHeroSelectionBehaviour : Component
{
    private WorldInfoSubstateBehaviour? _parent;

    public required Picture Image { get; init; }
    public required Label Level { get; init; }
    public required Button Button { get; init; }
    public required Button Info { get; init; }

    public int Id { get; private set; }

    /// <summary>The chosen one can't be chosen again.</summary>
    public bool Selection
    {
        get => Button.IsChosen;
        set => (Button.IsChosen, Button.IsInteractable) = (value, !value);
    }

    public void Initialize(WorldInfoSubstateBehaviour parent, HeroInfoData hero, Sprite icon)
    {
        (_parent, Id) = (parent, hero.Id);
        Image.Sprite = icon;
        Level.Write(hero.Level.Level);
    }

    protected override void OnCreated()
    {
        // Attached at creation, before the row has a parent; until Initialize gives it one, clicks
        // do nothing.
        Button.Clicked += () => _parent?.OnHeroClicked(Id);
        Info.Clicked += () => _parent?.OnHeroInfoClicked(Id);
    }
}
