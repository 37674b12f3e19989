namespace Brindlemor.Game.Screens.Menu;

/// <summary>A player: who he is, and what he is to the one who looks.</summary>
public class UserProfileState : MissingScreen
{
    /// <param name="GameAppTools">Of the map screen; none outside a world.</param>
    /// <param name="WorldName">None hides the rating in the world.</param>
    /// <param name="ParentWindow">Closes with the profile when that leads to a chat.</param>
    public sealed record PushParams(IUserInfo UserInfo, IGameAppTools? GameAppTools, string? WorldName, IAppState? ParentWindow);
}
