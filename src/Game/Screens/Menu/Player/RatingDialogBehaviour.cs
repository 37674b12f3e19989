/*
 * Draws the rating table for RatingDialogState, which adds reward panels and rows in order of
 * place. AddRewardPanel sets the reward number that the following rows carry, so it must be called
 * before the rows it covers. The player's own row exists twice: in the list, once its page has
 * come, and as PlayerView, which LateStep shows at the top or bottom edge while the listed row is
 * out of sight. Scrolling to the bottom raises an event on which the state loads more.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Menu;

public sealed class RatingDialogBehaviour : QuiltarBehaviour<RatingDialogState>, ILateSteps
{
    public const float RowHeight = 84;

    private const float SeparatorHeight = 20;

    /// <summary>
    /// Null until the page with the player's place has been added; until then LateStep treats the
    /// row as lying below.
    /// </summary>
    private RowPlace? _playerRow;

    /// <summary>What the places below it win, counted from 1; 0 for nothing.</summary>
    private int _reward;

    /// <summary>There may be more to load.</summary>
    public event Action? RatingScrollReachedBottom;

    public required Label Caption { get; init; }
    public required Label Subcaption { get; init; }

    /// <summary>Of place, name, kills and rating.</summary>
    public required IReadOnlyList<Label> Headings { get; init; }
    public required LongList Rows { get; init; }
    public required Func<SceneObject, UserRatingInfoBehaviour> CreateRow { get; init; }
    public required Func<SceneObject, RatingRewardsBehaviour> CreateReward { get; init; }
    public required Action<SceneObject> CreateSeparator { get; init; }

    /// <summary>Stands at an edge of the table while the player's own row is out of sight.</summary>
    public required UserRatingInfoBehaviour PlayerView { get; init; }

    /// <summary>For the best places, and then for all others.</summary>
    public required IReadOnlyList<Sprite> ChestImages { get; init; }
    public required SceneObject WaitingAnimation { get; init; }
    public required Label EmptyText { get; init; }

    public void AddUserRatingInfo(int place, UserRankInfo user, Sprite? avatar, bool isPlayer)
    {
        EmptyText.IsVisible = false;
        // A copy for the lambda, which would otherwise read the field whenever it runs, when later
        // panels may have changed it.
        var reward = _reward;
        var row = Rows.Add(RowHeight, parent => CreateRow(parent).Initialize(place, user, avatar, reward, isPlayer));
        if (!isPlayer) return;
        _playerRow = row;
        AddPlayerRatingInfo(place, user, avatar);
    }

    /// <summary>
    /// The copy at the edge carries reward 0, whatever the row in the list carries.
    /// </summary>
    public void AddPlayerRatingInfo(int place, UserRankInfo user, Sprite? avatar) => PlayerView.Initialize(place, user, avatar, 0, isPlayer: true);

    /// <param name="rewards">None parts off the places that win nothing.</param>
    public void AddRewardPanel(RewardInfo? rewards, IGameResources resources)
    {
        if (rewards == null)
        {
            _reward = 0;
            Rows.Add(SeparatorHeight, CreateSeparator);
            return;
        }
        // The index is the number of panels so far, held at the last image: with three images,
        // five panels take 0, 1, 2, 2, 2. The increment gives the rows that follow their reward
        // number, so those under the first panel carry 1.
        var chest = ChestImages[Math.Min(_reward++, ChestImages.Count - 1)];
        Rows.Add(RowHeight, parent =>
        {
            var panel = CreateReward(parent);
            panel.SetChestIcon(chest);
            panel.AddRewards(rewards, resources);
        });
    }

    public void SetWaitingAnimationActive(bool isActive)
    {
        WaitingAnimation.Active = isActive;
        Rows.List.View.IsVertical = !isActive;
    }

    public void LateStep(float seconds)
    {
        if (Rows.Places.Count == 0) return;
        var view = Rows.List.View;
        // VerticalPosition is 1 at the top and 0 at the end. With a view 720 high over content of
        // 2720, position 0.25 gives 0.75 * 2000 = 1500; content shorter than the view gives 0.
        float height = view.Rect.Height, from = (1 - view.VerticalPosition) * MathF.Max(0, view.Content!.Height - height);
        // One unit of slack is allowed at both edges. With from at 1500 and a height of 720, a row
        // at 1400 is above, and the copy goes to 0; a row at 2200 ends at 2284, past 2221, and the
        // copy goes to 720 - 84 = 636.
        var isAbove = _playerRow != null && _playerRow.Top < from - 1;
        var isBelow = _playerRow == null || _playerRow.Top + RowHeight > from + height + 1;
        PlayerView.Host.Active = isAbove || isBelow;
        PlayerView.ShowAtEdge(isAbove ? 0 : height - RowHeight);
    }

    protected internal override void OnStart()
    {
        string[] headings = ["place", "nickname", "kills", "rating"];
        // Headings must hold at least four labels, in the order of these ids.
        for (var i = 0; i < headings.Length; i++) Headings[i].Text = $"rating_dialog.{headings[i]}".Localized();
        EmptyText.Text = "rating_dialog.no_content_text".Localized();
        Rows.List.View.VerticalBar!.Changed += place =>
        {
            if (place == 0) Stage.Log.Raise(RatingScrollReachedBottom, nameof(RatingScrollReachedBottom));
        };
    }
}
