using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>The ground of a battle, with places for the tents of both camps.</summary>
public sealed class GameBattleBasementBehaviour : GameBasementBehaviour
{
    public IReadOnlyList<SceneObject> BattleTents { get; private set; } = [];

    public override void Bind()
    {
        base.Bind();
        BattleTents = FindTransformsByName("tent");
    }
}
