using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>The steps in which a camera's picture is drawn, in their order.</summary>
internal enum Pass
{
    Solid,
    Water,

    /// <summary>Shadows, rings and lines, those of figures too: they lie on the ground.</summary>
    Soft,

    /// <summary>Solid things with an alpha of their own.</summary>
    Fading,

    /// <summary>Figures stand before all that was drawn until here.</summary>
    Figures,
    FadingFigures,
    Effects,
    SoftEffects,
    FadingEffects,
}

internal static class Passes
{
    public const int Count = (int)Pass.FadingEffects + 1;

    public static Pass Of(Surface surface, Layer layer, bool fades) => (layer, surface) switch
    {
        (Layer.TransparentFX, Surface.Soft) => Pass.SoftEffects,
        (Layer.TransparentFX, _) => fades ? Pass.FadingEffects : Pass.Effects,
        (_, Surface.Soft) => Pass.Soft,
        (Layer.Unit, _) => fades ? Pass.FadingFigures : Pass.Figures,
        _ when fades => Pass.Fading,
        (_, Surface.Water) => Pass.Water,
        _ => Pass.Solid,
    };
}
