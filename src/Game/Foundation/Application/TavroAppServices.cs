/*
 * Holds the services that the application root creates and opens the popup boxes for them. The
 * root fills the properties during launch and names the popup screens through InitPopups; after
 * that, each box method goes through Show, which pushes the chosen screen onto the state manager
 * and hands back its controller.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Application;

/// <summary>The standard services of the running application, set one after the other during its launch.</summary>
public sealed class TavroAppServices : Component, ITavroAppServices
{
    /// <summary>
    /// These three stay null until InitPopups, and Show throws while the one it needs is missing.
    /// </summary>
    private Type? _messageBoxType;
    private Type? _confirmationBoxType;
    private Type? _waitBoxType;

    public IConsole Console { get; internal set; } = null!;
    public IUserSettings UserSettings { get; internal set; } = null!;
    public IFileSystem FileSystem { get; internal set; } = null!;
    public IInputManager InputManager { get; internal set; } = null!;
    public ILocalizationManager LocalizationManager { get; internal set; } = null!;
    public ITavroAudioManager AudioManager { get; internal set; } = null!;
    public ITavroResourceManager ResourceManager { get; internal set; } = null!;
    public ITavroSceneManager SceneManager { get; internal set; } = null!;
    public IThreadManager ThreadManager { get; internal set; } = null!;
    /// <summary>
    /// Set last, after the application's own services have been created, so no box can be opened
    /// while those are still being set up.
    /// </summary>
    public IAppStateManager StateManager { get; internal set; } = null!;

    /// <summary>Where the class-wide events of screens are kept, so that they end with the application.</summary>
    internal StateEvents StateEvents { get; } = new();

    public IPopupController MessageBox(string? message, string? title, PopupMessageTypeId messageType) =>
        Show(_messageBoxType, PopupTypeId.MessageBox, message, title, messageType);

    public IPopupController ConfirmationBox(string? message, string? title, PopupMessageTypeId messageType) =>
        Show(_confirmationBoxType, PopupTypeId.ConfirmationBox, message, title, messageType);

    public IPopupController WaitBox(string? message) => Show(_waitBoxType, PopupTypeId.WaitBox, message, null, PopupMessageTypeId.Default);

    internal void InitPopups(Type messageBox, Type confirmationBox, Type waitBox) =>
        (_messageBoxType, _confirmationBoxType, _waitBoxType) = (messageBox, confirmationBox, waitBox);

    /// <summary>
    /// Screen and caller share one controller: it goes to the screen as its argument and is also
    /// returned, so the caller can follow or close the box.
    /// </summary>
    private TavroPopupController Show(Type? state, PopupTypeId type, string? message, string? title, PopupMessageTypeId messageType)
    {
        if (state == null) throw new InvalidOperationException("The application has not chosen its popups");
        // A missing text becomes an empty one before it is localized, as with the title of a wait
        // box.
        var controller = new TavroPopupController(type, (message ?? "").Localized(), (title ?? "").Localized(), messageType);
        StateManager.PushState(state, controller);
        return controller;
    }
}
