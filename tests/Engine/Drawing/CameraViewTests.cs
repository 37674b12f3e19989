/*
 * Views a small scene through CameraView and checks which parts land in which pass, their order
 * and how many placements count as changed. The constructor stands ten posts below a drawing root,
 * adds a camera and looks once. After a change to the scene a test has to call Look before it
 * reads the passes, directly or through Places.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Xunit;

namespace Brindlemor.Tests.Engine.Drawing;

public sealed class CameraViewTests : IDisposable
{
    private static readonly Mesh Post = new MeshBuilder().Add(Surface.Solid, new(0, 0, 0), new(0.1f, 0, 0), new(0, 1, 0), Color.White, tinted: true).Build();

    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly SceneObject _map;
    private readonly CameraView _view;

    public CameraViewTests()
    {
        _map = _stage.Scenes.Active.Add("map");
        _map.IsDrawingRoot = true;
        // The posts are added from far to near, so the expected order cannot simply come from the
        // order of adding.
        for (var z = 10; z > 0; z--) Stand(new Vector3(0, 0, z));
        _view = new CameraView(_stage.Scenes.Active.Add("camera").Add(new Camera { Near = 0.5f, Far = 100 }));
        Look();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Near_things_come_first_and_those_out_of_sight_not_at_all()
    {
        Stand(new Vector3(0, 0, -5));
        Stand(new Vector3(50, 0, 5));
        Look();
        // M43 is the z of a placement. The posts at z -5, behind the camera, and at x 50, far to
        // the side, must be missing.
        Assert.Equal(Enumerable.Range(1, 10).Select(z => (float)z), Places(Pass.Solid).Select(place => place.M43));
    }

    [Fact]
    public void Scrolling_the_map_moves_no_placement()
    {
        var batch = _view[Pass.Solid][0];
        // The first call takes all ten placements as new, so later calls report only what has
        // changed since.
        Assert.Equal(10, batch.TakeChanges(out _).Length);
        _map.Position = new Vector3(0.1f, 0, 0.1f);
        Look();
        Assert.Equal(10, batch.Count);
        Assert.Equal(0, batch.TakeChanges(out _).Length);

        // Moving a single post does count, which shows that the zero above is not just a view that
        // never updates.
        _map.Children[0].Position += Vector3.UnitY;
        Look();
        Assert.Equal(1, batch.TakeChanges(out _).Length);
    }

    [Fact]
    public void Layer_and_alpha_decide_when_a_part_is_drawn_and_its_tint_travels_with_it()
    {
        var parts = _map.GetAllInChildren<MeshPart>().ToList();
        parts[0].Host.Layer = Layer.Unit;
        parts[1].Host.Layer = Layer.TransparentFX;
        parts[2].Alpha = 0.5f;
        parts[2].Material = new Material("warning", new Color(255, 0, 0));
        parts[3].Visible = false;
        parts[4].Host.Active = false;
        Look();
        // Five of the ten posts stay solid: one each goes to figures, effects and fading, and the
        // invisible and inactive ones are not drawn.
        Assert.Equal([5, 1, 1, 1], new[] { Pass.Solid, Pass.Figures, Pass.Effects, Pass.Fading }.Select(pass => Places(pass).Count));
        var fading = Places(Pass.Fading)[0];
        // The fourth column of a plain placement would be (0, 0, 0, 1); here it carries the tint
        // and alpha, with red 255 as 1.
        Assert.Equal(new Vector4(1, 0, 0, 0.5f), new Vector4(fading.M14, fading.M24, fading.M34, fading.M44));
    }

    private void Look()
    {
        // The scenery has to take in the changes to the scene before the view sorts it into
        // passes.
        _stage.Scenery.Follow();
        _view.Update();
    }

    private void Stand(Vector3 place)
    {
        var post = _map.AddChild();
        post.Position = place;
        post.Add(new MeshPart(Post));
    }

    private List<Matrix4x4> Places(Pass pass)
    {
        var places = new List<Matrix4x4>();
        foreach (var batch in _view[pass]) places.AddRange(batch.Places);
        return places;
    }
}
