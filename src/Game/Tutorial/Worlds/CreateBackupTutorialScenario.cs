/*
 * Has the tutorial commands create a group of the given units for the given user, who may be the
 * player or his opponent.
 */
using System.Collections;

namespace Brindlemor.Game.Tutorial;

/// <summary>An army appears where the story needs one.</summary>
public sealed class CreateBackupTutorialScenario : TutorialScenarioBase
{
    public required int UserId { get; init; }
    public required TileId Position { get; init; }
    public required UnitArray Units { get; init; }

    protected override IEnumerator Tell()
    {
        yield return GameCommands.Tutorial!.CreateUnitGroup(UserId, Units, Position);
    }
}
