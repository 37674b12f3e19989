using System.Numerics;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

// When the window draws a picture, and how many in a second.
public sealed partial class Window
{
    // Frames in a second, for a window that nobody can see.
    private const int FramesUnseen = 10;

    // Seconds between its pictures. With none at all, whoever comes back would wait for what they show to be read anew.
    private const double BetweenUnseen = 10;

    // Seconds after which the player only looks at a dialog, and seconds between its pictures then.
    private const double CalmAfter = 5;
    private const double BetweenCalm = 0.09;

    // In a second, where the processor draws them: the rest of its time is for others.
    private const int PicturesWithoutCard = 30;

    // The first ones of a screen, in which it becomes whole, come as soon as they can.
    private const int PicturesHurried = 4;

    // In a second, for a screen that doesn't say how many it shows.
    private const int UsualPictures = 60;

    private int? _look;
    private Vector2 _pointer;
    private long _lastTouch;
    private long _lastPicture;
    private long _lastDrawn;
    private long _nextFrame;
    private int _pace;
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

    private bool IsWorthDrawing()
    {
        var between = _isUnseen ? BetweenUnseen : IsCalm() ? BetweenCalm : 0;
        return _hurried > 0 || _stage.Clock.GetElapsedTime(_lastDrawn).TotalSeconds >= between;
    }

    /// <summary>Only a darkened world moves, and nobody does anything. Where the processor draws, this would cost it the most of all.</summary>
    private bool IsCalm()
    {
        if (HasGraphicsCard || !_keepsPace) return false;
        var (look, pointer, cameras) = (_look, _pointer, _stage.Cameras);
        // A battle may have begun over a dialog.
        var firstDepth = cameras.Count == 0 ? 0 : cameras[FindFirstSeen(cameras)].Depth;
        (_look, _pointer) = (_canvases.LookBeforeDark(firstDepth), _stage.Input.Pointer);
        if (_pointer != pointer || _look == null) _lastTouch = _lastPicture;
        return _look == look && _stage.Clock.GetElapsedTime(_lastTouch).TotalSeconds >= CalmAfter;
    }

    private void SetPace() => _pace = _isUnseen ? FramesUnseen : _keepsPace && _hurried == 0 ? FindPace() : 0;

    /// <summary>Sleeps until the next frame. The graphics library would spin through the last part of each wait.</summary>
    private void KeepPace()
    {
        if (_pace == 0) return;
        var now = _stage.Clock.GetTimestamp();
        // What came too late is not made up for.
        _nextFrame = Math.Max(_nextFrame + _stage.Clock.TimestampFrequency / _pace, now);
        Thread.CurrentThread.Join(_stage.Clock.GetElapsedTime(now, _nextFrame));
    }

    /// <summary>
    /// Never more pictures than the screen shows. A display that holds the pace sees to it by itself, but those of remote desktops, or
    /// without a graphics card, take all that they get.
    /// </summary>
    private static int FindPace()
    {
        var shown = GetMonitorRefreshRate(GetCurrentMonitor());
        if (shown <= 0) shown = UsualPictures;
        // It is told as a whole number, and a pace a little below the display's own would lose a picture now and then.
        shown++;
        return HasGraphicsCard ? shown : Math.Min(shown, PicturesWithoutCard);
    }
}
