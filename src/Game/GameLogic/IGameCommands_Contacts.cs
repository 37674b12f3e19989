namespace Brindlemor.Game.GameLogic;

public interface IGameCommands_Contacts
{
    /// <summary>Asks who is in the chat.</summary>
    void UpdateChatOnlineStatus();
}
