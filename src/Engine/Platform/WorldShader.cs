/*
 * Builds a shader program from two embedded texts, with defines put before them that choose the
 * variant, and hands it its values. The program is loaded on construction, which therefore needs a
 * graphics context. Use makes it the current one and has to come before LetFall, which relies on
 * that and on the locations that Use looks up the first time.
 */
using System.Numerics;
using System.Text;
using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>The program that colours one kind of surface.</summary>
/// <param name="kind">What it does beyond that, as the texts of the programs name it: with light and fog, with shadows, or only depths.</param>
internal sealed unsafe class WorldShader(Surface surface, string kind)
{
    /// <summary>
    /// The numbers given to Set are places in this list, so the order counts. A name that a variant
    /// doesn't use gets location -1, and values sent there are ignored.
    /// </summary>
    private static readonly string[] Names =
    [
        "toScreen", "eye", "sun", "sky", "haze", "fog", "cloud", "wind", "shadows", "fromSun", "strength", "gleam", "texture1", "texture2", "bumpMap1",
        "bumpMap2", "distortionMap",
    ];

    private readonly uint _id = Load(surface, kind);
    private int[] _locations = [];

    public void Use(Viewpoint from, in Air air, Gleam? gleam = null)
    {
        if (_locations.Length == 0) _locations = [.. Names.Select(name => Raylib.GetShaderLocation(new Shader { Id = _id }, name))];
        Rlgl.EnableShader(_id);
        Set(0, from.ToScreen);
        Set(1, from.Eye);
        Set(2, from.ToRoot(air.Sun));
        Set(3, air.Sky);
        Set(4, air.Haze);
        Set(5, air.FogEnd);
        Set(6, air.Cloud);
        Set(7, air.Wind);
        Set(8, air.Shadows);
        if (gleam != null) Set(11, gleam.Offset);
        // The last five names are for water alone.
        if (surface != Surface.Water) return;
        Set(12, air.Water.Texture1);
        Set(13, air.Water.Texture2);
        Set(14, air.Water.BumpMap1);
        Set(15, air.Water.BumpMap2);
        Set(16, air.Water.DistortionMap);
    }

    /// <summary>Lets shadows fall that the sun sees from this viewpoint.</summary>
    public void LetFall(Viewpoint fromSun, float strength)
    {
        Set(9, fromSun.ToScreen);
        Set(10, strength);
    }

    private static uint Load(Surface surface, string kind)
    {
        // The version has to come first in a shader, so the texts can't bring their own. Lit water
        // begins with the version, WATER and LIT; kind must end with a line break, or the text's
        // first line would stick to it.
        var head = $"#version 330\n#define {surface.ToString().ToUpperInvariant()}\n{kind}";
        fixed (byte* vertex = Text(head, "world.vert"), fragment = Text(head, "world.frag")) return Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
    }

    /// <summary>
    /// System.Numerics keeps a translation in the fourth row, the library in the fourth column.
    /// </summary>
    private void Set(int name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(_locations[name], Matrix4x4.Transpose(value));

    private void Set(int name, Vector3 value) => Rlgl.SetUniform(_locations[name], &value, (int)ShaderUniformDataType.Vec3, 1);

    private void Set(int name, Vector2 value) => Rlgl.SetUniform(_locations[name], &value, (int)ShaderUniformDataType.Vec2, 1);

    private void Set(int name, float value) => Rlgl.SetUniform(_locations[name], &value, (int)ShaderUniformDataType.Float, 1);

    private static byte[] Text(string head, string file)
    {
        // A text that isn't embedded under this name gives null, at which the reader throws.
        using var reader = new StreamReader(typeof(WorldShader).Assembly.GetManifestResourceStream(file)!);
        // The library reads up to a zero byte, which a C# array doesn't add by itself.
        return Encoding.UTF8.GetBytes(head + reader.ReadToEnd() + '\0');
    }
}
