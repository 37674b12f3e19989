using System.Numerics;
using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Content.Pictures;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Content.Portraits;

/// <content>How large a thing is in its picture, and what is below it.</content>
public sealed partial class ResourceRender
{
    private const int Size = 512, HeadSize = 192, HeadOutline = 6;

    /// <summary>Degrees by which everything is turned to the viewer, and that he looks down on it.</summary>
    private const float Toward = 204, Down = 36, DownOnPeople = 16;

    /// <summary>The free edge, as a share of the picture.</summary>
    private const float Margin = 12f / Size;

    private static readonly Color Ink = Color.Parse("#24151B");
    private static readonly Tone Meadow = "#A6C566";

    /// <summary>A thing on its own piece of land, which keeps its place in the lower part; what is tall makes everything smaller.</summary>
    /// <param name="radius">Of the land; none: as large as the thing needs.</param>
    /// <param name="height">What the picture has room for at least.</param>
    private static byte[] OnLand(SceneObject thing, float? radius = null, float height = 0, Tone? ground = null)
    {
        var scene = new SceneObject();
        var land = new ModelRecipe("land", () => Land(radius ?? RoomFor(thing), ground ?? Meadow)).ToModel().Build();
        (land.Parent, thing.Parent) = (scene, scene);
        scene.Rotation = Turn.Yaw(Toward);

        var photo = new Photo(scene, Down);
        var (low, high) = (photo.Bounds.Min.Y, MathF.Max(photo.Bounds.Max.Y, height));
        var side = MathF.Max(photo.Bounds.Size.X, high - low) / (1 - 2 * Margin);
        // Wide things stand in the middle, tall ones on the lower margin.
        var middle = MathF.Min((low + high) / 2 + 0.05f * side, low + side * (0.5f - Margin));
        return Write(photo.Take(new(photo.Bounds.Center.X, middle), side, Size));
    }

    /// <summary>How large the land below a thing has to be. Small things get room round them.</summary>
    private static float RoomFor(SceneObject thing)
    {
        var radius = MaxR(thing) / 0.866f;
        return radius < 0.6f ? MathF.Max(radius * 1.4f, 0.56f) : radius + 0.02f;
    }

    /// <summary>How far a thing reaches over the ground, towards the six sides of a cell.</summary>
    private static float MaxR(SceneObject thing)
    {
        const float low = 0.12f;
        var reach = 0f;
        foreach (var part in thing.GetAllInChildren<MeshPart>(true))
        {
            foreach (var surface in part.Mesh.Surfaces)
            {
                if (surface.Surface == Engine.Drawing.Surface.Soft) continue;
                foreach (var corner in surface.Corners)
                {
                    var point = part.Host.TransformPoint(corner.Position);
                    for (int side = 0; side < 3 && point.Y < low; side++) reach = MathF.Max(reach, MathF.Abs(Vector3.Dot(point, Shape.Round(side / 6f, 1))));
                }
            }
        }
        return reach;
    }

    /// <summary>Grass on top, earth at the sides.</summary>
    private static Shape Land(float radius, Tone ground)
    {
        const float top = -0.002f;
        var shape = new Shape().Add(Ground.Floor(Lands.FarmingLand with { Ground = ground, Order = 6 }, 0), 0, top, 0, 0, radius);
        Vector3 sod = new(0, -0.035f, 0), foot = new(0, -0.04f - 0.13f * radius, 0);
        for (int k = 0; k < 6; k++)
        {
            Vector3 a = Ground.Corner(k, radius, top), b = Ground.Corner(k + 1, radius, top), inA = a * 0.985f, inB = b * 0.985f;
            shape.Quad(ground.Shade(0.8f), a + sod, b + sod, b, a).Quad("#B07B4C", inA + foot, inB + foot, inB + sod, inA + sod);
        }
        return shape;
    }

    /// <summary>For small pictures, which need a dark outline.</summary>
    private static byte[] Head(SceneObject person) => Write(Bust(person, 0.16f, 0.66f, 0.84f, HeadSize - 2 * HeadOutline).WithOutline(HeadOutline, Ink));

    /// <summary>The upper end of a person: the head, and so much below it. The picture shows from the least to the most, in heights of a soldier.</summary>
    private static Pixels Bust(SceneObject person, float below, float least, float most, int size)
    {
        person.Rotation = Turn.Yaw(Toward);
        var head = new Photo(person.Find("head")!, DownOnPeople).Bounds;
        var side = Math.Clamp((head.Size.Y + below) / (1 - Margin), least, most);
        return new Photo(person, DownOnPeople).Take(new(head.Center.X, head.Max.Y + side * (Margin - 0.5f)), side, size);
    }

    private static byte[] Write(Pixels picture)
    {
        picture.Bleed();
        return IndexedPng.Write(picture.Width, picture.Height, picture.Colours);
    }
}
