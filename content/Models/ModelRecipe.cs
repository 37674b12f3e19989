using Brindlemor.Content.Models.Glb;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Engine.Models;

namespace Brindlemor.Content.Models;

/// <summary>A model of the game: its name in the bundle, and how it is built.</summary>
public sealed record ModelRecipe(string Name, Func<Shape> Build)
{
    /// <summary>For modelling programs.</summary>
    public byte[] ToGlb() => GlbWriter.Write(Name, Build());

    public Model ToModel() => GlbReader.Read(Name, ToGlb());
}
