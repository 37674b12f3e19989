using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>The private chat at the side of the map screens. It can't be opened yet.</summary>
public sealed class ChatManager : TavroScenelet, IChatService, IHideablePanel, IButtonClickEvent
{
    public event Action<ButtonClickId>? ButtonClickEvent
    {
        add { }
        remove { }
    }

    public required Button OpenCloseButton { get; init; }

    public ContainerStateId Stat => ContainerStateId.Closed;

    public void Initialize(
        GameInfo gameInfo, IGameResources gameResources, IGameCommands_Messages messageCommands, INotificationService notifications, IGameAppTools gameAppTools)
    {
    }

    public void Initialize(IGameAppTools gameAppTools)
    {
    }

    public void OpenPrivateChat(int userId)
    {
    }

    public void ClearNotifications()
    {
    }

    public void Show()
    {
    }

    public void Hide()
    {
    }

    protected override void OnCreated() => OpenCloseButton.Clicked += MissingScreen.Tell;
}
