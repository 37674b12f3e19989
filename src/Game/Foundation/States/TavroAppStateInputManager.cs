/*
 * Switches one screen's input on and off through a single host object, on which the gesture
 * recognizers are created. The screen's activation and deactivation set the switch, which also
 * reaches the buttons in its content. Content that joins later reads the switch when it is added.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.States;

public interface ITavroAppStateInputManager
{
    bool Enabled { get; set; }
    SceneObject Root { get; }
    ITapGestureRecognizer CreateTapRecognizer(int numberOfTouchesRequired);
    IPanGestureRecognizer CreatePanRecognizer(int minimumNumberOfTouches, int maximumNumberOfTouches);
    IPinchGestureRecognizer CreatePinchRecognizer();
}

/// <summary>The input of one screen: its gestures live on this object, so they work only while the screen is active.</summary>
public sealed class TavroAppStateInputManager : TavroScenelet, ITavroAppStateInputManager
{
    private TavroAppStateBase _parentState = null!;

    public SceneObject Root => Host;

    public bool Enabled
    {
        get => Host.Active;
        set
        {
            // An unchanged value ends here, so the content is walked only on a real change.
            if (Host.Active == value) return;
            // Other kinds of screen have only their host object switched.
            if (_parentState is TavroAppState state)
            {
                foreach (var content in state.ContentManager.Content) TavroUtility.EnableUiInput(content, value);
            }
            Host.Active = value;
        }
    }

    public ITapGestureRecognizer CreateTapRecognizer(int numberOfTouchesRequired) => AppTools!.InputManager.CreateTapRecognizer(numberOfTouchesRequired, Host);

    public IPanGestureRecognizer CreatePanRecognizer(int minimumNumberOfTouches, int maximumNumberOfTouches) =>
        AppTools!.InputManager.CreatePanRecognizer(minimumNumberOfTouches, maximumNumberOfTouches, Host);

    public IPinchGestureRecognizer CreatePinchRecognizer() => AppTools!.InputManager.CreatePinchRecognizer(Host);

    internal static TavroAppStateInputManager Create(SceneObject parent, string name, TavroAppStateBase parentState)
    {
        var root = parent.AddChild(name);
        // Input starts off, so the first activation is a real change and reaches content loaded
        // before it.
        root.Active = false;
        return root.Add(new TavroAppStateInputManager { _parentState = parentState });
    }
}
