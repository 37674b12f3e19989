/*
 * Takes one payload through parsing, merging, the passing of time, repeated merging and removal,
 * and compares the events of each step. The constructor subscribes to the collections before
 * anything is merged, so even the first cells are reported. Merge parses a text and syncs the game
 * with a timestamp, and the events gather in a shared list that reading Events empties. The steps
 * of the single test build on one another and cannot be reordered.
 */
using System.Text;
using Brindlemor.GameCommon.Replication;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Serialization;

/// <summary>A small world from the servers' text through the model and out again.</summary>
[Collection(nameof(ProcessWide))]
public sealed class WorldPayloadTests : IDisposable
{
    /// <summary>
    /// The records refer to each other by id: buildings, signs and chests to cells, heroes and
    /// movements to groups, trainings to buildings. The entry in tileConstructions has the id of
    /// its cell, 2. Training 62 lasts only 2 seconds while the other tasks have 50 or more left, so
    /// it alone runs out during the test. The spacing of "version": 5 matters, because the test
    /// replaces exactly that text.
    /// </summary>
    private const string Payload = """
        {
          "viewRect": { "leftTopCorner": { "x": 0, "y": 0 }, "rightBottomCorner": { "x": 9, "y": 9 } },
          "tiles": [
            { "id": 1, "version": 5, "position": { "x": 2, "y": 2 }, "type": "FarmingLand", "userId": 7, "isCapital": true },
            { "id": 2, "version": 5, "position": { "x": 3, "y": 2 }, "type": "Forest", "userId": 7, "roadLevel": 1 },
            { "id": 3, "version": 5, "position": { "x": 4, "y": 2 }, "type": "Hills" }
          ],
          "buildings": [
            { "id": 11, "version": 5, "tileId": 1, "type": "Palace", "level": 3 },
            { "id": 12, "version": 5, "tileId": 2, "type": "Barracks", "level": 1 }
          ],
          "mapSigns": [{ "id": 21, "version": 5, "tileId": 3, "text": "Halt", "recipient": "All", "ownerUserId": 7 }],
          "bonusChests": [{ "id": 31, "version": 5, "tileId": 3, "reward": { "resources": { "Wood": 5 } } }],
          "groups": [
            { "id": 41, "userId": 7, "position": { "x": 2, "y": 2 }, "units": { "Warrior": 10 } },
            { "id": 42, "userId": -1, "position": { "x": 4, "y": 2 }, "units": { "Bandit": 5 } },
            { "id": 43, "userId": 7, "position": { "x": 3, "y": 2 }, "units": { "Archer": 1 } },
            { "id": 44, "userId": 7, "position": { "x": 3, "y": 2 }, "units": { "Spy": 1 } },
            { "id": 45, "userId": 7, "position": { "x": 4, "y": 2 }, "units": { "Cavalry": 4 } }
          ],
          "heroes": [{ "id": 51, "groupId": 44, "type": "General", "level": { "level": 2 } }],
          "heroSpawns": [{ "id": 61, "buildingId": 11, "type": "Hunter", "status": "InProgress", "totalTime": 90, "timeLeft": 90 }],
          "unitSpawns": [{ "id": 62, "buildingId": 12, "type": "Archer", "count": 3, "status": "InProgress", "totalTime": 2, "timeLeft": 2 }],
          "routes": [{
            "id": 63, "groupId": 41, "status": "InProgress", "totalTime": 60, "timeLeft": 60, "targetPosition": { "x": 3, "y": 2 },
            "route": [
              { "position": { "x": 2, "y": 2 }, "timeToNextTile": 30, "estimateTime": 30 },
              { "position": { "x": 3, "y": 2 }, "timeToNextTile": 30, "estimateTime": 30 }
            ]
          }],
          "npcRoutes": [{ "id": 64, "groupId": 42, "status": "InProgress", "totalTime": 60, "timeLeft": 60 }],
          "merges": [{ "id": 65, "groupId": 43, "targetGroupId": 41, "status": "InProgress", "totalTime": 60, "timeLeft": 60 }],
          "captures": [{ "id": 66, "groupId": 44, "status": "InProgress", "totalTime": 60, "timeLeft": 50 }],
          "battles": [{
            "id": 67, "groupId": 45, "targetGroupId": 42, "userId": 7, "targetUserId": -1, "preparationTime": 20, "status": "InProgress",
            "totalTime": 60, "timeLeft": 60
          }],
          "tileConstructions": [{ "id": 2, "level": 2, "status": "InProgress", "totalTime": 60, "timeLeft": 60 }],
          "constructions": [{ "id": 68, "buildingId": 11, "type": "Palace", "level": 4, "status": "Inactive", "totalTime": 60, "timeLeft": 60 }],
          "realmUpgrades": [{ "id": 69, "buildingId": 11, "type": "Farming", "level": 1, "status": "Inactive", "totalTime": 60, "timeLeft": 60 }],
          "unitUpgrades": [{ "id": 70, "buildingId": 12, "type": "Archer", "level": 2, "status": "Inactive", "totalTime": 60, "timeLeft": 60 }]
        }
        """;

    /// <summary>
    /// The game starts at time 1, before the first merge at 1000. Its user id 7 is the owner named
    /// in the payload, and the capital (2, 2) is the position of cell 1.
    /// </summary>
    private readonly GameInfo _game = new(
        new UserInfoData { Id = 7, RealmInfo = new UserRealmInfo { UserId = 7, Capital = new(2, 2) } },
        new WorldInfo { Size = new(0, 0, 9, 9) },
        1,
        new TestClock());

    private readonly List<string> _events = [];

