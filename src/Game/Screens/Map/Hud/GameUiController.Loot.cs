/*
 * Shows rewards as pictures with amounts, either flying to their counters or rising over the map.
 * Both ways take their parts from PartsOf, in the order rating, experience, resources, and both do
 * nothing while the frames layer is hidden. The flight creates all its frames at once with growing
 * delays, while the rise is a routine that creates one frame and then waits.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

public sealed partial class GameUiController
{
    public void CreateLootToHud(SceneObject anchor, IGameResources gameResources, RewardInfo rewards)
    {
        // Behind another screen nobody would see it.
        if (!FramesLayerRoot.ActiveInTree) return;
        var delay = 0f;
        // With three parts the delays are 0, a half and one whole FlightTime, so each part sets
        // out when the one before is halfway.
        foreach (var (image, amount, counter) in PartsOf(rewards, gameResources))
        {
            CreateLootToHudFrame(anchor, counter, image, amount, delay);
            delay += GameLootFrame.FlightTime / 2;
        }
    }

    /// <summary>Lets rewards rise over a point of the map, one after another.</summary>
    public void CreateLootOnMap(SceneObject anchor, IGameResources gameResources, RewardInfo rewards)
    {
        // The layer is looked at only here; a routine that has begun doesn't ask again.
        if (FramesLayerRoot.ActiveInTree) StartRoutine(Rise(anchor, gameResources, rewards));
    }

    /// <param name="delay">Seconds until it sets out.</param>
    public IUiLootFrame CreateLootToHudFrame(SceneObject anchor, LootCounter hudTarget, Sprite? resourceImage, int count, float delay)
    {
        var frame = GameLootFrame.Build(Ui, FramesLayerRoot);
        frame.Initialize(this, FramesLayerRoot, anchor, hudTarget, resourceImage, count, delay);
        return frame;
    }

    public IUiLootFrame CreateLootToMapFrame(SceneObject anchor, Sprite? resourceImage, int lootCount)
    {
        var frame = GameBattleLootFrame.Build(Ui, FramesLayerRoot);
        frame.Initialize(this, FramesLayerRoot, anchor, resourceImage, lootCount);
        return frame;
    }

    private IEnumerator Rise(SceneObject anchor, IGameResources gameResources, RewardInfo rewards)
    {
        // PartsOf runs lazily, so the rewards are read bit by bit between the waits and should not
        // be changed meanwhile.
        foreach (var (image, amount, _) in PartsOf(rewards, gameResources))
        {
            CreateLootToMapFrame(anchor, image, amount);
            yield return Wait.Seconds(GameBattleLootFrame.AnimationSpeed / 2);
        }
    }

    private IEnumerable<(Sprite? Image, int Amount, LootCounter Counter)> PartsOf(RewardInfo rewards, IGameResources gameResources)
    {
        if (rewards.Rating > 0) yield return (gameResources.RatingIcon, rewards.Rating, GameHud.Rating);
        if (rewards.Xp > 0) yield return (gameResources.XpIcon, rewards.Xp, GameHud.Xp);
        // Unlike rating and experience, resources are not tested for an amount above zero. The
        // counter is looked up even for Rise, which throws it away.
        foreach (var (type, amount) in rewards.Resources) yield return (gameResources.GetResourceIcon(type), amount, GameHud.Find(type));
    }
}
