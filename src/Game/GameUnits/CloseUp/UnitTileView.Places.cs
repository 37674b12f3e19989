using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <content>Who stands where. All places are in the space of the cell's ground.</content>
public sealed partial class UnitTileView
{
    /// <summary>A tent needs so much on all sides, and a man so much to the next one.</summary>
    private const float TentRoom = 0.14f, ManRoom = 0.11f;

    private const float PitchTime = 0.3f, StrikeTime = 0.3f;

    /// <summary>Nearer to the enemy's side than this nobody rests.</summary>
    private const float EnemySide = 0.37f;

    /// <summary>So far from the middle of a fire people sit.</summary>
    private const float HearthRing = 0.18f;

    /// <summary>Works and buildings change what is in the way.</summary>
    private (TileBuildingId Building, int Level, bool IsWorkedOn, bool HasChest, int UserId) _seen;

    private CellGround? _ground;

    /// <summary>Something has come or gone since it was looked at. Until there is a new one, people go by the old one.</summary>
    private bool _isGroundOld;

    /// <summary>The middle of a camp's fire.</summary>
    private Vector3? _hearth;
    private int _framesToWait;

    internal float HeightAt(Vector3 place) => _ground?.HeightAt(place) ?? 0;

    internal Vector3[] FindWay(Vector3 from, Vector3 to) => _ground?.GoRound(Manager.UnitTileBattleUtil.CalcFuzzyRandomPath(from, to)) ?? [];

    /// <summary>Bandits sit round their fire, soldiers by their tents.</summary>
    internal bool CanRest(UnitModelController soldier)
    {
        if (_battle != null || soldier.Id.UnitType == UnitTypeId.Undefined || soldier.Kind.IsMounted) return false;
        if (IsAtHearth(soldier.Position)) return true;
        foreach (var (tent, _) in _tents.Values)
        {
            if (Vector3.Distance(tent.Position, soldier.Position) < 2 * TentRoom) return true;
        }
        return false;
    }

    /// <summary>Where he looks when he stands there: at the fire, or outwards like a guard, one more to this side, one to that.</summary>
    internal float YawAt(Vector3 place)
    {
        var outwards = place with { Y = 0 } + new Vector3(0, 0, 1e-3f);
        return IsAtHearth(place) ? Turn.YawOf(Turn.Look(_hearth!.Value - place)) : Turn.YawOf(Turn.Look(outwards)) + 60 * (Stage.Random.NextSingle() - 0.5f);
    }

    /// <summary>Where he goes next: to the fire, to his place by the building, or anywhere.</summary>
    internal Vector3 GetNewPositionForUnit(UnitModelController soldier)
    {
        if (soldier.Kind.IsMounted) return FindRoom(soldier, GetRandomPoint());
        // One in three is on guard.
        if (soldier.Id.UnitType == UnitTypeId.Bandit && _hearth is { } hearth && Stage.Random.Next(3) > 0)
            return FindRoom(soldier, hearth + Vector3.Transform(new Vector3(0, 0, HearthRing), Turn.Yaw(360 * Stage.Random.NextSingle())));
        var number = soldier.Id.Number;
        foreach (var building in Ground!.GetAllInChildren<ISubtileBuildingResource>())
        {
            foreach (var mark in building.UnitPosition)
            {
                var place = Ground.InverseTransformPoint(mark.WorldPosition) with { Y = 0 };
                if (IsAllowed(place) && number-- == 0 && Vector3.Distance(place, soldier.Position) > ManRoom) return FindRoom(soldier, place);
            }
        }
        return FindRoom(soldier, GetRandomPoint());
    }

    /// <summary>The side that looks to the enemy stays free for those who fight.</summary>
    private bool IsAllowed(Vector3 place) =>
        (place with { Y = 0 }).Length() <= TileInfo.InnerRadius && (YawToEnemy is not { } yaw || Vector3.Distance(place, Ahead(yaw, 0, 10 + EnemySide)) > 10);

    private bool IsAtHearth(Vector3 place) => _hearth is { } hearth && Vector3.Distance(hearth, place with { Y = 0 }) < 1.5f * HearthRing;

    private Vector3 GetRandomPoint() => Manager.UnitTileBattleUtil.GetRandomGraphPoint(IsAllowed);

