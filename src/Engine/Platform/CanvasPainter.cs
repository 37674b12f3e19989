/*
 * Collects the quads of all shown canvases of one camera in a painter and sends them to the
 * graphics card in as few uploads as the buffers allow. BeginFrame comes before the draws of a
 * frame, because it renews the allowance for texture uploads and may exchange the sheet. Draw then
 * paints, brings new glyphs to the card and goes through the batches, with Prepare setting the
 * state for each and Upload filling the buffers in turn. LookBeforeDark uses the same painter only
 * to compute a hash, so each of the two clears it first.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>Draws the canvases of a stage: one buffer of quads for all canvases of a camera, one call for each texture in turn.</summary>
internal sealed unsafe class CanvasPainter
{
    /// <summary>In one buffer; the indices are 16-bit numbers.</summary>
    private const int MostVertices = 32_768;

    /// <summary>A buffer is not written again while the last frames may still be drawn from it.</summary>
    private const int BufferCount = 6;

    private const int UnsignedByte = 0x1401;
    private const int Float = 0x1406;

    /// <summary>
    /// Places come in pixels and texels in pixels of the texture; scales turns both into the card's
    /// ranges. On a screen 1920 wide, x = 0 becomes -1, 960 becomes 0 and 1920 becomes 1.
    /// </summary>
    private const string VertexShader = """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 texel;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in vec2 reading;
        uniform vec4 scales;
        out vec2 uv;
        out vec4 tint;
        flat out vec2 levelAndGrey;
        void main()
        {
            gl_Position = vec4(place * scales.xy - 1.0, 0.0, 1.0);
            uv = texel * scales.zw;
            tint = colour;
            levelAndGrey = reading;
        }
        """;

    /// <summary>
    /// The first number of the reading picks the smaller copy of the texture, the second turns the
    /// tinted colour grey if above 0. White then becomes 0.2 + 0.4 + 0.1 + 0.02 = 0.72, and the
    /// alpha stays.
    /// </summary>
    private const string FragmentShader = """
        #version 330
        in vec2 uv;
        in vec4 tint;
        flat in vec2 levelAndGrey;
        uniform sampler2D sheet;
        out vec4 seen;
        void main()
        {
            seen = textureLod(sheet, uv, levelAndGrey.x) * tint;
            if (levelAndGrey.y > 0.0) seen.rgb = vec3(dot(seen.rgb, vec3(0.2, 0.4, 0.1)) + 0.02);
        }
        """;

    private const string PlainShader = """
        #version 330
        in vec4 tint;
        out vec4 seen;
        void main()
        {
            seen = tint;
        }
        """;

    private readonly Stage _stage;
    private readonly CanvasTextures _textures;
    private readonly Painter _painter = new();
    private readonly (uint Id, int Scales) _pictures = LoadShader(FragmentShader);
    private readonly (uint Id, int Scales) _plain = LoadShader(PlainShader);
    private readonly (uint Array, uint Buffer)[] _buffers = new (uint, uint)[BufferCount];
    private int _nextBuffer;

    public CanvasPainter(Stage stage, CanvasTextures textures)
    {
        _stage = stage;
        _textures = textures;
        var indices = IndicesOfQuads();
        for (var i = 0; i < BufferCount; i++) _buffers[i] = CreateBuffer(indices);
    }

    /// <summary>Pictures are still on their way from their files.</summary>
    public bool IsLoading => _textures.IsLoading;

    /// <summary>Changes with the look of what lies before a darkened world; none while nothing is darkened.</summary>
    /// <param name="firstDepth">Of the first camera whose picture is seen.</param>
    public int? LookBeforeDark(float firstDepth)
    {
        _painter.Clear();
        var canvases = _stage.Ui.Canvases;
        var isBefore = false;
        for (var i = 0; i < canvases.Count; i++)
        {
            // A canvas without a camera has no depth; comparing null with a number gives false, so
            // it is not skipped here.
            if (!canvases[i].IsShown || canvases[i].Camera?.Depth < firstDepth) continue;
            // Stays true once set: if the second of three canvases darkens the rest, the second
            // and third are painted and the first is not.
            isBefore |= canvases[i].DarkensRest;
            if (isBefore) canvases[i].Paint(_painter);
        }
        if (!isBefore) return null;
        var look = new HashCode();
        // The vertices don't say which picture they show, so the files are added below. HashCode
        // is seeded anew in each run, so the result can only be compared within one.
        look.AddBytes(MemoryMarshal.AsBytes(_painter.Vertices));
        var batches = _painter.Batches;
        for (var i = 0; i < batches.Count; i++) look.Add(batches[i].File);
        return look.ToHashCode();
    }

    public void BeginFrame() => _textures.BeginFrame(_painter);

    /// <param name="camera">Without one, the canvases that belong to none.</param>
    public void Draw(Camera? camera)
    {
        _painter.Clear();
        var canvases = _stage.Ui.Canvases;
        for (var i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].Camera == camera && canvases[i].IsShown) canvases[i].Paint(_painter);
        }
        if (_painter.Vertices.IsEmpty) return;
        // Must follow the painting, which may have added glyphs, and precede the drawing that
        // reads them.
        _textures.Refresh(_painter.Glyphs);

        // Raylib gathers its own shapes; they are drawn now, before the state changes, else they
        // would come later and over the canvases.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.ActiveTextureSlot(0);
        int from = 0, to = 0;
        var batches = _painter.Batches;
        for (var i = 0; i < batches.Count; i++)
        {
            var (kind, file, start, count) = batches[i];
            // Asking for the picture has also started its reading, so a later frame can show what
            // is left out here.
            if (!Prepare(kind, file)) continue;
            for (var end = start + count; start < end; start += count)
            {
                // from and to mark the vertices in the current buffer. A batch of 2000 from vertex
                // 32,000 draws 768 up to 32,768, then the next buffer is filled from there and the
                // other 1232 are drawn from its beginning.
                if (start >= to) (from, to) = (start, start + Upload(_painter.Vertices[start..]));
                count = Math.Min(end, to) - start;
                Rlgl.DrawVertexArrayElements((start - from) / 4 * 6, count / 4 * 6, null);
            }
        }
        // The last batch may have been a solid one, which switches blending off.
        Rlgl.EnableColorBlend();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    /// <summary>Switches to the shader and the texture of a batch; false while its picture is not there.</summary>
    private bool Prepare(PaintKind kind, PictureFile? file)
    {
        if (kind == PaintKind.Solid) Rlgl.DisableColorBlend();
        else Rlgl.EnableColorBlend();

        var (shader, place) = kind == PaintKind.Picture ? _pictures : _plain;
        var size = Vector2.One;
        if (kind == PaintKind.Picture)
        {
            // A picture batch without a file means the common sheet.
            if (_textures.Find(file) is not { } texture) return false;
            Rlgl.EnableTexture(texture.Id);
            size = texture.Size;
        }
        // A uniform goes to the shader in use, so this comes before the scales are set. They are
        // set for each batch, since shader and texture size may change.
        Rlgl.EnableShader(shader);
        var scales = new Vector4(2f / _stage.Screen.Width, 2f / _stage.Screen.Height, 1 / size.X, 1 / size.Y);
        Rlgl.SetUniform(place, &scales, (int)ShaderUniformDataType.Vec4, 1);
        return true;
    }

    /// <summary>Fills the next buffer with as much as it holds.</summary>
    private int Upload(ReadOnlySpan<PaintVertex> vertices)
    {
        vertices = vertices[..Math.Min(vertices.Length, MostVertices)];
        var (array, buffer) = _buffers[_nextBuffer];
        // Going round the buffers leaves the longest time before one is written again.
        _nextBuffer = (_nextBuffer + 1) % BufferCount;
        Rlgl.EnableVertexArray(array);
        fixed (PaintVertex* start = vertices) Rlgl.UpdateVertexBuffer(buffer, start, vertices.Length * sizeof(PaintVertex), 0);
        return vertices.Length;
    }

    private static (uint Id, int Scales) LoadShader(string fragments)
    {
        using var vertex = VertexShader.ToAnsiBuffer();
        using var fragment = fragments.ToAnsiBuffer();
        using var scales = "scales".ToAnsiBuffer();
        var id = Rlgl.LoadShaderCode(vertex.AsPointer(), fragment.AsPointer());
        return (id, Rlgl.GetLocationUniform(id, scales.AsPointer()));
    }

    private static ushort[] IndicesOfQuads()
    {
        // 8192 quads of two triangles each; quad 1 gets 4, 5, 6, 4, 6, 7. The highest index is
        // 32,767, which fits 16 bits.
        var indices = new ushort[MostVertices / 4 * 6];
        for (var i = 0; i < indices.Length / 6; i++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var j = 0; j < 6; j++) indices[6 * i + j] = (ushort)(4 * i + corners[j]);
        }
        return indices;
    }

    private static (uint Array, uint Buffer) CreateBuffer(ushort[] indices)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var size = sizeof(PaintVertex);
        var buffer = Rlgl.LoadVertexBuffer(null, MostVertices * size, true);
        // The offsets follow PaintVertex: two floats, two floats, four bytes, two bytes. The
        // colour is scaled to 0 to 1, while the last pair keeps its whole numbers.
        Rlgl.SetVertexAttribute(0, 2, Float, false, size, 0);
        Rlgl.SetVertexAttribute(1, 2, Float, false, size, 8);
        Rlgl.SetVertexAttribute(2, 4, UnsignedByte, true, size, 16);
        Rlgl.SetVertexAttribute(3, 2, UnsignedByte, false, size, 20);
        for (var i = 0u; i < 4; i++) Rlgl.EnableVertexAttribute(i);
        // The vertex array remembers the index buffer, so its number isn't needed for drawing.
        fixed (ushort* start = indices) _ = Rlgl.LoadVertexBufferElement(start, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return (array, buffer);
    }
}
