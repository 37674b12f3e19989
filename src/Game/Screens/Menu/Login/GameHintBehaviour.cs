/*
 * Picks one hint at random when the component is created, and keeps it for as long as the
 * component lives.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Something to read while the game loads.</summary>
public sealed class GameHintBehaviour : Component
{
    /// <summary>
    /// Keys of texts and not the texts themselves; a new hint needs only its key here and a text
    /// under it.
    /// </summary>
    private static readonly string[] Hints =
    [
        "loading_hints.academy_desc",
        "loading_hints.altar_desc",
        "loading_hints.barracks_desc",
        "loading_hints.blacksmith_desc",
        "loading_hints.embassy_desc",
        "loading_hints.farm_desc",
        "loading_hints.garrison_desc",
        "loading_hints.market_desc",
        "loading_hints.mine_desc",
        "loading_hints.palace_desc",
        "loading_hints.roads_desc",
        "loading_hints.sawmill_desc",
        "loading_hints.storage_desc",
        "loading_hints.watchtower_desc",
    ];

    public required Label HintText { get; init; }

    /// <summary>
    /// Next leaves out its upper bound, so the 14 keys give 0 to 13.
    /// </summary>
    protected override void OnCreated() => HintText.Text = Hints[Stage.Random.Next(Hints.Length)].Localized();
}
