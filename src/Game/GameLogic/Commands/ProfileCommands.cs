/*
 * Saves the player's name, avatar and emblem, and puts the old ones back when that fails. What to
 * go back to is kept in _known, which Initialize fills, so it must run before SaveUserInfo.
 */
namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class ProfileCommands : CommandFamily, IGameCommands_Profile
{
    /// <summary>How others see the player. The screens change the player's record before they save it.</summary>
    private Profile _known;

    public override void Initialize(GameInfo gameInfo)
    {
        base.Initialize(gameInfo);
        _known = Profile.Of(Model.Player);
        Model.Users.ObjectChanged += (_, args) =>
        {
            if (args.Object.IsPlayer) _known = Profile.Of(args.Object);
        };
    }

    public void SaveUserInfo(IUserInfo user)
    {
        // A copy by value: edits made while the request is under way change neither what is sent
        // nor what later counts as known.
        var wanted = Profile.Of(user);
        Order(
            begin: () => user,
            send: _ => Server.SavePlayerInfo(wanted.Name, wanted.AvatarId, wanted.EmblemId),
            end: (_, success) =>
            {
                // After a failure the record is reset only if it still shows the values that
                // failed; newer edits stay.
                if (success) _known = wanted;
                else if (Profile.Of(user) == wanted) _known.ApplyTo(user);
                return success;
            });
    }

    private readonly record struct Profile(string Name, int AvatarId, int EmblemId)
    {
        public static Profile Of(IUserInfo user) => new(user.Name, user.AvatarId, user.EmblemId);

        public void ApplyTo(IUserInfo user) => (user.Name, user.AvatarId, user.EmblemId) = (Name, AvatarId, EmblemId);
    }
}
