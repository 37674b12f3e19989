/*
 * Draws the depths of solid surfaces as the sun sees them, into a square picture that the shadowed
 * shaders read afterwards. The constructor fits the sun's sight to the camera once and batches
 * what falls into it; Draw repeats these batches each frame and has to run before the passes that
 * use the picture.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Raylib_cs;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>The sun's picture of what a camera sees, with draw calls alone.</summary>
internal sealed class BareShadows
{
    private const int Size = 1024;

    private readonly List<BareBatch> _batches = [];
    private readonly Shader _shader;
    private readonly (uint Id, uint Picture) _buffer = ShadowPainter.CreateBuffer(Size);

    public BareShadows(SceneObject root, Camera camera, Light sun)
    {
        var sight = new SunSight(camera);
        // The sight has to follow the sun before its matrix is read in the next line and in Sees.
        sight.Follow(sun);
        FromSun = BareShader.ToScreen(sight.ToPicture);
        _shader = BareShader.Load(Surface.Solid, "#define DEPTH\n");
        Raylib.SetShaderValueMatrix(_shader, Raylib.GetShaderLocation(_shader, "toScreen"), FromSun);
        foreach (var group in root.GetAllInChildren<Painted>().Where(part => Sees(sight, part)).SelectMany(part => part.Pieces)
            .GroupBy(piece => piece.Mesh, piece => piece.World))
        {
            foreach (var surface in group.Key.Surfaces)
            {
                if (surface.Surface == Surface.Solid) _batches.Add(BareBatch.Load(surface, [.. group]));
            }
        }
    }

    public Matrix4x4 FromSun { get; }

    /// <summary>Leaves the picture where the next programs look for it.</summary>
    public void Draw()
    {
        Rlgl.EnableFramebuffer(_buffer.Id);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableShader(_shader.Id);
        foreach (var batch in _batches) batch.Draw();
        Rlgl.DisableFramebuffer();
        // Leaving the framebuffer doesn't bring the viewport back. Without this the following
        // passes would fill just a square of 1024 pixels.
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_buffer.Picture);
    }

    private static bool Sees(SunSight sight, Painted part)
    {
        // In the sun's picture the visible range is -1 to 1 both ways. Depth is not tested, so a
        // part outside the depth range is still kept.
        var bounds = part.WorldBounds.Transform(sight.ToPicture);
        return bounds.Min.X < 1 && bounds.Max.X > -1 && bounds.Min.Y < 1 && bounds.Max.Y > -1;
    }
}
