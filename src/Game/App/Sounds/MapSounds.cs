/*
 * Turns events from the task manager, the map and its controller into calls to the AudioService.
 * The constructor makes all subscriptions through one shared list and Dispose ends them together,
 * so an instance listens from its creation until then. Selections and armies go through
 * PlayTileSound, which cuts off the tile sound before it; building work, levels and boxes go
 * through PlayOneShot, which stops nothing.
 */
namespace Brindlemor.Game.App.Sounds;

/// <summary>What is heard while the realm map is shown: selections, armies, building sites.</summary>
internal sealed class MapSounds : IDisposable
{
    private readonly AudioService _audio;
    private readonly GameInfo _game;
    private readonly GameMapController _controller;
    private readonly Subscriptions _heard = new();

    public MapSounds(AudioService audio, GameInfo game, GameMapController controller)
    {
        _audio = audio;
        _game = game;
        _controller = controller;
        var tasks = game.TaskManager;

        _heard.Added(tasks.Routes, route => PlayArmy(route.Group, AudioClipId.GroupMarch));
        _heard.Added(tasks.Captures, capture => PlayArmy(capture.Group, AudioClipId.GroupCapture));
        _heard.Added(tasks.Merges, merge => PlayArmy(merge.Group, AudioClipId.GroupMerge));
        // No owner is checked here, unlike for the three army sounds above, so a battle between
        // others is heard too.
        _heard.Added(tasks.Battles, _ => audio.PlayTileSound(AudioClipId.GroupBattleStart));
        _heard.Added(tasks.TileRoadTasks, PlayBegun);
        _heard.Added(tasks.TileBuildingTasks, PlayBegun);
        // PlayFinished looks at the status itself, so a change that does not complete the task
        // stays silent.
        _heard.Changed(tasks.TileRoadTasks, PlayFinished);
        _heard.Changed(tasks.TileBuildingTasks, PlayFinished);
        _heard.Changed(tasks.RealmUpgrades, PlayFinished);
        _heard.Changed(tasks.UnitUpgrades, PlayFinished);
        // PlayOneShot does not restart a clip that still plays, so several buildings removed at
        // once sound like one.
        _heard.Removed(game.Map.Buildings, _ => audio.PlayOneShot(AudioClipId.BuildDestroy));

        _heard.Add(() => game.Users.PlayerLevelChanged += OnPlayerLevelChanged, () => game.Users.PlayerLevelChanged -= OnPlayerLevelChanged);
        _heard.Add(() => controller.SelectTileEvent += OnTileSelected, () => controller.SelectTileEvent -= OnTileSelected);
        _heard.Add(() => controller.ZoomInTileEvent += OnTileSelected, () => controller.ZoomInTileEvent -= OnTileSelected);
        _heard.Add(() => GameTileControllerBase.SelectTileEvent += OnTileSelected, () => GameTileControllerBase.SelectTileEvent -= OnTileSelected);
        _heard.Add(() => controller.SelectResourceBoxEvent += OnBoxCollected, () => controller.SelectResourceBoxEvent -= OnBoxCollected);
        _heard.Add(() => controller.GroupSelectEvent += OnGroupSelected, () => controller.GroupSelectEvent -= OnGroupSelected);
        _heard.Add(() => controller.GroupSelectTileEvent += OnWayChosen, () => controller.GroupSelectTileEvent -= OnWayChosen);
    }

    public void Dispose() => _heard.End();

    private void OnPlayerLevelChanged(object? sender, EventArgs e) => _audio.PlayOneShot(AudioClipId.LevelUp);

    private void OnBoxCollected(TileInfo tile) => _audio.PlayOneShot(AudioClipId.ButtonCollect);

    /// <summary>
    /// No group, or one of another user, gets the plain tile sound.
    /// </summary>
    private void OnGroupSelected(UnitGroup? group) => _audio.PlayTileSound(IsPlayers(group) ? AudioClipId.GroupSelect : AudioClipId.SelectTile);

    /// <summary>An army that sets out is heard by itself.</summary>
    private void OnWayChosen(UnitGroup? group)
    {
        // With a task already set, the march or capture sound is left to tell of it; a null group
        // matches nothing and stays silent.
        if (group is { Task: null }) _audio.PlayTileSound(AudioClipId.SelectTile);
    }

    private void OnTileSelected(TileInfo tile)
    {
        if (tile.Building is not { } building || tile.UserId != _game.Player.Id)
        {
            // An empty cell or a foreign building never cuts off a tile sound that still plays;
            // the player's own building does.
            if (!_audio.IsTileSoundPlaying) _audio.PlayTileSound(AudioClipId.SelectTile);
            return;
        }
        // PlayTileSound would stop the old sound as well, but a building without a clip never gets
        // that far.
        _audio.StopTileSound();
        if (building.Task is TileBuildingConstruction) _audio.PlayTileSound(AudioClipId.BuildStart);
        else if (Enum.TryParse(ClipOf(building.Type), out AudioClipId clip)) _audio.PlayTileSound(clip);
        else _audio.Stage.Log.Warn($"No audio clip for tile '{building.Type}'");
    }

    /// <summary>
    /// The result must match a member name of AudioClipId, since it is parsed as text. The general
    /// rule turns a type named Mine into BuildingMine; Barracks would give BuildingBarracks, so it
    /// is mapped by hand.
    /// </summary>
    private static string ClipOf(TileBuildingId building) => building switch
    {
        TileBuildingId.Barracks => nameof(AudioClipId.BuildingBarrack),
        TileBuildingId.Watchtower => nameof(AudioClipId.BuildingTower),
        _ => $"Building{building}",
    };

    private void PlayArmy(UnitGroup? group, AudioClipId clip)
    {
        if (IsPlayers(group)) _audio.PlayTileSound(clip);
    }

    private void PlayBegun(TileTask task)
    {
        if (IsNear(task)) _audio.PlayOneShot(AudioClipId.BuildStart);
    }

    private void PlayFinished(TileTask task)
    {
        if (task.Status == TaskStatusId.Complete && IsNear(task)) _audio.PlayOneShot(AudioClipId.UpgradeFinish);
    }

    /// <summary>A fanfare for a neighbor's house that can't be seen would send the player looking for one of his own.</summary>
    private bool IsNear(TileTask task)
    {
        // A task that is not a TileBuildingTask must be a TileRoadsConstruction, or the cast
        // throws.
        var tile = task is TileBuildingTask work ? work.Building.Tile : ((TileRoadsConstruction)task).Tile;
        // The player's own tiles count even out of view.
        return tile.UserId == _game.Player.Id || _controller.Sees(tile);
    }

    private bool IsPlayers(UnitGroup? group) => group != null && group.UserId == _game.Player.Id;
}
