/*
 * Shows one battle report as a row of the mailbox, with a message and a border that tell whether
 * the player won. BuildRow makes the row from the common parts of a notification, and Initialize
 * then fills it and connects its delete button. A click there only raises DeleteClicked with the
 * report; removing it is left to whoever listens.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>A report of a battle. So far it only says who won.</summary>
public sealed class BattleResultNotificationBehaviour : NotificationBehaviour
{
    /// <summary>Wants to be opened, or closed again.</summary>
    public event Action<IBattleResultInfo>? DetailsClicked
    {
        add { }
        remove { }
    }

    public event Action<IBattleResultInfo>? DeleteClicked;

    public required Picture Border { get; init; }
    public required Button DeleteButton { get; init; }

    /// <summary>
    /// The row has no details to open, so it stays closed, and both animations below end at their
    /// first step.
    /// </summary>
    public ContainerStateId ContainerState => ContainerStateId.Closed;

    /// <param name="user">The enemy; none when nobody knows him any more.</param>
    /// <param name="enemyName">For those who are not known.</param>
    public void Initialize(IGameResources gameResources, IUserInfo player, IUserInfo? user, IBattleResultInfo report, string enemyName, bool isBandits)
    {
        Initialize(report, gameResources, user, isBandits);
        // The status that means victory for this player: AttackerWins if he attacked, otherwise
        // DefenderWins. A report without a result matches neither and is shown as a failure.
        var winner = player.Id == report.AttackerUserId ? BattleResultStatusId.AttackerWins : BattleResultStatusId.DefenderWins;
        var hasWon = report.Result?.Status == winner;
        SetMessageText((hasWon ? "notifications_state.victory_message_format" : "notifications_state.failure_message_format")
            .Localized().Fill(user?.Name ?? enemyName));
        Border.Color = hasWon ? Theme.On : Theme.Damage;
        // Call Initialize once for a row, since each call adds another handler and a click would
        // then raise the event again.
        DeleteButton.Clicked += () => Stage.Log.Raise(DeleteClicked, report, nameof(DeleteClicked));
    }

    public IEnumerator PlayShowResultAnimation()
    {
        yield break;
    }

    public IEnumerator PlayHideResultAnimation()
    {
        yield break;
    }
}

internal static class BattleReportScene
{
    /// <summary>A row of the mailbox.</summary>
    public static BattleResultNotificationBehaviour BuildRow(Kit ui, SceneObject place)
    {
        var parts = NotificationParts.Build(ui, place);
        // An outline as large as the whole card; Initialize gives it its colour.
        var border = parts.Card.Part(0, 0, NotificationParts.Width, NotificationParts.Height).Add(new Picture { Sprite = Sprites.BuiltIn["frames/outline"] });
        return parts.Card.Add(new BattleResultNotificationBehaviour
        {
            Parts = parts,
            Border = border,
            DeleteButton = parts.End(),
        });
    }
}
