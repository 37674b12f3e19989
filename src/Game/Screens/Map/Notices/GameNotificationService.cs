using System.Collections;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Shows short notices over all screens. Their scene belongs to no screen, so they outlast a change of it.</summary>
public sealed class GameNotificationService : TavroServiceManager, INotificationService
{
    private GameNotificationManagersHolder? _notificationManagers;

    public override string Name => "GameNotifications";

    public bool Enabled
    {
        get;
        set
        {
            if (field && !value) Clear();
            field = value;
        }
    } = true;

    /// <param name="gameAppTools">What the notices lead to; none once the map screen is gone.</param>
    /// <param name="armies">The list of armies of that screen, which comes in from the right, too.</param>
    public void Initialize(IGameAppTools? gameAppTools, SlidingPanel? armies = null) => _notificationManagers?.Initialize(gameAppTools, armies);

    public void ShowNotification(string text, NotificationScreenPositionId position) => ShowNotification(new NotificationArgs(text), position);

    public void ShowNotification(NotificationArgs args, NotificationScreenPositionId position)
    {
        if (Enabled) _notificationManagers?.ShowNotification(args, position);
    }

    public void Clear()
    {
        _notificationManagers?.Clear();
        if (!Enabled) Enabled = true;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        StartRoutine(LoadScene());
    }

    private IEnumerator LoadScene()
    {
        var load = RequireDependency<ITavroSceneManager>().LoadScene(Name, null);
        yield return load;
        if (load.IsCompletedSuccessfully) _notificationManagers = load.Result!.GetComponentRecursive<GameNotificationManagersHolder>(includeInactive: true);
        else Stage.Log.Error($"Cannot load {Name} scene");
    }
}
