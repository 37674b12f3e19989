using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

public static class PictureLists
{
    /// <summary>The picture of this number. Numbers come from servers: for one that is unknown here the first picture stands in.</summary>
    public static Sprite? PictureOf(this IReadOnlyList<Sprite> pictures, int id) =>
        (uint)id < pictures.Count ? pictures[id] : pictures.Count > 0 ? pictures[0] : null;
}
