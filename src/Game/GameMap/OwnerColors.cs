using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap;

internal static class OwnerColors
{
    /// <summary>The colour of friend or foe, as it stands on borders and flags.</summary>
    public static Material GetOwnerMaterial(this IGameResources resources, int userId) => userId == UserIds.Bandits
        ? resources.GetNeutralCampBorderMaterial()
        : resources.GetBorderMaterial(GameInfo.Instance?.Users.GetRelation(userId) ?? UserRelationTypeId.Undefined);
}
