using System.Globalization;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.States;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Game.GameLogic;
using Brindlemor.Tests.LocalServer;
using Xunit;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>A player in the world of the local servers, with all that its dialogs show, and no screen open yet.</summary>
public abstract class DialogFixture : IDisposable
{
    /// <param name="isRuler">The realm has one of everything.</param>
    protected DialogFixture(bool isRuler = false)
    {
        if (isRuler) GreatRealm.Found(Server);
        Play.EnterWorld();
        Play.LoadContent();
        Play.Stage.Log.Written += (_, text) => Logged.Add(text);
    }

    protected TestGame Play { get; } = new();
    protected List<string> Logged { get; } = [];
    protected GameInfo World => Play.World;
    private protected GameWorld Server => Play.Servers.World;
    protected TileInfo Field => World.Map.First(t => t.UserId == World.Player.Id && t.Type == TileTypeId.FarmingLand && t.Building == null);

    protected TileInfo Find(TileBuildingId type) => World.Map.First(tile => tile.UserId == World.Player.Id && tile.BuildingType == type);

    /// <summary>Numbers stay in one line with the word before them.</summary>
    protected static string Plain(string text) => text.Replace('\u00a0', ' ');

    /// <summary>Presses a button that speeds something up, with just as many crystals as it asks for.</summary>
    protected void Hurry(Button boost)
    {
        Play.Servers.SetCrystals(int.Parse(boost.Text, CultureInfo.InvariantCulture));
        Play.Step(2);
        Play.Click(boost);
        Play.Step(1);
    }

    /// <summary>The server gives the player's buildings of a kind another level.</summary>
    protected void SetLevel(TileBuildingId type, int level)
    {
        lock (Server.Gate)
        {
            TileBuildingInfoData[] buildings = [.. Server.Buildings.Of(World.Player.Id).Where(building => building.Type == type)];
            foreach (var building in buildings)
            {
                building.Level = level;
                Server.Touch(building);
            }
            Server.Push("TileBuildingsAddedOrUpdated", new JsonBody().Add("buildings", MapFormats.Building.List(), buildings));
        }
        Play.Step(0.2);
    }

    /// <summary>Lets nothing happen in a dialog.</summary>
    protected void AssertQuiet<T>(params object?[] args)
        where T : TavroAppStateBase
    {
        var dialog = Play.Open<T>(args);
        Play.Step(3);
        var allocated = Leftovers.Of(() => Play.Stage.Frame(0.001f));
        Assert.True(allocated == 0, $"{typeof(T).Name} leaves {allocated} bytes");
        dialog.Exit();
        Play.Step(1);
    }

    public void Dispose()
    {
        Play.Dispose();
        Assert.Empty(Play.Errors);
        GC.SuppressFinalize(this);
    }
}
