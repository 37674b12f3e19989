using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>The soldiers of a group. They fill its plate in rows, follow where it goes, and fight, fall and cheer.</summary>
internal sealed class BattleTroop : Component, ISteps
{
    /// <summary>The part of a plate's width and depth on which they stand.</summary>
    private static readonly Vector2 Inside = new(0.94f, 0.9f);

    private readonly List<BattleSoldier> _soldiers = [];
    private readonly List<BattleSoldier> _fallen = [];
    private UnitBattleGroup? _group;

    /// <summary>One wide and one deep, and stretched to the place of the group.</summary>
    public required SceneObject Plate { get; init; }

    public required IGameResources GameResources { get; init; }
    public required UnitAutoBattle Battle { get; init; }

    private BattleStance Stance => Battle switch
    {
        { IsFinished: true } => HasWon ? BattleStance.Cheer : BattleStance.Wait,
        { IsStarted: true } => BattleStance.Fight,
        _ => BattleStance.Wait,
    };

    private bool HasWon => GameHelpers.HasWon(Battle.Result, _group!.Id.IsAttacker);

    /// <summary>Shows so many of the group as find room. Who has fallen since the last time lies down.</summary>
    public void Show(UnitBattleGroup group, int level)
    {
        _group = group;
        var kind = group.UnitType;
        var color = GameResources.GetUserColor(group.IsLeftSide ? UserRelationTypeId.Player : UserRelationTypeId.Enemy);
        var typeId = new UnitFigureLook(kind.HeroType, kind.UnitType, level, color).GetTypeId(GameResources);
        Matrix4x4.Decompose(Plate.Parent!.World, out var field, out _, out _);
        var grid = Battle.Battlefield;
        var size = new Vector2(field.X * group.Position.Width * grid.ScaleX, field.Y * group.Position.Height * grid.ScaleY);
        var rows = new BattleRows(kind, group.Count, size * Inside);

        // Better armour came while they fought.
        if (_soldiers.Exists(soldier => soldier.TypeId != typeId)) Release(_soldiers);
        while (_soldiers.Count > rows.Count) Fall(Stage.Random.Next(_soldiers.Count));
        var middle = Middle;
        while (_soldiers.Count < rows.Count) _soldiers.Add(Recruit(middle + rows[_soldiers.Count]));
        for (var i = 0; i < rows.Count; i++) _soldiers[i].Place = rows[i];

        BattleSoldier Recruit(Vector3 position) => new(GameResources, typeId, Host, color, group.IsLeftSide, position);
    }

    /// <summary>Nobody is left; the troop goes when the last one lies still.</summary>
    public void Fall()
    {
        while (_soldiers.Count > 0) Fall(_soldiers.Count - 1);
    }

    /// <summary>Takes everybody off the field at once.</summary>
    public void Disband()
    {
        Release(_soldiers);
        Release(_fallen);
        Host.Destroy();
    }

    public void Step(float seconds)
    {
        _fallen.RemoveAll(soldier => soldier.LieDown(seconds));
        if (_soldiers.Count == 0)
        {
            if (_fallen.Count == 0 && _group != null) Host.Destroy();
            return;
        }
        var (middle, stance) = (Middle, Stance);
        foreach (var soldier in _soldiers) soldier.Follow(middle, stance, seconds);
    }

    private Vector3 Middle => Host.InverseTransformPoint(Plate.WorldPosition);

    private void Fall(int index)
    {
        var soldier = _soldiers[index];
        soldier.Fall();
        _fallen.Add(soldier);
        // Only one closes the gap; the others stay where they are.
        _soldiers[index] = _soldiers[^1];
        _soldiers.RemoveAt(_soldiers.Count - 1);
    }

    private static void Release(List<BattleSoldier> soldiers)
    {
        foreach (var soldier in soldiers) soldier.Release();
        soldiers.Clear();
    }
}

/// <summary>Where those stand who find room on a plate, counted from its middle: a hero alone, riders in twos, the others in threes.</summary>
internal readonly struct BattleRows
{
    private readonly Vector2 _size;
    private readonly int _columns;
    private readonly int _rows;

    public BattleRows(UnitHeroTypeIdUnion kind, int count, Vector2 size)
    {
        _size = size;
        var isMounted = UnitKind.Of(kind.UnitType).IsMounted;
        _columns = kind.IsHeroType ? 1 : isMounted ? 2 : 3;
        var room = kind.IsHeroType ? 1 : Math.Max(1, (int)(size.Y / (isMounted ? 0.225f : 0.1935f)));
        Count = Math.Min(count, _columns * room);
        _rows = (Count + _columns - 1) / _columns;
    }

    public int Count { get; }

    public Vector3 this[int index]
    {
        get
        {
            var (row, column) = Math.DivRem(index, _columns);
            var inRow = Math.Min(_columns, Count - (row * _columns));
            return new Vector3((column - ((inRow - 1) / 2f)) * _size.X / _columns, 0, (((_rows - 1) / 2f) - row) * _size.Y / _rows);
        }
    }
}
