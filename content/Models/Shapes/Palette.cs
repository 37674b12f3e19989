namespace Brindlemor.Content.Models.Shapes;

/// <summary>The materials that the whole game shares, each with its light, its base and its shade.</summary>
public static class Palette
{
    public static readonly Tone
        Ink = "#24151B", Plum = "#3D2A33", Brick = "#8B3A37", Cream = "#FFF3DA",
        GoldLight = "#FFE28A", Gold = "#F6B53A", GoldShade = "#C97A2C",
        WoodLight = "#DDA268", Wood = "#AD6C3D", WoodShade = "#75432A",
        StoneLight = "#E4DDD2", Stone = "#B1A8A3", StoneShade = "#7D757F",
        SteelLight = "#F2F6F5", Steel = "#B6C5CE", SteelShade = "#728394",
        LeafLight = "#C0DF68", Leaf = "#79B447", LeafShade = "#437C40",
        CrystalLight = "#C4FDEC", Crystal = "#43D3C0", CrystalShade = "#16878F",
        RedLight = "#FF9D78", Red = "#E0523E", RedShade = "#9C2E36",
        PaperLight = "#FFF3DA", Paper = "#F0D7AC", PaperShade = "#CDA577",
        VioletLight = "#D5B6FF", Violet = "#9B70DF", VioletShade = "#5C3FA2",
        BlueLight = "#8FD0DC", Blue = "#3F8FA8", BlueShade = "#2A6480",
        Ember = "#FF8A2E";

    /// <summary>White that takes the tint of the instance: an owner's colour, a mark's material.</summary>
    public static readonly Tone Team = new(255, 255, 255, 255, true);
}
