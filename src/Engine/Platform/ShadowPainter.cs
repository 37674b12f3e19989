using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>Draws how far everything is from the sun, for one camera. What lies further away than this picture says is in shadow.</summary>
/// <param name="depths">The program that writes them. All cameras share it, for battles come and go with theirs.</param>
internal sealed unsafe class ShadowPainter(Camera camera, WorldShader depths) : IDisposable
{
    private readonly SunSight _sight = new(camera);
    private CameraView? _view;
    private uint _buffer;
    private uint _picture;
    private int _size;

    /// <param name="quality">From 0 to 2.</param>
    public void Draw(Light sun, in Air air, int quality)
    {
        MakeRoom(1024 << quality);
        _sight.Follow(sun);
        _view ??= new CameraView(_sight);
        _view.Update();

        Rlgl.EnableFramebuffer(_buffer);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        Viewpoint? from = null;
        foreach (var pass in (ReadOnlySpan<Pass>)[Pass.Solid, Pass.Figures])
        {
            foreach (var batch in _view[pass])
            {
                if (batch.Count == 0) continue;
                if (batch.From != from) depths.Use(from = batch.From, air);
                (batch.OnCard ??= new BatchOnCard(batch.Surface)).Draw(batch);
            }
        }
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>Lets the shadows fall on what is drawn next.</summary>
    public void LetFall(WorldShader shader, Viewpoint on, float strength)
    {
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_picture);
        shader.LetFall(_view!.ViewpointOf(on.Root), strength);
    }

    public void Dispose()
    {
        if (_view != null) foreach (var batch in _view.Batches) batch.OnCard?.Dispose();
        if (_size > 0) Rlgl.UnloadFramebuffer(_buffer);
        _size = 0;
    }

    private void MakeRoom(int size)
    {
        if (_size == size) return;
        // Its picture goes with it.
        if (_size > 0) Rlgl.UnloadFramebuffer(_buffer);
        _size = size;
        (_buffer, _picture) = CreateBuffer(size);
    }

    /// <summary>A buffer for depths alone, and its picture.</summary>
    internal static (uint Buffer, uint Picture) CreateBuffer(int size)
    {
        var buffer = Rlgl.LoadFramebuffer();
        var picture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(buffer, picture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        // Before OpenGL 4.1 it takes nothing until it is told that no colours will come.
        Rlgl.EnableFramebuffer(buffer);
        foreach (var name in (ReadOnlySpan<string>)["glDrawBuffer", "glReadBuffer"])
        {
            var choose = (delegate* unmanaged<uint, void>)DriverCalls.Find(name);
            if (choose != null) choose(0);
        }
        Rlgl.DisableFramebuffer();
        return (buffer, picture);
    }
}
