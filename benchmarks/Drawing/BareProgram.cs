using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>
/// What the engine is measured against: the same meshes, shaders and passes, and nothing else. All that the camera sees is sorted and
/// sent to the graphics card once; a frame is only draw calls. The map's root has to stand at the origin.
/// </summary>
internal sealed unsafe class BareProgram
{
    private readonly record struct Batch(uint Array, int Indices, int Places);

    private readonly Dictionary<Surface, List<Batch>> _ground = new() { [Surface.Solid] = [], [Surface.Water] = [], [Surface.Soft] = [] };
    private readonly List<Batch> _figures = [];
    private readonly Dictionary<Surface, Shader> _shaders;
    private readonly Raylib_cs.Color _sky;
    private float _time;

    /// <param name="sun">None: everything has its plain colours.</param>
    public BareProgram(SceneObject root, Camera camera, Light? sun)
    {
        _sky = new(camera.Sky.R, camera.Sky.G, camera.Sky.B);
        _shaders = _ground.Keys.ToDictionary(surface => surface, surface => Load(surface, camera, sun));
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
                var pass = group.Key.Layer == Layer.Unit && surface.Surface != Surface.Soft ? _figures : _ground[surface.Surface];
                pass.Add(Load(surface, places));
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
        Draw(_ground[Surface.Solid], Surface.Solid);
        Draw(_ground[Surface.Water], Surface.Water);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Draw(_ground[Surface.Soft], Surface.Soft);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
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

    private void Draw(List<Batch> batches, Surface surface)
    {
        var shader = _shaders[surface];
        Set(shader, "wave", _time * 0.9f);
        Set(shader, "cloud", _time * 0.05f);
        Set(shader, "wind", _time * MathF.PI);
        Rlgl.EnableShader(shader.Id);
        foreach (var batch in batches)
        {
            Rlgl.EnableVertexArray(batch.Array);
            Rlgl.DrawVertexArrayElementsInstanced(0, batch.Indices, null, batch.Places);
        }
    }

    private static float FogEnd(Camera camera) => 2.65f / camera.FogDensity;

    private static bool Sees(Camera camera, Painted part)
    {
        var bounds = part.WorldBounds;
        var at = camera.WorldToViewport(bounds.Center);
        var reach = bounds.Size.Length() / 2;
        var margin = reach / (2 * MathF.Max(at.Z, 0.1f) * MathF.Tan(camera.FieldOfView * MathF.PI / 360));
        return at.Z > 0 && Vector3.Distance(bounds.Center, camera.Host.WorldPosition) < FogEnd(camera) + reach && MathF.Abs(at.X - 0.5f) < 0.5f + margin / camera.Stage.Screen.Aspect && MathF.Abs(at.Y - 0.5f) < 0.5f + margin;
    }

    /// <summary>The instance's placement, with its tint in the column that is always 0, 0, 0, 1.</summary>
    private static Matrix4x4 Place(Matrix4x4 place, Brindlemor.Engine.Drawing.Color color)
    {
        var tint = color.ToVector();
        (place.M14, place.M24, place.M34) = (tint.X, tint.Y, tint.Z);
        return place;
    }

    private static Batch Load(MeshSurface surface, Matrix4x4[] places)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshCorner* corners = surface.Corners) _ = Rlgl.LoadVertexBuffer(corners, surface.Corners.Length * sizeof(MeshCorner), false);
        Attribute(0, 3, Rlgl.FLOAT, sizeof(MeshCorner), 0, 0);
        Attribute(1, 3, Rlgl.FLOAT, sizeof(MeshCorner), 12, 0);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, sizeof(MeshCorner), 24, 0);
        fixed (ushort* indices = surface.Indices) _ = Rlgl.LoadVertexBufferElement(indices, surface.Indices.Length * sizeof(ushort), false);
        fixed (Matrix4x4* first = places) _ = Rlgl.LoadVertexBuffer(first, places.Length * sizeof(Matrix4x4), false);
        for (uint row = 0; row < 4; row++) Attribute(3 + row, 4, Rlgl.FLOAT, sizeof(Matrix4x4), (int)row * 16, 1);
        Rlgl.DisableVertexArray();
        return new(array, surface.Indices.Length, places.Length);

        static void Attribute(uint index, int count, int type, int stride, int offset, int divisor)
        {
            Rlgl.SetVertexAttribute(index, count, type, type == Rlgl.UNSIGNED_BYTE, stride, offset);
            Rlgl.SetVertexAttributeDivisor(index, divisor);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    private static Shader Load(Surface surface, Camera camera, Light? sun)
    {
        var head = $"#version 330\n#define {surface.ToString().ToUpperInvariant()}\n{(sun != null ? "#define LIT\n" : "")}";
        var shader = LoadShaderFromMemory(head + Text("world.vert"), head + Text("world.frag"));
        // Depths go from 0 to 1 here, and from -1 to 1 on the graphics card.
        var toScreen = camera.View * camera.Projection * new Matrix4x4(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);
        SetShaderValueMatrix(shader, GetShaderLocation(shader, "toScreen"), Matrix4x4.Transpose(toScreen));
        Set(shader, "eye", camera.Host.WorldPosition);
        if (sun != null) Set(shader, "sun", -Vector3.Transform(Vector3.UnitZ, sun.Host.WorldRotation));
        Set(shader, "sky", new Vector3(camera.Sky.R, camera.Sky.G, camera.Sky.B) / 255);
        Set(shader, "haze", new Vector3(camera.Haze.R, camera.Haze.G, camera.Haze.B) / 255);
        Set(shader, "fog", FogEnd(camera));
        return shader;
    }

    private static void Set<T>(Shader shader, string name, T value)
        where T : unmanaged => SetShaderValue(shader, GetShaderLocation(shader, name), value, value is Vector3 ? ShaderUniformDataType.Vec3 : ShaderUniformDataType.Float);

    private static string Text(string file)
    {
        using var reader = new StreamReader(typeof(Window).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
