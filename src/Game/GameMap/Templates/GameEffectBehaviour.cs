namespace Brindlemor.Game.GameMap.Templates;

/// <summary>Dust, smoke, fire.</summary>
public sealed class GameEffectBehaviour : GameResourceBehaviour
{
    public override string TypeName => "Effect";

    public override void ResetToDefaults()
    {
        base.ResetToDefaults();
        Host.SetLayerOfTree(DefaultLayer);
    }
}

/// <summary>A piece of a border: wall, tower, fence.</summary>
public sealed class GameBordersBehaviour : GameResourceBehaviour, ITileBordersResource
{
    public override string TypeName => "Borders";
}
