using System.Numerics;
using System.Text;
using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>The program that colours one kind of surface, with light and fog or without.</summary>
internal sealed unsafe class WorldShader
{
    private static readonly string[] Names = ["toScreen", "eye", "sun", "sky", "haze", "fog", "wave", "cloud", "wind", "shadows"];

    private readonly uint _id;
    private readonly int[] _locations;

    public WorldShader(Surface surface, bool isLit)
    {
        var head = $"#version 330\n#define {surface.ToString().ToUpperInvariant()}\n{(isLit ? "#define LIT\n" : "")}";
        fixed (byte* vertex = Text(head, "world.vert"), fragment = Text(head, "world.frag")) _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        _locations = [.. Names.Select(name => Raylib.GetShaderLocation(new Shader { Id = _id }, name))];
    }

    public void Use(Viewpoint from, in Air air)
    {
        Rlgl.EnableShader(_id);
        Rlgl.SetUniformMatrix(_locations[0], Matrix4x4.Transpose(from.ToScreen));
        Set(1, from.Eye);
        Set(2, from.ToRoot(air.Sun ?? Vector3.UnitY));
        Set(3, air.Sky);
        Set(4, air.Haze);
        Set(5, air.FogEnd);
        Set(6, air.Wave);
        Set(7, air.Cloud);
        Set(8, air.Wind);
        Set(9, air.Shadows);
    }

    private void Set(int name, Vector3 value) => Rlgl.SetUniform(_locations[name], &value, (int)ShaderUniformDataType.Vec3, 1);

    private void Set(int name, float value) => Rlgl.SetUniform(_locations[name], &value, (int)ShaderUniformDataType.Float, 1);

    private static byte[] Text(string head, string file)
    {
        using var reader = new StreamReader(typeof(WorldShader).Assembly.GetManifestResourceStream(file)!);
        return Encoding.UTF8.GetBytes(head + reader.ReadToEnd() + '\0');
    }
}
