using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Message, confirmation and wait boxes.</summary>
public sealed class MessageBoxState : TavroPopupState
{
    /// <summary>The clicks of all boxes.</summary>
    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<MessageBoxState>(value);
        remove => ClassClicks.Unsubscribe<MessageBoxState>(value);
    }

    public override string Name => "MessageBox";

    public void Choose(PopupCommandId command)
    {
        ClassClicks.Raise<MessageBoxState>(ButtonClickId.Default);
        Exit(command);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        ClassClicks.Raise<MessageBoxState>(ButtonClickId.WindowOpen);
    }

    protected override void OnPop()
    {
        ClassClicks.Raise<MessageBoxState>(ButtonClickId.WindowClose);
        base.OnPop();
    }
}

public sealed class MessageBoxBehaviour : TavroSceneBehaviour<MessageBoxState>
{
    public required Label Header { get; init; }
    public required Label Message { get; init; }
    public required Button Cancel { get; init; }
    public required Button Ok { get; init; }

    protected internal override void OnStart()
    {
        if (ParentState is not { Controller: { } controller } state) return;
        Header.Text = controller.TitleText;
        Message.Text = controller.Text;
        Cancel.Text = "buttons.cancel".Localized();
        Ok.Text = "buttons.ok".Localized();
        Cancel.IsVisible = controller.PopupType == PopupTypeId.ConfirmationBox;
        Ok.IsVisible = controller.PopupType != PopupTypeId.WaitBox;
        Cancel.Clicked += () => state.Choose(PopupCommandId.Cancel);
        Ok.Clicked += () => state.Choose(PopupCommandId.Ok);
    }
}

internal static class MessageBoxScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var notice = ui.Notice();
        notice.Icon.Sprite = ui.Sprites["info"];
        return ui.Scene(new MessageBoxBehaviour
        {
            Header = notice.Window.Header(),
            Message = notice.Message,
            Cancel = notice.Footer.Button(),
            Ok = notice.Footer.Button(ButtonStyle.Primary),
        });
    }
}
