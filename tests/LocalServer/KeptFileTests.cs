/*
 * Checks that what was kept on disk can be read again, and that trouble with files neither loses
 * nor doubles anything. Two embedded files, a player's and a world's, are held as text; tests
 * alter them with Replace or Regex and either parse the result with WorldFormat.Read or hand it to
 * RestartAsync as files for the next start. Others spoil the files of a running server in the same
 * way, between two turns of play. The tests of disk and program faults work on LocalServers or a
 * DataFolder in a temporary folder, where they can block or fill a file on purpose.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using Brindlemor.GameCommon.Economy;
using Brindlemor.LocalServer;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>
/// The files in Kept/ were written by the first version, in the middle of a battle. They are never written anew: whatever the game learns,
/// those who have played since then go on.
/// </summary>
public sealed partial class KeptFileTests
{
    private static readonly string Player = Read("player.json");
    private static readonly string World = Read("brindlemor.json");

    [Theory]
    [InlineData("")]
    // As if iron, riders and watchtowers had come later.
    [InlineData(""","(Iron|Cavalry|Watchtower)":\d+|(?<="amounts":\[[\d,]+),\d+(?=\])""")]
    public async System.Threading.Tasks.Task Whoever_has_played_since_the_first_version_goes_on(string unknown)
    {
        await using var client = await ServerClient.StartAsync();
        // The first half of the pattern takes out an entry together with the comma before it, so
        // that the JSON stays whole. The second half takes the last number of a list:
        // "amounts":[1,2,3] becomes "amounts":[1,2].
        var (player, world) = unknown == "" ? (Player, World) : (Regex.Replace(Player, unknown, ""), Regex.Replace(World, unknown, ""));
        await client.RestartAsync(secondsLater: 3600, ("player.json", player), ("brindlemor.json", world));
        Assert.Empty(client.Files("*-unreadable-*"));
        Assert.Equal(("Ottilie", 6), ((string?)client.Login["user"]!["name"], (int)client.Login["user"]!["level"]!["level"]!));
        // Cavalry is among the names taken out in the second case, yet its level must be 1 in
        // both.
        Assert.Equal(1, (int)client.Login["user"]!["realmInfo"]!["unitLevels"]!["Cavalry"]!);
        // The battle was lost meanwhile, which another letter tells of.
        var letters = (await client.OrderAsync("/game/message/get"))["messages"]!.AsArray();
        Assert.Equal((4, "house_lost_level"), (letters.Count, (string?)letters[^1]!["text"]));
        Assert.Equal(5, (await client.OrderAsync("/game/market/offers"))["offers"]!.AsArray().Count);

        // Shows that the kept realm can be played on: building 1 is upgraded, the clock turned by
        // just the time that its task names, and the palace must then have level 4.
        client.Servers.MakeRich(9000);
        var work = (await client.OrderAsync("/game/building/upgrade", """{"buildingId":1}"""))["task"]!;
        await client.TurnAsync((int)work["totalTime"]!);
        Assert.Equal(4, (int)(await client.LookAsync())["buildings"]!.AsArray().First(building => (string?)building!["type"] == "Palace")!["level"]!);
    }

    /// <summary>
    /// The amounts of a house are bare numbers, so the list of resource names in the file decides
    /// which number belongs to which resource.
    /// </summary>
    [Fact]
    public void What_waits_in_the_houses_is_known_by_its_name()
    {
        Assert.Equal((55100, 0), GetYield(World));
        // A later version has other resources, in another order, and what it writes is read again.
        var later = World.Replace("yields\":[", """resources":["Silver","Iron","Wood"],"yields":[""", StringComparison.Ordinal)
            .Replace("""{"buildingId":3,"amounts":[0,0,0,""", """{"buildingId":3,"amounts":[1,2,3,""", StringComparison.Ordinal);
        // Silver, Iron and Wood stand over 1, 2 and 3 in that order, so wood is 3 and iron 2,
        // wherever the enum has them.
        Assert.Equal((3, 2), GetYield(later));
        Assert.Equal((3, 2), GetYield(Encoding.UTF8.GetString(WorldFormat.State.ToUtf8(WorldFormat.Read(Encoding.UTF8.GetBytes(later))!))));

        static (long Wood, long Iron) GetYield(string world)
        {
            var amounts = WorldFormat.Read(Encoding.UTF8.GetBytes(world))!.Yields[3].Amounts;
            return (amounts[(int)ResourceTypeId.Wood], amounts[(int)ResourceTypeId.Iron]);
        }
    }

    /// <summary>What is left out there is gone after the next start.</summary>
    [Fact]
    public void A_world_is_kept_with_every_member_of_its_records()
    {
        // These are sent, too, and written down in the same way.
        string[] parts = [nameof(WorldState.Map), nameof(WorldState.Armies), nameof(WorldState.Tasks)];
        // Each format is itself a list of member names, and its type argument is the record that
        // it writes. A property with an automatic getter is missing when its own format doesn't
        // name it, upper and lower case aside. Whoever adds a property Mood to such a record finds
        // it named here until the format lists it, too.
        var missing =
            from format in typeof(WorldFormat).GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where format.Name != nameof(WorldFormat.Clock) && format.FieldType.Name.StartsWith("RecordFormat", StringComparison.Ordinal)
            let kept = ((IEnumerable<string>)format.GetValue(null)!).ToHashSet(StringComparer.OrdinalIgnoreCase)
            from member in format.FieldType.GenericTypeArguments[0].GetProperties()
            // What follows from others has code of its own.
            where member.GetMethod!.IsDefined(typeof(CompilerGeneratedAttribute)) && !parts.Contains(member.Name) && !kept.Contains(member.Name)
            select $"{member.DeclaringType!.Name}.{member.Name}";
        Assert.Empty(missing);
    }

    [Fact]
    public void Who_had_left_a_world_before_it_was_kept_is_none_of_the_contacts()
    {
        // Puts two lines at the front of the talk, one from ruler 9 and one to him. Neither 9 nor
        // 1 is among the senders expected below, so even what the player himself wrote to him is
        // dropped.
        var later = World.Replace("\"talk\":[", """
            "talk":[{"senderId":9,"recipientId":1,"stamp":1,"text":"We will see"},{"senderId":1,"recipientId":9,"stamp":2,"text":"Farewell"},
            """, StringComparison.Ordinal);
        // Replace gives back the same text when it finds nothing, so this makes sure that the two
        // lines are really in it.
        Assert.NotEqual(World, later);
        Assert.Equal([2, 4, 4, 5, 3, 4, 3], WorldFormat.Read(Encoding.UTF8.GetBytes(later))!.Talk.Select(line => line.SenderId));
    }

    [Fact]
    public async System.Threading.Tasks.Task Only_the_player_reads_what_is_kept_of_him()
    {
        // Windows has no Unix file modes, and asking for them there throws.
        if (OperatingSystem.IsWindows()) return;
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/web/feedback/send", """{"text":"Call+me"}""");
        await client.TurnAsync(25);
        string[] files = [.. client.Files("player.json*"), .. client.Files("brindlemor.json*"), .. client.Files("Feedback.txt")];
        // The star takes in the copies beside the files as well. The count keeps the loop below
        // from passing because it found too few.
        Assert.Equal(5, files.Length);
        // Compared as a whole: a single right for the group or for others would fail.
        foreach (var file in files) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void A_file_that_is_busy_at_the_end_is_written_a_moment_later()
    {
        using var folder = new TemporaryFolder();
        var servers = LocalServers.Start(new() { ContentFolder = folder.Path, WorldFolder = folder.Path, FirstWorld = "brindlemor" });
        // A folder under the name of the new file keeps the servers from writing it, until the
        // thread below takes the folder away.
        Directory.CreateDirectory(folder["brindlemor.json.new"]);
        // On a thread of its own: those that all tests share may be busy for longer than the servers wait.
        using var pause = new ManualResetEvent(false);
        var scanner = new Thread(() =>
        {
            // Nobody sets this event, so it is a plain wait of 200 milliseconds.
            pause.WaitOne(200);
            Directory.Delete(folder["brindlemor.json.new"]);
        });
        scanner.Start();
        // Begins while the name may still be taken. That the file is there afterwards shows that
        // the servers didn't give up at the first failure.
        servers.Dispose();
        scanner.Join();
        Assert.True(File.Exists(folder["brindlemor.json"]));
    }

    /// <summary>The player was in a lesson, where nobody interrupts, and closed the game before the next world.</summary>
    [Fact]
    public async System.Threading.Tasks.Task What_was_lost_is_told_once_however_late_somebody_listens()
    {
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        await client.EnterAsync(await client.GetWorldAsync("Land of your own"));
        await client.TurnAsync(12);
        // A lone brace is no whole JSON, so neither file can be read at this start.
        await client.RestartAsync(secondsLater: 1, ("player.json", "{"), ("brindlemor.json", "{"));
        await client.OrderAsync("/main/world/get-worlds");
        await client.TurnAsync(12);
        await client.RestartAsync(secondsLater: 1);
        var world = await client.GetWorldAsync("Brindlemor");
        // Two visits, since a letter that is sent again on entering would show only in the second
        // one.
        for (var visit = 0; visit < 2; visit++)
        {
            await client.EnterAsync(world);
            await client.TurnAsync(45);
        }
        // The exact list holds both ways: no letter is lost through the second restart, and none
        // comes twice.
        Assert.Equal(["new_player", "new_world"], client.Events("MessagesAddedOrUpdated").Select(letter => (string?)letter["messages"]![0]!["text"]));
    }

    /// <summary>The newer copy of the player's file went bad after the end of a world.</summary>
    [Theory]
    [InlineData("Short Summer")]
    [InlineData("The old king")]
    public async System.Threading.Tasks.Task What_a_world_gives_at_its_end_comes_once_with_either_copy(string world)
    {
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/game/user/save-user-info", """{"name":"Ottilie","avatarId":3,"emblemId":4}""");
        await client.EnterAsync(await client.GetWorldAsync(world));
        await client.TurnAsync(12);
        // The player as he was before the world ended. He is put back below as the older copy
        // while the newer one is spoiled, so that the next start knows nothing yet of what was
        // won.
        var earlier = await File.ReadAllTextAsync(client.Files("player.json").Single());
        lock (client.Servers.World.Gate) client.Servers.World.Ending.Finish();
        await client.TurnAsync(12);
        var won = Describe();
        // The text begins with coins and crystals, so "0 0" at its start means that the end of the
        // world gave neither.
        Assert.NotEqual("0 0", won[..3]);
        await client.RestartAsync(secondsLater: 1, ("player.json", "{"), ("player.json.before", earlier));
        // Checked after the start and again after a login: the gift must not be missing at the
        // first, nor come a second time with the other.
        Assert.Equal(won, Describe());
        await client.LogInAsync();
        Assert.Equal(won, Describe());

        string Describe()
        {
            var (account, resources) = (client.Servers.Player.Account, client.Servers.Player.Bank.Resources);
            return $"{resources[ResourceTypeId.Quilcoins]} {resources[ResourceTypeId.Quilnite]} {account.Level} {account.TutorialProgress}";
        }
    }

    [Fact]
    public void On_a_full_disk_no_half_world_takes_the_last_room()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a disk that is always full");
        using var folder = new TemporaryFolder();
        using var files = new DataFolder(folder.Path, () => "en-US", _ => { });
        // Whatever is written under this name goes through the link to a device that answers each
        // write with a full disk.
        File.CreateSymbolicLink(folder["world.json.new"], "/dev/full");
        files.Keep("world", new byte[100_000]);
        Assert.False(files.Write());
        Assert.Contains("No space left", files.Trouble!.Message);
        // Only the lock is left. As the link is gone with the failed file, the next Write makes a
        // plain file and succeeds with the same bytes.
        Assert.Equal([folder["world.lock"]], Directory.GetFileSystemEntries(folder.Path));
        Assert.True(files.Write());
    }

    [Fact]
    public void A_fault_of_the_program_is_told_and_leaves_the_files_where_they_are()
    {
        List<Exception> told = [];
        using var folder = new TemporaryFolder();
        // Two files of valid JSON: what fails is the reading function handed to Open, not the
        // text. They must keep their names, and not be set aside as unreadable.
        foreach (var file in new[] { "world.json", "world.json.before" }) File.WriteAllText(folder[file], "{}");
        using var files = new DataFolder(folder.Path, () => "en-US", told.Add);
        var error = Assert.Throws<InvalidDataException>(() => files.Open<string>("world", _ => Fail(), Fail, out _));
        Assert.Contains("Nobody knows Mirabel", error.Message);
        // Searches the whole text of each exception, so a fault that is wrapped in another one
        // counts, too.
        Assert.Equal(2, told.Count(reason => reason.ToString().Contains("Nobody knows Mirabel", StringComparison.Ordinal)));
        Assert.Equal(["world.json", "world.json.before", "world.lock"], Directory.GetFiles(folder.Path).Select(Path.GetFileName).Order());

        static string Fail() => throw new ArgumentException("Nobody knows Mirabel");
    }

    [Fact]
    public void A_rule_file_that_lacks_a_comma_is_named()
    {
        using var file = new MemoryStream("""{"pace": 1 "free": []}"""u8.ToArray());
        // A stream can't tell where it came from, so the name handed in beside it has to find its
        // way into the message.
        Assert.Contains("Units.json", Assert.Throws<InvalidDataException>(() => RuleTables.Check("Units.json", file)).Message);
    }

    /// <summary>
    /// Reads a file embedded in the test assembly. A wrong name gives null, on which the reader
    /// throws; as the static fields call this, all tests of the class would fail then.
    /// </summary>
    private static string Read(string name)
    {
        using var file = new StreamReader(typeof(KeptFileTests).Assembly.GetManifestResourceStream($"Kept.{name}")!);
        return file.ReadToEnd();
    }
}
