/*
 * Draws a camera's batches pass by pass: shadows first, then the world, then figures and effects
 * over it. Draw puts the camera's air, quality and shadows into fields from which Paint and
 * ShaderOf read them, so these depend on Draw having run first for the same camera. Views, shadow
 * painters and shaders are made when first needed and kept for later frames. Tidy frees the views
 * and shadow painters of inactive cameras, but leaves the shaders, which belong to no camera.
 */
using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>Draws what the cameras see of the world.</summary>
internal sealed class WorldPainter
{
    private readonly Dictionary<Camera, CameraView> _views = [];
    private readonly Dictionary<Camera, ShadowPainter> _shadowPainters = [];
    private readonly Dictionary<(Surface Surface, bool IsLit, bool Gleams, int Blur), WorldShader> _shaders = [];
    private WorldShader? _depths;
    private Air _air;

    /// <summary>None where the sun throws no shadows.</summary>
    private ShadowPainter? _shadows;
    private int _quality;

    /// <summary>Draws one camera's picture over what is there.</summary>
    public void Draw(Camera camera, bool isFirst)
    {
        _air = Air.Of(camera);
        _quality = camera.Stage.Device.Quality;
        // Paint and ShaderOf go by this field: left as it was, it would lend this camera the
        // shadows of the one drawn before.
        _shadows = null;
        if (!_views.TryGetValue(camera, out var view)) view = _views[camera] = new CameraView(camera);
        view.Update();
        // What the library has gathered so far must go out before the states below change.
        Rlgl.DrawRenderBatchActive();
        if (!view.IsEmpty && _air is { Light: { } sun, CastShadows: > 0 })
        {
            _depths ??= new WorldShader(Surface.Solid, "#define DEPTH\n");
            if (!_shadowPainters.TryGetValue(camera, out _shadows)) _shadows = _shadowPainters[camera] = new ShadowPainter(camera, _depths);
            _shadows.Draw(sun, _air, _quality);
        }
        // Below the first camera there is nothing worth keeping.
        var clear = isFirst ? Drawing.Clear.Sky : camera.Clear;
        // Where nothing is in view, clearing only the depths would serve nobody, but the sky has
        // to appear all the same.
        if (clear == Drawing.Clear.Sky || !view.IsEmpty) Clear(clear, camera.Sky);
        if (view.IsEmpty) return;

        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();

        Paint(view, Pass.Solid, Surface.Solid);
        Paint(view, Pass.Water, Surface.Water);
        PaintSoft(view, Pass.Soft);
        PaintFading(view, Pass.Fading);
        // With the world's depths gone, figures and effects come out over it even where they stand
        // behind something.
        if (view.SeesFiguresOrEffects) Clear(Drawing.Clear.Depth, default);
        Paint(view, Pass.Figures, Surface.Solid);
        PaintFading(view, Pass.FadingFigures);
        Paint(view, Pass.Effects, Surface.Solid);
        PaintSoft(view, Pass.SoftEffects);
        PaintFading(view, Pass.FadingEffects);

        // Back to the states in which the library does its own flat drawing.
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    /// <summary>Frees what was kept for cameras that look no more.</summary>
    public void Tidy()
    {
        // Entries may be removed within the loop: Dictionary.Remove doesn't invalidate a running
        // enumeration.
        foreach (var (camera, view) in _views)
        {
            if (camera.IsActive) continue;
            foreach (var batch in view.Batches) batch.OnCard?.Dispose();
            _views.Remove(camera);
            if (_shadowPainters.Remove(camera, out var shadows)) shadows.Dispose();
        }
    }

    private void Paint(CameraView view, Pass pass, Surface surface)
    {
        Viewpoint? from = null;
        Gleam? gleam = null;
        foreach (var batch in view[pass])
        {
            if (batch.Count == 0) continue;
            // Neighbouring batches with the same viewpoint and gleam share one setup of the
            // shader. The null at the start makes the first batch that isn't empty set it up.
            if (batch.From != from || batch.Gleam != gleam)
            {
                (from, gleam) = (batch.From, batch.Gleam);
                var shader = ShaderOf(surface, gleam != null);
                shader.Use(from, _air, gleam);
                if (surface != Surface.Soft) _shadows?.LetFall(shader, from, _air.CastShadows);
            }
            (batch.OnCard ??= new BatchOnCard(batch.Surface)).Draw(batch);
        }
    }

    private void PaintSoft(CameraView view, Pass pass)
    {
        Rlgl.EnableColorBlend();
        // Soft things are still hidden by what is nearer, but leave no depths, so that they don't
        // cut holes into each other.
        Rlgl.DisableDepthMask();
        Paint(view, pass, Surface.Soft);
        // Has to be on again before the next Clear, which would otherwise leave the depths as they
        // are.
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    /// <summary>Depths first, so that one sees through the whole thing and not into it.</summary>
    private void PaintFading(CameraView view, Pass pass)
    {
        Rlgl.ColorMask(false, false, false, false);
        Paint(view, pass, Surface.Solid);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.EnableColorBlend();
        // The same shader gives the same depths as before, and the library's depth test lets equal
        // ones through: only the nearest surface is blended.
        Paint(view, pass, Surface.Solid);
        Rlgl.DisableColorBlend();
    }

    private WorldShader ShaderOf(Surface surface, bool gleams)
    {
        // Blur is -1 without shadows. With light, shadows and quality 2, a solid surface gets LIT,
        // SHADOWED and BLUR 2, while a soft one gets only LIT.
        var key = (surface, _air.Light != null, gleams, Blur: _shadows == null || surface == Surface.Soft ? -1 : _quality);
        if (_shaders.TryGetValue(key, out var shader)) return shader;
        var kind = (_air.Light != null ? "#define LIT\n" : "") + (gleams ? "#define GLEAMS\n" : "")
            + (key.Blur >= 0 ? $"#define SHADOWED\n#define BLUR {key.Blur}\n" : "");
        return _shaders[key] = new WorldShader(surface, kind);
    }

    private static void Clear(Clear what, Drawing.Color sky)
    {
        if (what == Drawing.Clear.Nothing) return;
        var isDepthOnly = what == Drawing.Clear.Depth;
        // The library clears colours and depths together, so the mask has to protect the picture
        // meanwhile.
        if (isDepthOnly) Rlgl.ColorMask(false, false, false, false);
        else Rlgl.ClearColor(sky.R, sky.G, sky.B, 255);
        Rlgl.ClearScreenBuffers();
        if (isDepthOnly) Rlgl.ColorMask(true, true, true, true);
    }
}