    /// <summary>A place near the one that is wanted, where nobody else is or wants to be.</summary>
    private Vector3 FindRoom(UnitModelController soldier, Vector3 wanted) => _ground!.FindFree(wanted, place =>
    {
        foreach (var other in _viewedUnits.Values)
        {
            if (other == soldier) continue;
            var room = other.Kind.IsMounted || soldier.Kind.IsMounted ? 1.5f * ManRoom : ManRoom;
            if (Vector3.DistanceSquared(other.TargetPosition with { Y = 0 }, place) < room * room) return false;
        }
        return true;
    });

    /// <summary>Finds out what stands on the cell. False: the cell itself is not put together yet, or others come first.</summary>
    private bool PrepareGround()
    {
        var building = Tile.Building;
        var seen = (Tile.BuildingType, building?.Level ?? 0, building?.Task != null, Tile.BonusChest != null, Tile.UserId);
        if (seen != _seen) (_seen, _isGroundOld, _framesToWait) = (seen, true, 2);
        if (_ground != null && !_isGroundOld) return true;
        if (_framesToWait-- > 0 || IsGrowing() || !Manager.TakeTurn()) return false;
        _ground = new CellGround(Ground!, Manager.Scenery);
        _isGroundOld = false;
        _hearth = Ground!.Find("hearth") is { } fire ? Ground.InverseTransformPoint(fire.WorldPosition) with { Y = 0 } : null;
        return true;
    }

    /// <summary>A house that still rises takes less room than it will.</summary>
    private bool IsGrowing()
    {
        foreach (var growth in Ground!.GetAllInChildren<Growth>())
        {
            if (growth.IsEnabled) return true;
        }
        return false;
    }

    /// <summary>Who stands where something has been built goes aside.</summary>
    private void MakeWay()
    {
        foreach (var soldier in _viewedUnits.Values)
        {
            if (soldier.CurrentAction == ActionForUnit.Idle && !_ground!.IsFree(soldier.Position))
                soldier.SetAction(ActionForUnit.GoTo, FindRoom(soldier, soldier.Position));
        }
    }

    /// <summary>Whose tent it would be; none where nobody needs one. Who has a house over his head does not, nor does one camp on a building site.</summary>
    /// <param name="userId">None: anybody's.</param>
    private UnitGroup? FindCamper(UnitTypeId unit, int? userId = null)
    {
        if (Tile.IsStronghold || Tile.Building != null) return null;
        foreach (var id in _belonging)
        {
            if (id.UnitType == unit && (userId ?? id.Group.UserId) == id.Group.UserId) return id.Group;
        }
        return null;
    }

    private void StrikeTents()
    {
        foreach (var unit in TentUnits)
        {
            if (!_tents.TryGetValue(unit, out var tent) || FindCamper(unit, tent.UserId) != null) continue;
            _tents.Remove(unit);
            Sinking.Play(tent.Model, Manager.Map, StrikeTime);
            _isGroundOld = true;
        }
    }

    private void PitchTents()
    {
        for (var i = 0; i < TentUnits.Length; i++)
        {
            if (!_tents.ContainsKey(TentUnits[i]) && FindCamper(TentUnits[i]) is { } camper) PitchTent(i, camper);
        }
    }

    private void PitchTent(int number, UnitGroup camper)
    {
        for (var distance = 0.3f; distance < 0.7f; distance += 0.05f)
        {
            for (var aside = 0; aside < 120; aside += 15)
            {
                var place = Vector3.Transform(new Vector3(distance, 0, 0), Turn.Yaw(90 * (number + 1) + (aside % 30 == 0 ? aside / 2 : -aside / 2)));
                if (!_ground!.IsFree(place, TentRoom)) continue;
                var tent = MissingModel.Guard(GameResources, GameResources.GetUnitTentTypeId(TentUnits[number]), Stage.Log);
                var root = tent.RootTransform!;
                root.Position = place with { Y = HeightAt(place) };
                root.Rotation = Turn.Yaw(359.99f * Stage.Random.NextSingle());
                var color = GameResources.GetUserColor(GameInfo.Users.GetRelation(camper.UserId));
                foreach (var part in root.GetAllInChildren<Painted>(true)) part.Tint = color;
                root.Parent = Ground;
                Growth.Play(root, PitchTime);
                _tents.Add(TentUnits[number], (tent, camper.UserId));
                _ground.Block(place, TentRoom);
                return;
            }
        }
    }
}
