using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameControllers;
using Brindlemor.GameCommon.Units;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The memory of the whole process counts, so nothing else may run meanwhile.</summary>
[Collection(nameof(ProcessWide))]
public sealed class CloseUpMemoryTests : CloseUpFixture
{
    [Fact]
    public void The_wheel_leads_to_a_cell_and_back_a_hundred_times_and_leaves_nothing_behind()
    {
        var (objects, memory) = (0, new[] { long.MaxValue, long.MaxValue });
        for (var visit = 0; visit < 100; visit++)
        {
            Enter();
            Assert.Equal((15, 3), (CountAtHome(UnitTypeId.Warrior), CountAtHome(UnitTypeId.Archer)));
            Play.Stage.Input.TurnWheel(-1);
            Play.Await<GameMapController>();
            Assert.Empty(People);
            Play.Step(0.5);
            if (visit % 10 != 9) continue;
            // What earlier games left goes little by little, so what counts is the least that is ever held.
            var half = visit / 50;
            memory[half] = Math.Min(memory[half], GC.GetTotalMemory(forceFullCollection: true));
            if (visit == 49) objects = CountObjects();
        }
        Assert.InRange(CountObjects(), 0, objects + 50);
        Assert.InRange(memory[1], 0, memory[0] + 4_000_000);

        int CountAtHome(UnitTypeId type) => PeopleAtHome.Count(soldier => soldier.Id.UnitType == type);
        int CountObjects() => Play.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).Sum(root => root.GetAllInChildren<Component>(true).Count());
    }
}
