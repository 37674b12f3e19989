using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

// When the window draws a picture, and how many in a second.
public sealed partial class Window
{
    // A second, for a window that nobody can see.
    private const int FramesUnseen = 10;

    // A second, where the processor draws them; the rest of it is for others.
    private const int PicturesWithoutCard = 30;

    // The first ones of a screen, in which it becomes whole, come as soon as they can.
    private const int PicturesHurried = 4;

    // A second, for a screen that doesn't say how many it shows.
    private const int UsualPictures = 60;

    private long _lastPicture;
    private float _held;
    private long _heldSince;
    private int _hurried;
    private bool _isUnseen;
    private bool _keepsPace;

    /// <summary>
    /// So many are enough while nothing much moves; 0: as many as there can be. The game's steps go
    /// on between them, so no answer waits for one.
    /// </summary>
    public int PicturesPerSecond { get; set; }

    /// <summary>
    /// Draws no picture for so many seconds; 0 ends that. For the steps to a picture that is worth seeing: the first of a screen takes long, and
    /// what the servers are asked before it is answered meanwhile.
    /// </summary>
    public void HoldPicture(float seconds)
    {
        (_held, _heldSince) = (seconds, _stage.Clock.GetTimestamp());
        _hurried = PicturesHurried;
        SetPace();
    }

    private bool IsPictureDue() =>
        (_held == 0 || _stage.Clock.GetElapsedTime(_heldSince).TotalSeconds >= _held)
        && (PicturesPerSecond == 0 || _stage.Clock.GetElapsedTime(_lastPicture).TotalSeconds >= 1.0 / PicturesPerSecond);

    private void SlowDownUnseen()
    {
        bool unseen = IsWindowMinimized() || IsWindowHidden();
        if (unseen == _isUnseen) return;
        _isUnseen = unseen;
        SetPace();
    }

    private void SetPace() => SetTargetFPS(_isUnseen ? FramesUnseen : _keepsPace && _hurried == 0 ? FindPace() : 0);

    /// <summary>
    /// Never more pictures than the screen shows. A display that holds the pace sees to it by itself, but those of remote desktops, or
    /// without a graphics card, take all that they get.
    /// </summary>
    private static int FindPace()
    {
        var shown = GetMonitorRefreshRate(GetCurrentMonitor());
        if (shown <= 0) shown = UsualPictures;
        // Windows cuts off what is behind the point, and a pace below the display's would lose a picture now and then.
        if (OperatingSystem.IsWindows()) shown++;
        return HasGraphicsCard ? shown : Math.Min(shown, PicturesWithoutCard);
    }
}
