using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>What the list of worlds and their pages show alike.</summary>
internal static class WorldLook
{
    /// <summary>There are fewer icons than worlds, so they begin again.</summary>
    public static Sprite? IconOf(this IReadOnlyList<Sprite> icons, WorldInfo world) =>
        icons.Count > 0 ? icons[(int)((uint)world.IconId % icons.Count)] : null;

    /// <param name="free">While there are places enough.</param>
    public static Color ColorOfPlayers(this WorldInfo world, Color free) => ((float)world.PlayersCount.Value / world.PlayersCount.MaxValue) switch
    {
        >= 1 => Theme.Bad,
        > 0.75f => Theme.Warn,
        _ => free,
    };

    public static bool LetsIn(this WorldInfo world, IUserInfo? player) =>
        player?.Level.Level is var level && level >= world.MinPlayerLevel && level <= world.MaxPlayerLevel;
}
