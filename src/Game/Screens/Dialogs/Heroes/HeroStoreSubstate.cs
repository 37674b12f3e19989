using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>All heroes for hire in a ring, and the one in the middle closely.</summary>
public sealed class HeroStoreSubstate : AltarSubstateBase<HeroStoreSubstateBehaviour>
{
    /// <summary>Where in the ring the one in the middle begins.</summary>
    private const int MostBefore = 2;

    private HeroStoreItem[] _heroStore = [];
    private int _currentStoreIndex;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _heroStore = GameInfo.HeroStore.OrderBy(hero => hero.Status).ToArray();
        _currentStoreIndex = args.OfType<int>().LastOrDefault(Math.Min(MostBefore, _heroStore.Length / 2));
        var shift = Array.IndexOf(_heroStore, FindCentralHero()) - _currentStoreIndex + _heroStore.Length;
        _heroStore = [.. _heroStore.Select((_, i) => _heroStore[(i + shift) % _heroStore.Length])];
        HeroItem = _heroStore[_currentStoreIndex];
        SubstateBehaviour.DragEvent += OnDragEvent;
        SubstateBehaviour.FillElements(_heroStore, _currentStoreIndex, GameResources);
        UpdateHeroInfo();
    }

    protected override void OnPop()
    {
        SubstateBehaviour.DragEvent -= OnDragEvent;
        base.OnPop();
    }

    protected override void UpdateHeroInfo()
    {
        base.UpdateHeroInfo();
        SubstateBehaviour.Description.Text = MessageHelpers.GetHeroLocalizedDescription(HeroItem.Type).Description ?? "";
    }

    protected override void OnBackButtonClicked() => ParentState?.Exit();

    private void OnDragEvent(UiSwipe.Direction direction)
    {
        var count = _heroStore.Length;
        var next = _currentStoreIndex + (direction == UiSwipe.Direction.Right ? 1 : -1);
        // Of two there is one at each side of the other, so their ring has ends.
        if (count < 2 || count == 2 && next is < 0 or > 1) return;
        _currentStoreIndex = (next + count) % count;
        HeroItem = _heroStore[_currentStoreIndex];
        SubstateBehaviour.Move(direction);
        SubstateBehaviour.FillElements(_heroStore, _currentStoreIndex, GameResources);
        UpdateHeroInfo();
    }

    /// <summary>Who is on his way; else the dearest of those who serve; else the dearest of those whom the altar can call.</summary>
    private HeroStoreItem FindCentralHero()
    {
        var altar = Tile.Building;
        if (altar?.Task is HeroSpawn spawn && Array.Find(_heroStore, hero => hero.Type == spawn.HeroType) is { } coming) return coming;
        return FindDearest(_heroStore.Where(hero => hero.Status == HeroStoreItemStatusId.Alive))
            ?? FindDearest(_heroStore.Where(hero => GameInfo.Rules.GetHeroMinAltarLevel(hero.Type) <= altar?.Level))
            ?? _heroStore.MinBy(hero => GameInfo.Rules.GetHeroMinAltarLevel(hero.Type))!;
    }

    private static HeroStoreItem? FindDearest(IEnumerable<HeroStoreItem> heroes)
    {
        HeroStoreItem? dearest = null;
        foreach (var hero in heroes)
        {
            if (dearest == null || hero.Price.IsGreater(dearest.Price)) dearest = hero;
        }
        return dearest;
    }
}
