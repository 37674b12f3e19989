/*
 * Shows a battle report as a row of the mailbox and unfolds it into the full result. BuildRow
 * splits the row in two: an outer place that stays in the list, and a panel with what is seen. To
 * open, the panel moves to the list's parent, slides to the top of the list, grows and plays the
 * result; closing shrinks it, slides it back and returns it to the row. Initialize must come
 * first, and the hide animation relies on positions left by the show animation.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A report of a battle: one line, until it is opened. Then it covers the rows below it and shows spoils and losses.</summary>
public sealed class BattleResultNotificationBehaviour : NotificationBehaviour
{
    private IGameResources _resources = null!;
    private IBattleResultInfo _report = null!;
    private BattleResult _result = new();
    private bool _hasPlayerWon;
    private bool _isPlayerAttacker;

    /// <summary>Where the panel hangs while the report is closed.</summary>
    private Vector2 _currentPosition;

    /// <summary>Wants to be opened, or closed again.</summary>
    public event Action<IBattleResultInfo>? DetailsClicked;

    public event Action<IBattleResultInfo>? DeleteClicked;

    /// <summary>What is seen of the row. An opened report leaves the list, which would cut it off.</summary>
    public required Area Panel { get; init; }

    /// <summary>All that the opened report doesn't need.</summary>
    public required SceneObject Summary { get; init; }

    public required Picture Border { get; init; }
    public required Picture Sign { get; init; }
    public required Button DetailsButton { get; init; }
    public required Button DeleteButton { get; init; }
    public required Button CloseDetailsButton { get; init; }
    public required GameAutoBattleResultBehaviour BattleResult { get; init; }
    public required MoveUIAnimation MoveAnimation { get; init; }
    public required SizeUiAnimation SizeAnimation { get; init; }

    /// <summary>
    /// Becomes Opening or Closing before the first wait, and Opened or Closed only at the end, so a
    /// caller can tell when an animation is still running.
    /// </summary>
    public ContainerStateId ContainerState { get; private set; } = ContainerStateId.Closed;

    /// <param name="user">The enemy; none when nobody knows him any more.</param>
    /// <param name="enemyName">For those who are not known.</param>
    public void Initialize(IGameResources gameResources, IUserInfo player, IUserInfo? user, IBattleResultInfo report, string enemyName, bool isBandits)
    {
        Initialize(report, gameResources, user, isBandits, enemyName);
        (_resources, _report) = (gameResources, report);
        // A report without a result keeps the empty one from the field, so the code below needs no
        // null check.
        _result = report.Result ?? _result;
        _isPlayerAttacker = player.Id == report.AttackerUserId;
        _hasPlayerWon = GameHelpers.HasWon(_result, _isPlayerAttacker);
        SetMessageText((_hasPlayerWon ? "notifications_state.victory_message_format" : "notifications_state.failure_message_format")
            .Localized().Fill(user == null ? enemyName : MessageHelpers.GetLocalizedUserName(user)));
        Border.Color = _hasPlayerWon ? Theme.On : Theme.Damage;
        Sign.Sprite = Sprites.BuiltIn[_hasPlayerWon ? "laurel" : "broken_shield"];
        DetailsButton.Text = "buttons.details".Localized();
        // This button and the closing one raise the same event, so a listener has to look at
        // ContainerState to know which is meant. Handlers are added at each call, so a row should
        // be initialized only once.
        DetailsButton.Clicked += () => Stage.Log.Raise(DetailsClicked, report, nameof(DetailsClicked));
        CloseDetailsButton.Clicked += () => Stage.Log.Raise(DetailsClicked, report, nameof(DetailsClicked));
        DeleteButton.Clicked += () => Stage.Log.Raise(DeleteClicked, report, nameof(DeleteClicked));
    }

    public IEnumerator PlayShowResultAnimation()
    {
        ContainerState = ContainerStateId.Opening;
        _report.IsOpened = true;
        Summary.Active = false;
        var list = Host.GetInParents<ScrollView>()!.Rect;
        Panel.Rect.MoveTo(list.Host.Parent!);
        // Read after the panel has changed its parent, because the way back runs under that same
        // parent and ends here.
        _currentPosition = Panel.Rect.AnchoredPosition;
        // Both tops are in canvas coordinates, and their difference is the way to go: with the
        // list's top at 800 and the panel's at 500, the panel moves up by 300.
        yield return Move(_currentPosition, _currentPosition + TopOf(list) - TopOf(Panel.Rect));
        // The panel's pivot is at its upper edge, so the top stays in place and the panel grows
        // downwards.
        yield return Resize(NotificationParts.Height, BattleReportScene.OpenedHeight);
        // The report may have left the list meanwhile.
        if (Host.IsDestroyed) yield break;
        BattleResult.Initialize(_resources, _result, _hasPlayerWon, _isPlayerAttacker, isPlayerInBattle: true);
        yield return BattleResult.PlayResultAnimation(_hasPlayerWon, isPlayerInBattle: true);
        // Shown last, so this button can't start the closing in the middle of the result
        // animation.
        CloseDetailsButton.IsVisible = true;
        ContainerState = ContainerStateId.Opened;
    }

    public IEnumerator PlayHideResultAnimation()
    {
        ContainerState = ContainerStateId.Closing;
        BattleResult.Hide();
        CloseDetailsButton.IsVisible = false;
        yield return Resize(BattleReportScene.OpenedHeight, NotificationParts.Height);
        // The opening left its end in FinishPosition, so the list's top needn't be worked out
        // again.
        yield return Move(MoveAnimation.FinishPosition, _currentPosition);
        // Back under the row only now; during the motion the list would cut the panel off.
        Panel.Rect.MoveTo(Host);
        Summary.Active = true;
        ContainerState = ContainerStateId.Closed;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // It may hang elsewhere.
        Panel.Host.Destroy();
    }

    /// <summary>
    /// The middle of the upper edge: half the width and the full height, carried from the rect's
    /// own space to the canvas.
    /// </summary>
    private static Vector2 TopOf(UiRect rect) => Vector2.Transform(rect.Size * new Vector2(0.5f, 1), rect.ToCanvas);

    private IEnumerator Move(Vector2 from, Vector2 to)
    {
        MoveAnimation.Initialize(from, to);
        MoveAnimation.Play();
        yield return Wait.Seconds(MoveAnimation.Duration);
        MoveAnimation.Stop();
    }

    private IEnumerator Resize(float from, float to)
    {
        SizeAnimation.Initialize(new(NotificationParts.Width, from), new(NotificationParts.Width, to));
        SizeAnimation.Play();
        yield return Wait.Seconds(SizeAnimation.Duration);
        SizeAnimation.Stop();
    }
}

internal static class BattleReportScene
{
    public const float OpenedHeight = 392;

    private const float MotionTime = 0.2f;

    /// <summary>A row of the mailbox.</summary>
    public static BattleResultNotificationBehaviour BuildRow(Kit ui, SceneObject place)
    {
        var row = ui.Child(place, NotificationParts.Width, NotificationParts.Height);
        // The height reserved in the list doesn't change when the panel grows, so the rows below
        // aren't pushed down.
        var height = row.Add(new LayoutElement { PreferredHeight = NotificationParts.Height });
        var panel = ui.Card(row, NotificationParts.Width, NotificationParts.Height);
        panel.Rect.Pivot = new Vector2(0.5f, 1);
        panel.Rect.Place(0, 0, NotificationParts.Width, NotificationParts.Height);
        // The list arranges the outer row, so the parts have to refer to the layout element of
        // that row.
        var parts = NotificationParts.Build(ui, panel) with { LayoutElement = height };
        // The panel is a card with a background of its own, which has to stay when the summary is
        // hidden.
        parts.Card.Host.Get<Picture>()!.Destroy();
        var border = panel.Part(0, 0, 0, 0).Add(new Picture { Sprite = Sprites.BuiltIn["frames/outline"] });
        border.Rect.Fill();
        var close = panel.Hex(NotificationParts.Width - 62, 64, "arrow_up", 84);
        close.IsVisible = false;
        // The behaviour sits on the outer row and the animations on the panel, since only the
        // panel moves and grows.
        return row.Add(new BattleResultNotificationBehaviour
        {
            Parts = parts,
            Panel = panel,
            Summary = parts.Card,
            Border = border,
            Sign = parts.Card.Picture(NotificationParts.ActionX - 64, 62, 72),
            DetailsButton = parts.Action(),
            DeleteButton = parts.End(),
            CloseDetailsButton = close,
            BattleResult = BattleResultScene.BuildReport(ui, panel),
            MoveAnimation = panel.Add(new MoveUIAnimation { Duration = MotionTime }),
            SizeAnimation = panel.Add(new SizeUiAnimation { Duration = MotionTime }),
        });
    }
}
