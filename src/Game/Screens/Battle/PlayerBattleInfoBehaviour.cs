using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>Who fights on one side, how his side stands, and what belongs to it.</summary>
public sealed class PlayerBattleInfoBehaviour : Component, ISteps
{
    /// <summary>How much of the bar goes or comes in a second.</summary>
    private const float BarSpeed = 0.75f;

    private float _progress = 1;
    private Vector3? _towerPlace;

    public required Sprite AttackerIcon { get; init; }
    public required Sprite DefenderIcon { get; init; }
    public required Picture Avatar { get; init; }
    public required Label Name { get; init; }
    public required Label Level { get; init; }
    public required Slider BattleProgressBar { get; init; }
    public required Picture BattleRoleIcon { get; init; }
    public required GameAutoBattleBuildingBehaviour Watchtower { get; init; }
    public required GameAutoBattleBuildingBehaviour Garrison { get; init; }
    public required GameAutoBattleBuildingBehaviour Palace { get; init; }
    public required GameAutoBattleTileBuildingBehaviour TileBuilding { get; init; }

    /// <summary>The bar glides to what is set here.</summary>
    public float BattleProgress
    {
        get => BattleProgressBar.Value;
        set => _progress = value;
    }

    /// <summary>Shows somebody of whose level nothing is known.</summary>
    public void Initialize(Sprite? avatar, string name, bool isAttacker)
    {
        Avatar.Sprite = avatar;
        Name.Text = name;
        Level.IsVisible = false;
        BattleRoleIcon.Sprite = isAttacker ? AttackerIcon : DefenderIcon;
    }

    public void Initialize(Sprite? avatar, string name, int level, bool isAttacker)
    {
        Initialize(avatar, name, isAttacker);
        Level.IsVisible = true;
        if (level == 0) Level.Text = "users.no_level".Localized();
        else Level.Write(level);
    }

    /// <param name="counts">By type; without any, towers and garrison are gone.</param>
    public void UpdateBuildings(int[]? counts)
    {
        Watchtower.UpdateInfo(counts.At((int)TileBuildingId.Watchtower));
        Garrison.UpdateInfo(counts.At((int)TileBuildingId.Garrison));
        if (counts == null) return;
        Palace.UpdateInfo(counts.At((int)TileBuildingId.Palace));
        // A lone tower shoots from the palace's place.
        _towerPlace ??= Watchtower.BuildingRoot.Position;
        Watchtower.BuildingRoot.Position = Palace.BuildingRoot.Active ? _towerPlace.Value : Palace.BuildingRoot.Position;
    }

    public void Step(float seconds)
    {
        var bar = BattleProgressBar;
        if (bar.Value == 0) bar.Value = _progress;
        else if (bar.Value != _progress) bar.Value += Math.Clamp(_progress - bar.Value, -BarSpeed * seconds, BarSpeed * seconds);
    }
}

/// <summary>Buildings of one type that help a side.</summary>
public sealed class GameAutoBattleBuildingBehaviour : Component
{
    public required SceneObject BuildingRoot { get; init; }

    /// <summary>Hiding it hides its badge.</summary>
    public required Label BuildingCountText { get; init; }

    public void UpdateInfo(int count)
    {
        BuildingRoot.Active = count > 0;
        BuildingCountText.IsVisible = count > 1;
        BuildingCountText.Write(count);
    }
}

/// <summary>The building that a side fights for.</summary>
public sealed class GameAutoBattleTileBuildingBehaviour : Component
{
    public required SceneObject BuildingRoot { get; init; }
    public required Slider HealthBar { get; init; }

    public void UpdateInfo(int health)
    {
        BuildingRoot.Active = HealthBar.IsVisible = health > 0;
        HealthBar.Value = health / 100f;
    }
}
