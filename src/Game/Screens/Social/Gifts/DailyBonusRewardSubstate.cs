/*
 * Shows received resources side by side in a small window. DailyBonusRewardScene.Build creates the
 * window hidden, and when the substate is pushed with its PushParams, Show fills the panel with a
 * cell for each entry. Closing the window ends the substate.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Lists what the player has received.</summary>
public sealed class DailyBonusRewardSubstate : QuiltarSubstate<DailyBonusRewardSubstateBehaviour>
{
    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Accepts exactly one argument of this type: none, null or a further one throws.
        if (args is not [PushParams rewards]) throw new ArgumentException("DailyBonusRewardSubstate.PushParams is expected as substate arguments");
        SubstateBehaviour.Show(rewards.GameResources, rewards.Rewards);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Exit();
    }

    public sealed record PushParams(IGameResources GameResources, ResourceArray Rewards);
}

public sealed class DailyBonusRewardSubstateBehaviour : QuiltarSubstateBehaviour
{
    public required Label Caption { get; init; }

    /// <summary>Takes amounts, side by side.</summary>
    public required Area RewardsPanel { get; init; }

    public void Show(IGameResources resources, ResourceArray rewards)
    {
        Caption.Text = "daily_bonus.received_caption".Localized();
        // Clears the cells of an earlier call, which would otherwise stay beside the new ones. The
        // layout sits on the panel itself and not on a child, so it remains.
        RewardsPanel.Host.DestroyChildren();
        foreach (var (type, value) in rewards)
        {
            // The position can be 0, 0 for every cell, since the panel's HorizontalLayout arranges
            // them. Three cells take 3 * 150 + 2 * 20 = 490.
            var cell = RewardsPanel.Part(0, 0, 150, 196);
            var amount = new Amount(cell.Picture(75, 70, 104), cell.Text(Theme.Number.Of(36), 75, 158, 150, TextAlign.Center)) { Area = cell };
            cell.Add(new ResourceValueBehaviour { Amount = amount }).SetResource(resources, type, value);
        }
    }
}

internal static class DailyBonusRewardScene
{
    public static DailyBonusRewardSubstateBehaviour Build(Kit ui)
    {
        var part = ui.Part("received");
        var window = part.Window(940, 400);
        // The height of 196 matches that of the cells in Show, so change both together.
        var well = window.Frame("well", Window.Side, Window.Top, window.Inside, 196);
        well.Add(new HorizontalLayout { Spacing = 20, ChildAlignment = Alignment.MiddleCenter });
        var view = new DailyBonusRewardSubstateBehaviour
        {
            RootGo = part.Screen,
            Caption = window.Header(),
            RewardsPanel = well,
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnCloseClicked;
        part.Screen.Host.Active = false;
        return view;
    }
}
