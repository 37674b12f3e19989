using Brindlemor.Engine.Models;

namespace Brindlemor.Game.App.Resources;

/// <summary>How models go from one motion to the next. Catalogues name these; states are named after the clips that they play.</summary>
public static class AnimationMachines
{
    private static readonly Dictionary<string, AnimationStates> All = new()
    {
        ["figure"] = new AnimationStates()
            .Loop("idle").Loop("walk").Loop("fight").Loop("capturre").Hold("death")
            .Once("victory", then: "idle", clears: "Fight").Once("rear", then: "idle").Once("marge", then: "idle")
            .Flag("Moved", off: "idle", on: "walk").Flag("Fight", off: "idle", on: "fight").Flag("Capture", off: "idle", on: "capturre")
            .Trigger("Loose", "fight", "death").Trigger("Win", "fight", "victory").Trigger("SelectionChange", "idle", "rear").Trigger("Marge", "idle", "marge"),
        ["soldier"] = new AnimationStates()
            .Loop("idle").Loop("look").Loop("rest").Loop("walk").Loop("run")
            .Once("attack", then: "blow").Once("blow", then: "attack").Once("flinch", then: "attack")
            .Flag("look", off: "idle", on: "look").Flag("rest", off: "idle", on: "rest").Flag("walk", off: "idle", on: "walk")
            .Flag("run", off: "idle", on: "run")
            // Whoever fights goes from one blow to the other, and stops in the middle of any.
            .Flag("attack", off: "idle", on: "attack").Flag("attack", off: "idle", on: "blow").Flag("attack", off: "idle", on: "flinch")
            .Trigger("hit", "attack", "flinch"),
        ["loop"] = new AnimationStates().Loop("idle"),
        ["resourceBox"] = new AnimationStates().Loop("idle").Once("open", then: "close").Hold("close").Flag("Open", off: "idle", on: "open"),
        ["bonusChest"] = new AnimationStates()
            .Loop("idle").Once("open", then: "AlmostOpened").Once("AlmostOpened", then: "Opened").Hold("Opened")
            .Flag("Open", off: "idle", on: "open"),
        ["strike"] = new AnimationStates().Hold("strike"),
    };

    /// <exception cref="InvalidDataException">There is none of that name.</exception>
    public static AnimationStates Find(string name) => All.GetValueOrDefault(name)
        ?? throw new InvalidDataException($"There is no animation state machine \"{name}\"");
}
