namespace Brindlemor.Game.GameUi;

/// <summary>What a click does; each kind has a sound of its own.</summary>
public enum ButtonClickId
{
    Default = 0,
    Trade = 1,
    CollectAllResources = 2,
    WindowOpen = 3,
    WindowClose = 4,
    WindowWarOpen = 5,
    WindowWarClose = 6,
}

/// <summary>A part of a screen that tells of clicks, so that they are heard.</summary>
public interface IButtonClickEvent
{
    event Action<ButtonClickId>? ButtonClickEvent;
}
