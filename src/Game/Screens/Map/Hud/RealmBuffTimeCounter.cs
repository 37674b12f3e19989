/*
 * Shows the time left on a realm buff and hides its root once none is left. Step refreshes only
 * while the root is active, so after the time has run out Step can't bring the counter back;
 * another Initialize can.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>How long something still protects the realm; it is there only that long.</summary>
public sealed class RealmBuffTimeCounter : Component, ISteps
{
    private RealmBuffInfo _buffInfo;
    private long _shownTime;

    public required SceneObject Root { get; init; }
    public required Label ValueText { get; init; }

    public void Initialize(RealmBuffInfo buffInfo)
    {
        _buffInfo = buffInfo;
        _shownTime = 0;
        Refresh();
    }

    public void Step(float seconds)
    {
        if (Root.Active) Refresh();
    }

    protected override void OnCreated() => Root.Active = false;

    private void Refresh()
    {
        var timeLeft = GameHelpers.GetTimeToEndOfRealmBuff(_buffInfo);
        Root.Active = timeLeft > 0;
        // Skips the formatting while the number of seconds is unchanged. A first value of 0 writes
        // no text, but then the root is hidden.
        if (timeLeft == _shownTime) return;
        _shownTime = timeLeft;
        ValueText.Write(MessageHelpers.GetFormattedTimeSpan(TimeSpan.FromSeconds(timeLeft)));
    }
}
