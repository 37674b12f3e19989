namespace Brindlemor.Game.Foundation.Gestures;

public enum GesturePhaseId
{
    Undefined = 0,
    Began = 1,
    Updated = 2,
    Ended = 3,
}

public enum GestureInputSourceId
{
    Touchpad = 0,
    Mouse = 1,
}

/// <summary>Where a finger or the pointer is, and where it was at the report before, in pixels from the lower left corner.</summary>
public readonly record struct GestureTouchPosition(float X, float Y, float LastX, float LastY);

/// <summary>Where all fingers of a gesture are; it is enumerated finger by finger.</summary>
public interface IGestureInfo : IEnumerable<GestureTouchPosition>
{
    GestureTouchPosition CenterPoint { get; }
    GesturePhaseId Phase { get; }
    GestureInputSourceId InputSource { get; }
    GestureTouchPosition GetTouch(int touchId);
}

public interface IGestureRecognizer
{
    IGestureInfo TouchInfo { get; }

    /// <summary>Hears of the gesture. Without it the recognizer does nothing.</summary>
    Action<IGestureRecognizer>? Delegate { set; }

    /// <summary>Lets this gesture begin only when the other has turned out to be none.</summary>
    void RequireGestureRecognizerToFail(IGestureRecognizer? other);

    void Reset();
}

public interface ITapGestureRecognizer : IGestureRecognizer
{
    /// <summary>
    /// The second half of a double click: whoever does so means one thing, and has got it with the first. Where it does something all
    /// the same, whoever hears of it says that it is none.
    /// </summary>
    bool IsSecond { get; set; }
}

public interface IPanGestureRecognizer : IGestureRecognizer;

public interface IPinchGestureRecognizer : IGestureRecognizer
{
    /// <summary>How much larger the distance between the fingers is than at the beginning.</summary>
    float Scale { get; }

    /// <summary>Degrees turned since the report before.</summary>
    float Angle { get; }
}
