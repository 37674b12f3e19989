using System.Collections;

namespace Brindlemor.Game.GameLogic;

/// <summary>
/// Everything a player can do: log in, enter a world, and then give orders there. The orders stand in families, and there are families
/// only while a world is being played. An order returns at once and shows its effect on the model; what the server says follows later.
/// </summary>
public interface IGameCommands
{
    /// <summary>An order of the player's came to nothing, or nobody knows. The data is the id of the text that says so.</summary>
    event EventHandler<DataEventArgs<string>>? OrderRefused;

    IGameCommands_Realm? Realm { get; }
    IGameCommands_Tiles? Tiles { get; }
    IGameCommands_Units? Units { get; }
    IGameCommands_Messages? Messages { get; }
    IGameCommands_Diplomacy? Diplomacy { get; }
    IGameCommands_BattleResult? BattleResult { get; }
    IGameCommands_Market? Market { get; }
    IGameCommands_Profile? Profile { get; }
    IGamePathfinder? Pathfinder { get; }
    IGameCommands_Boost? Boost { get; }
    IGameCommands_DailyQuests? DailyQuests { get; }
    IGameCommands_InternalWorkerStore? InternalWorkerStore { get; }
    IGameCommands_Tutorial? Tutorial { get; }
    IServerEvents? ServerEvents { get; }

    /// <summary>Logs in to the main server that was used last.</summary>
    IAsyncOperation<LoginInfo> Login();
    IAsyncOperation<LoginInfo> Login(ServerId serverId);

    /// <summary>Enters a world. A world that was being played ends first.</summary>
    /// <param name="heroBankIds">The heroes that the player takes along, if any.</param>
    IAsyncOperation<LoginInfo> LoginWorld(string deviceId, string worldUrl, int[]? heroBankIds);

    /// <summary>Fetches all that a map screen needs of the world just entered.</summary>
    /// <param name="additionalTasks">A routine of the caller that runs first. What it throws ends the load, with its message as the reason.</param>
    IAsyncOperation LoadGameData(IEnumerator? additionalTasks);

    /// <summary>Tells which cells the player sees, so that the server keeps them up to date.</summary>
    void SetViewRect(TileIdRect rect);

    /// <summary>Ends the world that is being played, and the connection to its server.</summary>
    void Reset();

    /// <summary>Asks for news of the realm at once, and not when it is time.</summary>
    void Sync();
}
