/*
 * Plays one session through the client against TestGame, from login to a finished farm and a
 * connection that breaks and returns. Answers feed the next steps: the login gives the world's
 * address, the world login gives the player and the capital, the view gives a free field, and the
 * building order gives the ids that are later looked for among the recorded events.
 */
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class FirstFarmTests
{
    [Fact]
    public void A_player_logs_in_builds_a_farm_and_survives_a_broken_line()
    {
        using var game = new TestGame();
        game.Step();
        // This player gives orders without any screen.
        TavroAppRoot.AppTools!.StateManager.PopAll();
        game.Step(1);
        var api = game.Api;
        var receiver = EventRecorder.Create();
        // Set before the sockets open, or the first Connected in the last comparison would be
        // missed.
        api.EventHandler = receiver.Handler;

        var address = game.Get(api.Login()).User!.RealmInfo!.WorldUrl;
        var player = game.Get(api.LoginWorld("device", address, default, null)).User!;
        var home = player.RealmInfo!;
        var world = game.Get(api.GetWorldInfo());
        Assert.True(world.Size.Contains(home.Capital));
        Assert.NotNull(game.Get(api.GetGameRules()).BuildingEstimations);

        var view = game.Get(api.SetViewRect(new TileIdRect(home.Capital, 20, 20))).TileData;
        Assert.Contains(view.Tiles.Values, t => t.IsCapital && t.UserId == player.Id);
        Assert.Equal(player.Id, view.Tiles.Values.Single(t => t.Position == home.Capital).UserId);

        api.InitializeSocketConnections();
        game.Step(1);
        Assert.True(api.IsConnected);
        Assert.NotNull(game.Get(api.GetChatOnlineStatus()).Objects);

        var built = view.Buildings.Values.Select(b => b.TileId).ToHashSet();
        // A field counts as free when its tile id is missing among the buildings in view.
        var field = view.Tiles.Values.First(t => t.UserId == player.Id && t.Type == TileTypeId.FarmingLand && !built.Contains(t.Id));
        var order = game.Get(api.CreateBuilding(field.Id, TileBuildingId.Farm));
        Assert.Equal((field.Id, TileBuildingId.Farm), (order.Building!.TileId, order.Task!.Type));

        // Goes two beyond the remaining time, so that the completion has arrived. The last such
        // event is taken, since an earlier one could still show the task unfinished.
        game.Step(order.Task.TimeLeft + 2);
        var news = receiver.Calls.Last(c => c.Name == nameof(IServerEventHandler.TileBuildingsAddedOrUpdated)).Arguments;
        var farm = ((TileBuildingInfoData[])news[1]!).Single(b => b.Id == order.Building.Id);
        var task = ((TileBuildingConstructionData[])news[0]!).Single(t => t.Id == order.Task.Id);
        Assert.Equal((TileBuildingId.Farm, 1, TaskStatusId.Complete), (farm.Type, farm.Level, task.Status));

        game.CutSockets();
        // The client is still offline after 9 and back after 11, so this pins down when it
        // reconnects.
        game.Step(9);
        Assert.False(api.IsConnected);
        game.Step(2);
        Assert.True(api.IsConnected);
        Assert.NotNull(game.Get(api.GetChatOnlineStatus()).Objects);
        Assert.Equal(["Connected", "Disconnected False", "Connected"], receiver.Told.Where(t => t.Contains("onnected")));
        Assert.Empty(game.Errors);
    }
}
