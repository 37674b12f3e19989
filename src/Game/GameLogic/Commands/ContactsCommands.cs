/*
 * Fetches the contacts every 480 seconds, with more than 20 seconds between two requests, and
 * syncs them into the users of the model. Each merged answer then sets off a second request, for
 * who is in the chat.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.GameLogic.Commands;

/// <summary>Keeps the other users up to date, and who of them is in the chat.</summary>
internal sealed class ContactsCommands() : SyncedCommandFamily<DataArray<UserInfoData>>(480, 20), IGameCommands_Contacts
{
    public void UpdateChatOnlineStatus() => Ask(Server.GetChatOnlineStatus, (answer, timestamp) =>
    {
        // An answer without a list leaves the users as they are.
        if (answer.Objects is { } users) Model.Users.UpdateChatOnlineStatuses(users, timestamp);
    }, once: nameof(UpdateChatOnlineStatus), refusal: Silence);

    protected override IServerRequest<DataArray<UserInfoData>> AskForNews() => Server.GetContacts();

    protected override void Merge(DataArray<UserInfoData> answer, long timestamp)
    {
        if (answer.Objects is { } users) Model.Users.Sync(users, timestamp);
        UpdateChatOnlineStatus();
    }
}
