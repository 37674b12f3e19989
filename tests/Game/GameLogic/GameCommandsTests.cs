/*
 * Plays the server by hand to check how GameCommands logs in and loads a world. A test starts an
 * operation, reads Server.Asked to see which questions went out, answers or refuses them, and
 * calls Frame to let waiting work go on. Reading Asked also clears it, so each check covers only
 * the calls since the one before.
 */
using System.Collections;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

public sealed class GameCommandsTests : LogicFixture
{
    [Fact]
    public void A_login_keeps_who_the_player_is()
    {
        var login = Commands.Login(ServerId.Production);
        Assert.Equal("Login(Production)", Server.Asked);
        Assert.Equal(AsyncOperationStatusId.Pending, login.Status);
        Answer("Login", new LoginInfo { User = new() { Id = 7 } });
        Assert.True(login.IsCompletedSuccessfully);
        Assert.Equal((7, 1), (GameInfo.GlobalPlayer!.Id, login.Progress));

        // An answer without a User counts as a failure, although the server did answer; the
        // operation then has no result.
        Commands.Login();
        Answer("Login", new LoginInfo());
        Assert.Equal("Invalid player information (serialization error?).", login.StatusText);
        Assert.Null(login.Result);

        Commands.Login();
        Refuse("Login");
        Assert.Equal((AsyncOperationStatusId.Failure, "no"), (login.Status, login.StatusText));
    }

    [Fact]
    public void A_player_with_notices_does_not_enter_the_world()
    {
        var login = Commands.LoginWorld("device", "http://world", [4, 5]);
        // The two spaces enclose an argument whose text is empty.
        Assert.Equal("LoginWorld(device http://world  [4 5])", Server.Asked);
        Answer("LoginWorld", new LoginInfo { User = new() { Id = 7, Notifications = [UserNotificationId.Disconnected] } });
        Assert.True(login.IsCompletedSuccessfully);
        Assert.Null(GameInfo.Instance);
        Assert.Null(Commands.Tiles);

        // Without a world the load fails before it asks the server anything.
        var load = Commands.LoadGameData(null);
        Assert.Equal("UseInfo is not initialized", load.StatusText);
        Assert.Equal("", Server.Asked);
    }

    [Fact]
    public void A_world_loads_step_by_step()
    {
        Assert.True(EnterWorld().IsCompletedSuccessfully);
        Assert.Equal(SampleWorld.Player, World.Player.Id);
        // Drops the questions of the login, so that the next check sees only those of the load.
        _ = Server.Asked;

        var told = "";
        // The caller's tasks run first. The rules are asked for only when these are done, and the
        // view only when the rules have come.
        var load = Commands.LoadGameData(Tasks());
        Assert.Equal("", Server.Asked);
        Frame();
        Assert.Equal(("done", "GetGameRules()"), (told, Server.Asked));
        Answer("GetGameRules", new GameRulesData());
        // The range runs 10 cells each way from 4,4: 4 - 10 = -6 and 4 + 10 = 14.
        Assert.Equal("SetViewRect({Min=(-6,-6), Max=(14,14)})", Server.Asked);
        Answer("SetViewRect", SampleWorld.Payload());
        Assert.Equal(5, World.Map.Buildings.Count - 1);
        Frame();
        Assert.Equal("InitializeSocketConnections(), GetRealmStatistics()", Server.Asked);
        // From here on the answers are refusals, and the load must still complete. The limit of 20
        // frames keeps a load that hangs from blocking the test.
        for (var i = 0; i < 20 && !load.IsCompleted; i++)
        {
            Server.RefuseAll();
            Frame();
        }
        Assert.Equal(("Complete", 1), (load.StatusText, load.Progress));
        Assert.Equal("GetContacts(), GetDiplomacyOffers(), GetBattleResults(), GetMessages(), GetDailyQuests(), GetWorkers()", Server.Asked);

        IEnumerator Tasks()
        {
            yield return null;
            told = "done";
        }
    }

    [Fact]
    public void What_the_caller_s_part_throws_ends_the_load_and_lets_go_of_what_it_holds()
    {
        EnterWorld();
        _ = Server.Asked;
        var released = 0;
        var load = Commands.LoadGameData(Tasks(new IOException("no map")));
        Frame();
        Assert.Equal((AsyncOperationStatusId.Failure, "no map", 1), (load.Status, load.StatusText, released));
        Assert.Equal("", Server.Asked);

        // The first load ended by its exception, the second is ended by Reset; each must release
        // once, which makes 2.
        Commands.LoadGameData(Tasks(null));
        Commands.Reset();
        Assert.Equal(2, released);

        // Without an error this never ends by itself, so only disposing of the enumerator can
        // reach the finally block.
        IEnumerator Tasks(Exception? error)
        {
            try
            {
                yield return null;
                if (error != null) throw error;
                while (true) yield return null;
            }
            finally
            {
                released++;
            }
        }
    }
}
