namespace Brindlemor.Game.Foundation.Application;

public interface IAppServices
{
    IConsole Console { get; }
    IUserSettings UserSettings { get; }
    ILocalizationManager LocalizationManager { get; }
    IFileSystem FileSystem { get; }
    IInputManager InputManager { get; }
    IThreadManager ThreadManager { get; }
    IAppStateManager StateManager { get; }
}

/// <summary>Asks the player, or tells them something, in a box over the screen. Texts may be ids.</summary>
public interface IAppTools
{
    IPopupController MessageBox(string? message, string? title, PopupMessageTypeId messageType);
    IPopupController ConfirmationBox(string? message, string? title, PopupMessageTypeId messageType);

    /// <summary>A box without buttons; whoever opened it closes it.</summary>
    IPopupController WaitBox(string? message);
}

public interface ITavroAppServices : IAppServices, IAppTools
{
    ITavroSceneManager SceneManager { get; }
}
