/*
 * Keeps what the states of working buildings share: OnPush takes the commands and the tile from
 * the arguments, and boosting reads them, so nothing here may be used before it has run.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A building improves something, one thing at a time. Crystals bring its work to an end.</summary>
public abstract class BuildingWorkState : QuiltarFullscreenStateWithBoostButton
{
    protected GameInfo GameInfo { get; private set; } = null!;
    protected TileInfo Tile { get; private set; } = null!;
    protected IGameCommands Commands { get; private set; } = null!;

    /// <summary>
    /// An idle or missing building has no task to price, so this is false then; having exactly the
    /// price is enough.
    /// </summary>
    protected override bool CanBoost =>
        Tile.Building?.Task is { } task && GameInfo.RealmStats.Resources.Boosters >= GameInfo.Rules.GetBoostPrice(task).Boosters;

    protected override void Boost() => Commands.Boost?.BoostTask(Tile, Tile.Building?.Task);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (Commands, Tile) = args.Need<IGameCommands, TileInfo>("IGameCommands and TileInfo are expected as state arguments");
        GameInfo = GameInfo.Instance!;
        this.CloseWithBuilding(Tile, GameInfo);
    }
}
