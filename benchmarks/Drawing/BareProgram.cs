/*
 * Draws a frozen copy of what a camera sees, as the yardstick for the engine's frames. The
 * constructor makes the shadows, then the shaders that depend on them, and then sorts the visible
 * pieces into batches by mesh, layer and surface. Frame replays these batches in a fixed order of
 * passes: shadows, solid ground, water, soft surfaces and figures. Camera, sun and places are read
 * once, so a later change to them needs a new instance.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>
/// What the engine is measured against: the same meshes, shaders and passes, and nothing else. All that the camera sees is sorted and
/// sent to the graphics card once; a frame is only draw calls. The map's root has to stand at the origin.
/// </summary>
internal sealed class BareProgram
{
    /// <summary>
    /// Ground batches are kept by surface, since each surface has its own shader and pass. The
    /// figures are apart because they are drawn after the depths have been cleared.
    /// </summary>
    private readonly Dictionary<Surface, List<BareBatch>> _ground = new() { [Surface.Solid] = [], [Surface.Water] = [], [Surface.Soft] = [] };
    private readonly List<BareBatch> _figures = [];
    private readonly Dictionary<Surface, Shader> _shaders;
    private readonly BareShadows? _shadows;
    private readonly Raylib_cs.Color _sky;
    private float _time;

    /// <param name="sun">None: everything has its plain colours.</param>
    public BareProgram(SceneObject root, Camera camera, Light? sun)
    {
        _sky = new(camera.Sky.R, camera.Sky.G, camera.Sky.B);
        // Has to come before the shaders: Load checks this field to decide whether a shader reads
        // shadows, and takes the sun's matrix from it.
        if (sun is { CastsShadows: true }) _shadows = new BareShadows(root, camera, sun);
        _shaders = _ground.Keys.ToDictionary(surface => surface, surface => Load(surface, camera, sun));
        // Parts go from near to far, and grouping keeps that order within a mesh, so near
        // instances fill the depths first and hide those behind them. The groups are then ordered
        // by the height of their mesh, tallest first.
        var seen = root.GetAllInChildren<Painted>().Where(part => Sees(camera, part))
            .OrderBy(part => Vector3.DistanceSquared(part.WorldBounds.Center, camera.Host.WorldPosition))
            .SelectMany(part => part.Pieces.Select(piece => (piece.Mesh, part.Host.Layer, Place: Place(piece.World, part.Tint))))
            .GroupBy(piece => (piece.Mesh, piece.Layer), piece => piece.Place).OrderByDescending(group => group.Key.Mesh.Bounds.Max.Y);
        foreach (var group in seen)
        {
            var places = group.ToArray();
            Instances += places.Length;
            foreach (var surface in group.Key.Mesh.Surfaces)
            {
                // A unit's soft surfaces stay with the ground's, because they have to be blended
                // before the depths are cleared for the figures.
                var pass = group.Key.Layer == Layer.Unit && surface.Surface != Surface.Soft ? _figures : _ground[surface.Surface];
                pass.Add(BareBatch.Load(surface, places));
                // Three indices make a triangle: a surface with 300 indices at 50 places counts as
                // 5000.
                Triangles += surface.Indices.Length / 3 * places.Length;
            }
        }
    }

    public int Instances { get; }
    public int Triangles { get; }

    public void Frame()
    {
        _time += 1 / 60f;
        BeginDrawing();
        ClearBackground(_sky);
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        _shadows?.Draw();
        Draw(_ground[Surface.Solid], Surface.Solid);
        Draw(_ground[Surface.Water], Surface.Water);
        Rlgl.EnableColorBlend();
        // Soft surfaces are still tested against the depths but leave none behind, so they don't
        // cut holes into each other where they overlap.
        Rlgl.DisableDepthMask();
        Draw(_ground[Surface.Soft], Surface.Soft);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        // With the colours masked, the clearing wipes the depths alone and the ground's picture
        // stays. The figures then appear in front of any ground. Depth writing has to be on again
        // by now, or the depths would not be cleared either.
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
        Draw(_figures, Surface.Solid);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        EndDrawing();
    }

    private void Draw(List<BareBatch> batches, Surface surface)
    {
        var shader = _shaders[surface];
        shader.Set("cloud", _time * 0.05f);
        shader.Set("wind", _time * MathF.PI);
        Rlgl.EnableShader(shader.Id);
        foreach (var batch in batches) batch.Draw();
    }

    /// <summary>
    /// The distance beyond which parts are left out, also given to the shaders: a density of 0.115
    /// puts it at about 23.
    /// </summary>
    private static float FogEnd(Camera camera) => 2.65f / camera.FogDensity;

    private static bool Sees(Camera camera, Painted part)
    {
        var bounds = part.WorldBounds;
        var at = camera.WorldToViewport(bounds.Center);
        var reach = bounds.Size.Length() / 2;
        // The radius of a sphere round the part, as a share of the picture's height at that depth.
        // With a radius of 1, a depth of 10 and a field of view of 32 degrees it is 1 / (20 *
        // 0.287), about 0.17, so the centre may lie 0.67 from the middle. The lower limit of 0.1
        // keeps the division away from zero.
        var margin = reach / (2 * MathF.Max(at.Z, 0.1f) * MathF.Tan(camera.FieldOfView * MathF.PI / 360));
        return at.Z > 0 && Vector3.Distance(bounds.Center, camera.Host.WorldPosition) < FogEnd(camera) + reach
            && MathF.Abs(at.X - 0.5f) < 0.5f + margin / camera.Stage.Screen.Aspect && MathF.Abs(at.Y - 0.5f) < 0.5f + margin;
    }

    /// <summary>The instance's placement, with its tint in the column that is always 0, 0, 0, 1.</summary>
    private static Matrix4x4 Place(Matrix4x4 place, Brindlemor.Engine.Drawing.Color color)
    {
        // The matrix came in by value, so writing into it leaves the piece's own placement alone.
        var tint = color.ToVector();
        (place.M14, place.M24, place.M34) = (tint.X, tint.Y, tint.Z);
        return place;
    }

    /// <summary>
    /// Sets what stays the same for the life of the program; Draw adds the two values that change
    /// with time. Soft surfaces get no shadows even when the sun casts them.
    /// </summary>
    private Shader Load(Surface surface, Camera camera, Light? sun)
    {
        var isShadowed = _shadows != null && surface != Surface.Soft;
        var shader = BareShader.Load(surface, (sun != null ? "#define LIT\n" : "") + (isShadowed ? "#define SHADOWED\n#define BLUR 0\n" : ""));
        SetShaderValueMatrix(shader, GetShaderLocation(shader, "toScreen"), BareShader.ToScreen(camera.View * camera.Projection));
        shader.Set("eye", camera.Host.WorldPosition);
        if (sun != null) shader.Set("sun", -Vector3.Transform(Vector3.UnitZ, sun.Host.WorldRotation));
        shader.Set("sky", new Vector3(camera.Sky.R, camera.Sky.G, camera.Sky.B) / 255);
        shader.Set("haze", new Vector3(camera.Haze.R, camera.Haze.G, camera.Haze.B) / 255);
        shader.Set("fog", FogEnd(camera));
        if (!isShadowed) return shader;
        SetShaderValueMatrix(shader, GetShaderLocation(shader, "fromSun"), _shadows!.FromSun);
        shader.Set("strength", 1f);
        return shader;
    }
}
