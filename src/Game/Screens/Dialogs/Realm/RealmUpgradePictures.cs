/*
 * Finds the picture of a realm upgrade, and the scale for it, for cards and window alike.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class RealmUpgradePictures
{
    /// <summary>How large the picture of anything but walls is beside theirs, which shows a whole cell.</summary>
    private const float IconPart = 0.57f;

    /// <summary>
    /// The image for upgrade and level comes first; where there is none, a built-in icon is chosen
    /// by the upgrade alone, the same at each level.
    /// </summary>
    public static Sprite GetRealmUpgradePicture(this IGameResources resources, RealmUpgradeId upgrade, int level) =>
        resources.GetRealmUpgradePreviewImage(upgrade, level) ?? Sprites.BuiltIn[upgrade switch
        {
            RealmUpgradeId.SeeOtherArmyDetails => "spyglass",
            RealmUpgradeId.SeeArmyOnNeighborTiles => "watch",
            RealmUpgradeId.Logistics => "map_speed",
            RealmUpgradeId.Pillager => "collect",
            RealmUpgradeId.Farming => "bread",
            RealmUpgradeId.Mining => "ore",
            RealmUpgradeId.Foresting => "wood",
            RealmUpgradeId.Engineering => "build",
            _ => "realm_upgrade",
        }];

    /// <summary>
    /// On a card with a portrait of 264, walls fill it all and other pictures take about 150.
    /// </summary>
    public static float GetPictureScale(RealmUpgradeId upgrade) => upgrade == RealmUpgradeId.Walls ? 1 : IconPart;
}
