/*
 * Turns clip identifiers into loaded clips. While the holder is built, a table is filled from the
 * catalogue, with FieldOf turning each identifier into its catalogue name. GetAudioClip afterwards
 * reads that table alone, so the catalogue is not asked again.
 */
using Brindlemor.Engine.Sound;

namespace Brindlemor.Game.App.Resources;

public enum AudioClipId
{
    Battle = 0,
    LevelUp = 1,
    BackgroundGame = 2,
    BackgroundMenu = 3,
    ButtonClick = 4,
    ButtonCollect = 5,
    ButtonTrade = 6,
    Notification = 7,
    NotificationBattleWin = 8,
    NotificationBattleLose = 9,
    GroupBattleStart = 10,
    BuildingAltar = 11,
    BuildingBarrack = 12,
    BuildingBlacksmith = 13,
    BuildingEmbassy = 14,
    BuildingFarm = 15,
    BuildingGarrison = 16,
    BuildingMarket = 17,
    BuildingMine = 18,
    BuildingPalace = 19,
    BuildingSawmill = 20,
    BuildingStorage = 21,
    BuildingTower = 22,
    UpgradeFinish = 23,
    BuildStart = 24,
    BuildDestroy = 25,
    OpenWindow = 26,
    CloseWindow = 27,
    GroupCapture = 28,
    GroupMarch = 29,
    GroupMerge = 30,
    GroupSelect = 31,
    SelectTile = 32,
}

/// <summary>All sounds and both pieces of music.</summary>
public sealed class AudioResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Audio";

    /// <summary>
    /// A sound whose catalogue name differs from what Kinds.NameOf gives needs its own case in
    /// FieldOf, as LevelUp has with "playerLevelUp".
    /// </summary>
    private readonly Dictionary<AudioClipId, Clip> _clips = Kinds.From(AudioClipId.Battle).ToDictionary(clip => clip, clip => content.Sound(FieldOf(clip)));

    /// <summary>
    /// An identifier without an entry throws KeyNotFoundException; there is no silent fallback
    /// clip.
    /// </summary>
    public Clip GetAudioClip(AudioClipId id) => _clips[id];

    /// <summary>What the catalogue calls it.</summary>
    private static string FieldOf(AudioClipId id) => id switch
    {
        AudioClipId.LevelUp => "playerLevelUp",
        AudioClipId.ButtonCollect => "collect",
        AudioClipId.ButtonTrade => "trade",
        _ => Kinds.NameOf(id),
    };
}
