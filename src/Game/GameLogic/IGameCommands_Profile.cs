namespace Brindlemor.Game.GameLogic;

public interface IGameCommands_Profile
{
    /// <summary>Sends the player's name and pictures.</summary>
    void SaveUserInfo(IUserInfo user);
}
