/*
 * Shows the ranking of one world or of all worlds, loaded in pages of 32. OnPush picks the player
 * and the world by view mode; from then on a null _world means the global table. OnLevelLoaded
 * fills the captions and the player's own row, then asks for the first page as if the bottom had
 * been reached. Each later arrival at the bottom may start LoadPage, one at a time, until a page
 * comes back short. The index fields carry the position among places and rewards over from page to
 * page.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Menu;

public enum RatingDialogViewModeId
{
    /// <summary>The players of the world being played.</summary>
    RealmRating = 0,

    /// <summary>The players of all worlds.</summary>
    GlobalRating = 1,
}

/// <summary>Who is the best. The places come page by page, as the player scrolls; in a world, what they are worth stands above them.</summary>
public sealed class RatingDialogState : QuiltarState, ISteps
{
    private const int RatingRequestStep = 32;

    private IServerApi _serverApi = null!;
    private RatingDialogBehaviour? _view;
    private PushParams _pushParams = null!;
    private IUserInfo _player = null!;
    private WorldInfo? _world;
    private WorldReward[] _worldRewards = [];
    private Routine? _request;
    /// <summary>
    /// The number of places added so far, and with that the zero-based start of the next request.
    /// </summary>
    private int _lastRequestedIndex;
    private int _rewardIndex;
    /// <summary>
    /// Starts at -1, which equals no index, so that the first place gets its panel or separator.
    /// </summary>
    private int _lastAddedRewardIndex = -1;
    private bool _isAllLoaded;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void Step(float seconds)
    {
        // Only a world has an end to count down to, and _view is null before the level has loaded
        // and after the pop.
        if (_world != null && _view != null)
            _view.Subcaption.Text = "rating_dialog.realm_rating_subcaption".Localized().Fill(MessageHelpers.GetLocalizedTimeToEndOfWorld(_world).ToString());
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.Need<PushParams>("RatingDialogState.PushParams is expected as a state argument");
        if (_pushParams.ViewMode == RatingDialogViewModeId.GlobalRating)
        {
            _player = GameInfo.GlobalPlayer!;
            return;
        }
        _player = GameInfo.Instance!.Player;
        _world = GameInfo.Instance.World;
        // Without rewards the array is empty, and LoadPage then adds neither panels nor
        // separators.
        _worldRewards = _world.Rewards ?? [];
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = _view = ContentManager.GetComponent<RatingDialogBehaviour>()!;
        Heard.Add(() => view.RatingScrollReachedBottom += OnRatingScrollReachedBottom, () => view.RatingScrollReachedBottom -= OnRatingScrollReachedBottom);
        view.Caption.Text = _world?.Name ?? "rating_dialog.caption".Localized();
        if (_world == null) view.Subcaption.Text = "rating_dialog.global_table_subcaption".Localized();
        var (rating, rank) = _world == null ? (_player.GlobalRating, _player.GlobalRank) : (_player.Realm.Rating, _player.Realm.Rank);
        // Built from the player's own data, so his place shows even while its page hasn't been
        // loaded.
        view.AddPlayerRatingInfo(rank, new UserRankInfo
        {
            UserId = _player.Id,
            Name = _player.Name,
            Level = _player.Level.Level,
            Rating = rating,
            PvpRating = _player.PvpRating,
        }, GameResources.UserAvatars.PictureOf(_player.AvatarId));
        OnRatingScrollReachedBottom();
    }

    protected override void OnPop()
    {
        base.OnPop();
        _view = null;
    }

    private void OnRatingScrollReachedBottom()
    {
        // The pattern holds both when there was no request yet and when the last is done. Two
        // pages at once would ask for the same index twice, since it moves on only after the rows
        // are added.
        if (_request is not { IsDone: false } && !_isAllLoaded) _request = StartRoutine(LoadPage());
    }

    private IServerRequest<ServerApiData.DataArray<UserRankInfo>> GenerateRequest() => _world == null
        ? _serverApi.GetGlobalRatingInfo(_lastRequestedIndex, RatingRequestStep)
        : _serverApi.GetRealmRatingInfo(_lastRequestedIndex, RatingRequestStep);

    private IEnumerator LoadPage()
    {
        _view!.SetWaitingAnimationActive(true);
        var request = GenerateRequest();
        yield return request;
        // The dialog may have been popped while the request ran; OnPop clears _view.
        if (_view == null) yield break;
        _view.SetWaitingAnimationActive(false);
        var rows = request.IsCompletedSuccessfully ? request.Result.Objects ?? [] : [];
        for (var i = 0; i < rows.Length; i++)
        {
            // Places count from 1: with 32 rows already there, the first of the next page is 32 +
            // 0 + 1 = 33.
            var place = _lastRequestedIndex + i + 1;
            if (_worldRewards.Length > 0) AddRewardBefore(place);
            _view.AddUserRatingInfo(place, rows[i], GameResources.UserAvatars.PictureOf(rows[i].AvatarId), rows[i].UserId == _player.Id);
        }
        _lastRequestedIndex += rows.Length;
        // One that failed was the last, too.
        _isAllLoaded = rows.Length < RatingRequestStep;
    }

    /// <summary>Each reward stands above its first place, and an empty line above those without any.</summary>
    private void AddRewardBefore(int place)
    {
        while (_rewardIndex < _worldRewards.Length && _worldRewards[_rewardIndex].MaxPlace < place) _rewardIndex++;
        // Needs rewards in rising order of MaxPlace, since the index only moves forward. With
        // MaxPlace 1, 3 and 10, places 1, 2 and 4 move to rewards 0, 1 and 2 and add a panel each,
        // while place 3 stays at 1 and returns here. Place 11 moves to 3, past the end, and adds
        // the separator; place 12 returns.
        if (_rewardIndex == _lastAddedRewardIndex) return;
        _lastAddedRewardIndex = _rewardIndex;
        // Null stands for "past the last reward" and gives a separator, so a reward without
        // contents is passed as an empty RewardInfo and still gets its panel.
        _view!.AddRewardPanel(_rewardIndex < _worldRewards.Length ? _worldRewards[_rewardIndex].Rewards ?? new RewardInfo() : null, GameResources);
    }

    public sealed class PushParams
    {
        public RatingDialogViewModeId ViewMode { get; set; }
    }
}
