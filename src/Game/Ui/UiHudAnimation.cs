/*
 * Holds a counter for each number on the resource display and lets it run to the value last set.
 * The setters only give a counter its target; Step moves the counters on and writes the label of
 * each one that moved. A count and its limit are two counters with neighbouring ids that share a
 * label. Settle finishes the running counts at once, so it has to come after the setters.
 */
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Lets the resource counters count to their new values instead of jumping there. What a screen doesn't show it leaves out.</summary>
public sealed class UiHudAnimation : HudUiResources, ISteps
{
    /// <summary>
    /// Indexed by the enum's values, which therefore run from 0 without gaps. The counters are
    /// structs: called through the array element they change in place, while a copy in a local
    /// would lose the change.
    /// </summary>
    private readonly Counter[] _counters = new Counter[Utility.GetEnumLength(typeof(ResourcesUpdateTypeId))];

    private enum ResourcesUpdateTypeId
    {
        Quilcoins = 0,
        Booster = 1,
        Foodlimit1 = 2,
        Foodlimit2 = 3,
        BuildersLimit1 = 4,
        BuildersLimit2 = 5,
        Storage1 = 6,
        Storage2 = 7,
        RealmSize1 = 8,
        RealmSize2 = 9,
    }

    public Label? QuilcoinsText { get; init; }
    public Label? BoosterText { get; init; }
    public Label? FoodLimitText { get; init; }
    public Label? BuildersText { get; init; }
    public Label? StorageText { get; init; }
    public Label? RealmSizeText { get; init; }
    public Slider? StorageProgress { get; init; }

    /// <summary>A counter is never slower than this, in units a second.</summary>
    public float MinResourcePerSecond { get; init; } = 3;

    /// <summary>No counter takes longer than this, in seconds.</summary>
    public float MaxAnimationDuration { get; init; } = 1;

    public Curve AnimationCurve { get; init; } = Curve.EaseOut;

    public override void SetResource(ResourceArray resources)
    {
        Set(ResourcesUpdateTypeId.Quilcoins, resources[ResourceTypeId.Quilcoins]);
        Set(ResourcesUpdateTypeId.Booster, resources[ResourceTypeId.Quilnite]);
    }

    public override void SetLimit(int usedFood, int foodLimit) => Set(ResourcesUpdateTypeId.Foodlimit1, usedFood, foodLimit);

    public override void SetBuildersLimit(int count, int limit) => Set(ResourcesUpdateTypeId.BuildersLimit1, count, limit);

    public override void SetStorage(int count, int limit) => Set(ResourcesUpdateTypeId.Storage1, count, limit);

    public override void SetRealmSize(int count, int limit) => Set(ResourcesUpdateTypeId.RealmSize1, count, limit);

    /// <summary>Goes to the new values at once, for a screen that opens: it has nothing to count from.</summary>
    public void Settle()
    {
        // A step shows the curve at the time before that step. The first one therefore only brings
        // a running counter to its duration, which is capped at this maximum, and the second lands
        // it on its target.
        Step(MaxAnimationDuration);
        Step(0);
    }

    public void Step(float seconds)
    {
        for (var id = 0; id < _counters.Length; id++)
        {
            if (_counters[id].Count(AnimationCurve, seconds)) Show((ResourcesUpdateTypeId)id);
        }
    }

    // Counters that still are 0 would otherwise keep whatever the scene has written there.
    protected override void OnCreated()
    {
        for (var id = 0; id < _counters.Length; id++) Show((ResourcesUpdateTypeId)id);
    }

    private void Set(ResourcesUpdateTypeId first, int count, int limit)
    {
        Set(first, count);
        // The limit's id has to follow its count's directly: Foodlimit1 is 2, so the food limit
        // goes to 3.
        Set(first + 1, limit);
    }

    private void Set(ResourcesUpdateTypeId id, int value) => _counters[(int)id].CountTo(value, MinResourcePerSecond, MaxAnimationDuration);

    private void Show(ResourcesUpdateTypeId id)
    {
        switch (id)
        {
            case ResourcesUpdateTypeId.Quilcoins:
                QuilcoinsText?.Write(Shown(id));
                break;
            case ResourcesUpdateTypeId.Booster:
                BoosterText?.Write(Shown(id));
                break;
            case ResourcesUpdateTypeId.Foodlimit1 or ResourcesUpdateTypeId.Foodlimit2:
                ShowPair(FoodLimitText, ResourcesUpdateTypeId.Foodlimit1);
                break;
            case ResourcesUpdateTypeId.BuildersLimit1 or ResourcesUpdateTypeId.BuildersLimit2:
                ShowPair(BuildersText, ResourcesUpdateTypeId.BuildersLimit1);
                break;
            case ResourcesUpdateTypeId.RealmSize1 or ResourcesUpdateTypeId.RealmSize2:
                ShowPair(RealmSizeText, ResourcesUpdateTypeId.RealmSize1);
                break;
            case ResourcesUpdateTypeId.Storage1 or ResourcesUpdateTypeId.Storage2:
                ShowPair(StorageText, ResourcesUpdateTypeId.Storage1);
                var limit = Shown(ResourcesUpdateTypeId.Storage2);
                // Follows the moving numbers, not their targets: 30 of 120 gives 0.25, where whole
                // numbers would divide to 0. A limit below 1 gives 0 instead of a division by
                // zero.
                StorageProgress?.Value = limit < 1 ? 0 : (float)Shown(ResourcesUpdateTypeId.Storage1) / limit;
                break;
        }
    }

    private void ShowPair(Label? text, ResourcesUpdateTypeId first) => text?.Write($"{Shown(first)}/{Shown(first + 1)}");

    private int Shown(ResourcesUpdateTypeId id) => _counters[(int)id].Current;

    /// <summary>One number on its way to another; at rest while its duration is 0.</summary>
    private struct Counter
    {
        private int _last;
        private int _target;
        private float _elapsed;
        private float _duration;

        public int Current { get; private set; }

        public void CountTo(int value, float slowest, float longest)
        {
            // The same value set again leaves a running count alone instead of starting it over.
            if (value == _target) return;
            _last = Current;
            _target = value;
            _elapsed = 0;
            // With the defaults, 0 to 2 takes two thirds of a second, while 0 to 300 would take
            // 100 seconds and is cut to 1.
            _duration = MathF.Min(MathF.Abs((float)value - _last) / slowest, longest);
        }

        /// <summary>Tells whether it has moved on.</summary>
        public bool Count(Curve curve, float seconds)
        {
            if (_duration <= 0) return false;
            var part = _elapsed / _duration;
            _elapsed += seconds;
            // The clamp keeps a curve that overshoots from showing a number past the target; the
            // double keeps the subtraction from overflowing.
            Current = (int)(_last + ((double)_target - _last) * Math.Clamp(curve.Evaluate(part), 0, 1));
            if (part < 1) return true;
            // Lands exactly on the target, whatever the curve gives at its end.
            Current = _last = _target;
            _elapsed = _duration = 0;
            return true;
        }
    }
}
