using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>Draws what a camera sees of the world.</summary>
internal sealed class WorldPainter
{
    public void Draw(Camera camera, bool isFirst)
    {
        Rlgl.DrawRenderBatchActive();
        // Below the first camera there is nothing worth keeping.
        Clear(isFirst ? Drawing.Clear.Sky : camera.Clear, camera.Sky);
    }

    private static void Clear(Clear what, Drawing.Color sky)
    {
        if (what == Drawing.Clear.Nothing) return;
        var colour = what == Drawing.Clear.Sky;
        if (colour) Rlgl.ClearColor(sky.R, sky.G, sky.B, 255);
        else Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        if (!colour) Rlgl.ColorMask(true, true, true, true);
    }
}