    /// <summary>
    /// Each collection gets its own word, so an entry such as "~road2" cannot be mistaken for
    /// "~cell2", although both records have the id 2.
    /// </summary>
    public WorldPayloadTests()
    {
        var tasks = _game.TaskManager;
        Tell("cell", _game.Map);
        Tell("building", _game.Map.Buildings);
        Tell("sign", _game.Map.MapSigns);
        Tell("chest", _game.Map.BonusChests);
        Tell("group", _game.UnitManager.Groups);
        Tell("hero", _game.UnitManager.Heroes);
        Tell("hiring", tasks.HeroSpawns);
        Tell("training", tasks.UnitSpawns);
        Tell("route", tasks.Routes);
        Tell("npc", tasks.NpcRoutes);
        Tell("merge", tasks.Merges);
        Tell("capture", tasks.Captures);
        Tell("battle", tasks.Battles);
        Tell("road", tasks.TileRoadTasks);
        Tell("construction", tasks.TileBuildingTasks);
        Tell("upgrade", tasks.RealmUpgrades);
        Tell("unitUpgrade", tasks.UnitUpgrades);
        tasks.ObjectSuspended += () => _events.Add("suspended");
    }

    /// <summary>
    /// Reading drains the list, so each assertion in the test sees only the events since the
    /// previous one. A step whose events are not read would spill into the next comparison.
    /// </summary>
    private string Events
    {
        get
        {
            var events = string.Join(' ', _events);
            _events.Clear();
            return events;
        }
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_world_is_read_merged_advanced_merged_again_and_emptied()
    {
        // The expected text fixes the order as well: cells come before what stands on them, and
        // groups before heroes and tasks. Group 44 reports a change just before its hero 51 is
        // added.
        Merge(Payload, 1000);
        Assert.Equal(
            "+cell1 +cell2 +cell3 +building11 +building12 +sign21 +chest31 +group41 +group42 +group43 +group44 +group45 ~group44 +hero51 "
            + "+hiring61 +training62 +route63 +npc64 +merge65 +capture66 +battle67 +road2 +construction68 +upgrade69 +unitUpgrade70",
            Events);

        // Four steps of one second carry training 62 past its 2 seconds. It is suspended, not
        // removed, and reports that once, although two more steps follow.
        for (var second = 0; second < 4; second++) _game.Update(1);
        Assert.Equal("suspended", Events);
        Assert.Equal(TaskStatusId.Suspended, _game.TaskManager.UnitSpawns[62].Status);
        // The capture arrived with 50 of 60 seconds left, so 10 had passed; the four steps make it
        // 14.
        Assert.Equal(14, _game.TaskManager.Captures[66].ElapsedTime);

        // Both marks of age are older here, the version 4 and the time 999. Groups and tasks carry
        // no version in the payload, so for them only the timestamp tells. Nothing may change, or
        // a late message would undo newer state.
        Merge(Payload.Replace("\"version\": 5", "\"version\": 4", StringComparison.Ordinal), 999);
        Assert.Equal("", Events);

        // Newer marks make each record report a change even though its other contents are the
        // same. None is added again, so the objects are matched by id.
        Merge(Payload.Replace("\"version\": 5", "\"version\": 6", StringComparison.Ordinal), 2000);
        Assert.Equal(
            "~cell1 ~cell2 ~cell3 ~building11 ~building12 ~sign21 ~chest31 ~group41 ~group42 ~group43 ~group44 ~group45 ~hero51 "
            + "~hiring61 ~training62 ~route63 ~npc64 ~merge65 ~capture66 ~battle67 ~road2 ~construction68 ~upgrade69 ~unitUpgrade70",
            Events);
        // The server's word replaces the local guess: the suspended training runs again because
        // the payload says so.
        Assert.Equal(TaskStatusId.InProgress, _game.TaskManager.UnitSpawns[62].Status);

        // The missing left corner reads as (0, 0), so the view covers the whole world. Records
        // that the payload does not list inside it are taken as gone.
        Merge("""{"viewRect":{"rightBottomCorner":{"x":9,"y":9}}}""", 3000);
        // Cells 1 and 2 report a change right after losing their building, while cell 3 reports
        // none for its sign and chest.
        Assert.Equal(
            "-building11 ~cell1 -building12 ~cell2 -sign21 -chest31 -group41 -group42 -group43 -group44 -group45 -hero51 "
            + "-hiring61 -training62 -route63 -npc64 -merge65 -capture66 -battle67 -road2 -construction68 -upgrade69 -unitUpgrade70",
            Events);
        // Cells outlive the empty payload, as the map keeps its ground; only the things on it and
        // the tasks go.
        Assert.Equal(3, _game.Map.Count);
        Assert.Empty(_game.TaskManager);
    }

    /// <summary>
    /// The timestamp is passed separately because the payload text has none; it decides whether the
    /// merge counts as news.
    /// </summary>
    private void Merge(string payload, long timestamp) => _game.Sync(TaskFormats.Sync.Parse(Encoding.UTF8.GetBytes(payload))!, timestamp);

    /// <summary>
    /// An entry is a sign, the word and the id without spaces, since Events joins the entries with
    /// a space.
    /// </summary>
    private void Tell<T>(string name, IRemoteObjectEvents<T> collection)
        where T : IRemoteObject
    {
        collection.ObjectAdded += (_, args) => _events.Add($"+{name}{args.Object.Id}");
        collection.ObjectChanged += (_, args) => _events.Add($"~{name}{args.Object.Id}");
        collection.ObjectRemoved += (_, args) => _events.Add($"-{name}{args.Object.Id}");
    }
}
