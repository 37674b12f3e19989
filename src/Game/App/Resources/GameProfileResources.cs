/*
 * Loads the emblems, the avatars and the avatar of bandits once, while the holder is built, and
 * adds no registration of its own, as it has pictures but no models.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>The pictures by which players know each other.</summary>
public sealed class GameProfileResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Profile";

    public IReadOnlyList<Sprite> UserEmblems { get; } = content.Pictures("emblems");
    public IReadOnlyList<Sprite> UserAvatars { get; } = content.Pictures("avatars");
    public Sprite BanditsAvatar { get; } = content.Picture("banditsAvatar");
}
