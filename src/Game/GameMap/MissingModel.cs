using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>A grey stone where a model should stand that the game does not have.</summary>
internal sealed class MissingModel : TavroResourceBehaviour
{
    private static readonly Mesh Stone = MakeStone();

    public override bool IsReusable => false;

    /// <summary>The model of this number, or a stone and a line in the log: what else stands on the cell is still to be seen.</summary>
    public static ITavroResource Guard(IGameResources resources, int typeId, Log log)
    {
        try
        {
            return resources.GetResource(typeId);
        }
        catch (Exception exception) when (exception is InvalidOperationException or InvalidDataException)
        {
            log.Fault(nameof(MissingModel), exception);
            var stone = new SceneObject();
            stone.Add(new MeshPart(Stone));
            var missing = stone.Add(new MissingModel());
            missing.Register(0, typeId);
            return missing;
        }
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Host.Destroy();
    }

    private static Mesh MakeStone()
    {
        var gray = new Color(128, 128, 128);
        var builder = new MeshBuilder();
        ReadOnlySpan<Vector3> feet = [new(-0.2f, 0, -0.2f), new(0.2f, 0, -0.2f), new(0.2f, 0, 0.2f), new(-0.2f, 0, 0.2f)];
        for (var i = 0; i < 4; i++) builder.Add(Surface.Solid, feet[i], feet[(i + 1) % 4], new(0, 0.4f, 0), gray);
        return builder.Build();
    }
}
