namespace Brindlemor.Engine.Drawing;

/// <summary>A look that many things share, such as the colour of a relation: it tints them, and thins them by its alpha.</summary>
public sealed record Material(string Name, Color Color)
{
    public static readonly Material Plain = new("", Color.White);
}
