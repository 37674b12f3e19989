using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>The engine's own programs for the graphics card, without the engine.</summary>
internal static class BareShader
{
    /// <param name="kind">What it does beside colouring: light, shadows, depths.</param>
    public static Shader Load(Surface surface, string kind)
    {
        var head = $"#version 330\n#define {surface.ToString().ToUpperInvariant()}\n{kind}";
        return LoadShaderFromMemory(head + Text("world.vert"), head + Text("world.frag"));
    }

    /// <summary>Depths go from 0 to 1 in the engine, and from -1 to 1 on the graphics card.</summary>
    public static Matrix4x4 ToScreen(Matrix4x4 toPicture) => Matrix4x4.Transpose(toPicture * new Matrix4x4(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1));

    public static void Set<T>(this Shader shader, string name, T value)
        where T : unmanaged =>
            SetShaderValue(shader, GetShaderLocation(shader, name), value, value is Vector3 ? ShaderUniformDataType.Vec3 : ShaderUniformDataType.Float);

    private static string Text(string file)
    {
        using var reader = new StreamReader(typeof(Window).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
