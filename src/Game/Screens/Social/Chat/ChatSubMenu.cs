using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>What can be done with somebody in the list. It stands beside his row and points at it.</summary>
public sealed class ChatSubMenu : Component
{
    private const float Margin = 20;

    public required UiRect Pointer { get; init; }
    public required Button KingdomButton { get; init; }
    public required Button MessageButton { get; init; }
    public required Button MuteButton { get; init; }
    public required Button ProfileButton { get; init; }
    public required Picture MuteImage { get; init; }

    /// <summary>The row that it belongs to; none while it is closed.</summary>
    public ChatElement? ChatElement { get; private set; }

    public void Close() => ChangeVisibility(null);

    /// <summary>Opens the menu for a row. For the same row a second time, it closes.</summary>
    public void ChangeVisibility(ChatElement? chatElement)
    {
        ChatElement = chatElement == ChatElement ? null : chatElement;
        Host.Active = ChatElement != null;
        if (ChatElement is not { } row) return;
        var isMuted = row.Data?.Partner is { ChatStatus.MuteState: true };
        MuteImage.Sprite = Sprites.BuiltIn[isMuted ? "chat" : "mute"];
        MuteButton.Text = (isMuted ? "buttons.unmute" : "buttons.mute").Localized();

        var rect = Host.Get<UiRect>()!;
        var (middle, half) = (row.Host.Get<UiRect>()!.CenterOnCanvas.Y, rect.Height / 2);
        var place = Math.Clamp(middle, half + Margin, MathF.Max(half + Margin, rect.Canvas!.Size.Y - half - Margin));
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = place };
        Pointer.AnchoredPosition = Pointer.AnchoredPosition with { Y = middle - place };
    }

    protected override void OnCreated()
    {
        Host.Active = false;
        KingdomButton.Text = "buttons.kingdom".Localized();
        MessageButton.Text = "buttons.message".Localized();
        ProfileButton.Text = "buttons.profile".Localized();
    }
}
