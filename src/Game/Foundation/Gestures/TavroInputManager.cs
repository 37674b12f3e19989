/*
 * Adds gesture recognizers as components to the scene object that the caller names, and passes the
 * switch for canvas input on to the stage's UI. A recognizer looks for nothing until its Delegate
 * is set, so callers have to do that with what they get back.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Gestures;

public interface IInputManager : IServiceManager
{
    /// <summary>Whether buttons and all else on canvases hear of the pointer.</summary>
    bool Enabled { get; set; }

    ITapGestureRecognizer CreateTapRecognizer(int numberOfTouchesRequired, SceneObject owner);
    IPanGestureRecognizer CreatePanRecognizer(int minimumNumberOfTouches, int maximumNumberOfTouches, SceneObject owner);
    IPinchGestureRecognizer CreatePinchRecognizer(SceneObject owner);
}

/// <summary>Makes the recognizers of gestures. Each lives on its owner, and works while that is active.</summary>
public sealed class TavroInputManager : TavroServiceManager, IInputManager
{
    public override string Name => "InputManager";

    public bool Enabled
    {
        get => Stage.Ui.IsEnabled;
        set => Stage.Ui.IsEnabled = value;
    }

    public ITapGestureRecognizer CreateTapRecognizer(int numberOfTouchesRequired, SceneObject owner) =>
        numberOfTouchesRequired == 1 ? owner.Add<TavroSingleTapGestureRecognizer>() : throw new NotImplementedException();

    /// <summary>
    /// Both bounds must be 1, so (1, 2) throws: the recognizer used here follows a single finger
    /// and fails when a second one joins it.
    /// </summary>
    public IPanGestureRecognizer CreatePanRecognizer(int minimumNumberOfTouches, int maximumNumberOfTouches, SceneObject owner) =>
        (minimumNumberOfTouches, maximumNumberOfTouches) == (1, 1) ? owner.Add<TavroOneFingerPanGestureRecognizer>() : throw new NotImplementedException();

    public IPinchGestureRecognizer CreatePinchRecognizer(SceneObject owner) => owner.Add<TavroPinchGestureRecognizer>();
}
