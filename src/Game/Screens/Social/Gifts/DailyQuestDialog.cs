/*
 * Runs the daily quest dialog: it keeps the view in step with the quest collection and passes the
 * player's claims to the game commands. OnPush stores the parameters, OnLevelLoaded finds the view
 * and listens to the collection, and a sync or change redraws it. Both kinds of take button end in
 * TakeReward; they differ only in the reward, the command and the test of success.
 */
using System.Collections;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>What can be done today, and what it brings.</summary>
public class DailyQuestDialog : QuiltarState
{
    private IGameCommands? _gameCommands;
    private INotificationService? _notifications;
    private GameInfo? _gameInfo;
    private DailyQuestDialogBehaviour? _behaviour;
    private PushParams? _pushParams;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private Errand Errand => field ??= new Errand(Heard);
    private DailyQuestInstanceCollection Quests => _pushParams!.DailyQuests;

    public void OnTakeRewardForQuestClicked(IDailyQuestInstance quest, UiRect from) => StartRoutine(TakeReward(
        quest.Rewards, from, () => _gameCommands!.DailyQuests!.CollectDailyQuestReward(quest), () => quest.IsCompleted));

    /// <summary>
    /// Success is read from the collection: its global reward is empty once taken, whereas a single
    /// quest is marked as completed.
    /// </summary>
    public void OnTakeRewardForAllQuestsClicked(UiRect from) => StartRoutine(TakeReward(
        Quests.Rewards, from, _gameCommands!.DailyQuests!.CollectDailyQuestGlobalReward, () => Quests.Rewards.IsEmpty));

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _notifications = RequireDependency<INotificationService>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.Need<PushParams>("DailyQuestDialog.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _behaviour = ContentManager.GetComponent<DailyQuestDialogBehaviour>()!;
        Heard.Synced(Quests, UpdateView);
        Heard.Changed(Quests, _ => UpdateView());
        // Draws the first state without waiting for an event from the collection.
        UpdateView();
    }

    private void UpdateView() => _behaviour!.UpdateView(Quests, GameResources);

    /// <param name="isTaken">The server may have refused: then nothing flies.</param>
    private IEnumerator TakeReward(ResourceArray reward, UiRect from, Func<IAsyncWaitHandle> take, Func<bool> isTaken)
    {
        // One request at a time: a click while another is under way is dropped.
        if (Errand.IsUnderWay) yield break;
        if (!_gameInfo!.RealmStats.CanCollectResources(reward))
        {
            _notifications!.Tell("market_state.storage_warning");
            yield break;
        }
        // Worked out before the request, since afterwards the global reward is empty and the
        // stocks may have changed. Only this part is shown flying.
        var fitting = _gameInfo.RealmStats.GetFitting(reward);
        yield return Errand.Run(take);
        UpdateView();
        if (isTaken()) RewardFlight.PlayLootAnimation(_behaviour!.CreateFlight, from, fitting, _pushParams!.HudCounters, GameResources);
    }

    /// <param name="HudCounters">Where rewards fly to.</param>
    public sealed record PushParams(DailyQuestInstanceCollection DailyQuests, IHudCounters HudCounters);
}
