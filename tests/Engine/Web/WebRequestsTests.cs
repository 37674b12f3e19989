/*
 * Sends real HTTP requests from WebRequests to a local TestServer and looks at answers, error
 * texts and the bundles kept on disk. A test gets its client from Web, starts exchanges and passes
 * each to Ended, which waits until the exchange is done, before it reads the results. xUnit builds
 * a new instance for each test case, so folder and log are fresh, but the one server is shared by
 * the class. Its File stays as the last test left it, so a test that asks for /file sets it first.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using Brindlemor.Engine;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Web;
using Xunit;

namespace Brindlemor.Tests.Engine.Web;

public sealed class WebRequestsTests(TestServer server) : IClassFixture<TestServer>, IDisposable
{
    /// <summary>
    /// Clients made within one test share this folder, so a later client finds what an earlier one
    /// kept.
    /// </summary>
    private readonly TemporaryFolder _folder = new();
    private readonly Log _log = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public async Task A_form_travels_in_order_and_its_answer_comes_back()
    {
        using var web = Web();
        var answer = await Ended(web.Post($"{server.Address}/echo", [new("token", "a b&c=d"), new("jsonData", "{\"имя\":1}"), new("empty", "")]));
        Assert.Equal("", answer.Error);
        // The echo is the content type, a space and the raw body. A space becomes +, & and =
        // inside a value are escaped so that they don't split the form, и is sent as its UTF-8
        // bytes D0 B8, and an empty value keeps its name.
        Assert.Equal("application/x-www-form-urlencoded token=a+b%26c%3Dd&jsonData=%7B%22%D0%B8%D0%BC%D1%8F%22%3A1%7D&empty=", answer.Text);
        Assert.Equal((1f, (long)answer.Bytes.Length), (answer.Progress, answer.DownloadedBytes));
    }

    [Fact]
    public async Task Questions_run_side_by_side()
    {
        using var web = Web();
        // ToList starts both requests now. Left lazy, none would be under way at the count below,
        // and each pass over the sequence would ask anew.
        var answers = Enumerable.Range(0, 2).Select(_ => web.Get($"{server.Address}/together")).ToList();
        Assert.Equal(2, web.UnderWay);
        answers.Add(web.Get($"{server.Address}/together"));
        foreach (var answer in answers) Assert.Equal("all here", (await Ended(answer)).Text);
        Assert.True(Patience.Sees(() => web.UnderWay == 0));
    }

    /// <summary>
    /// An address that begins with a slash is put behind the server's, others are used as they
    /// stand. In the last row the quote closes right after "no address", so the query with its
    /// token is not part of the quoted address.
    /// </summary>
    [Theory]
    [InlineData("/broken", "500")]
    [InlineData("/nowhere", "404")]
    [InlineData("/huge", "too large")]
    [InlineData("/silent", "Timed out")]
    [InlineData("/drops", "Timed out")]
    [InlineData("/cut", "")]
    [InlineData("http://127.0.0.1:1/", "refused (127.0.0.1:1)")]
    [InlineData("file:///etc/hostname", "'file:///etc/hostname'")]
    [InlineData("no address?token=secret", "'no address'")]
    public async Task Everything_that_is_no_answer_is_an_error_text(string address, string error)
    {
        // One second keeps the two rows that must time out short. The others get 30, so that a
        // slow machine doesn't turn their error into a time-out.
        using var web = Web(patience: address is "/silent" or "/drops" ? 1 : 30);
        var answer = await Ended(web.Get(address.StartsWith('/') ? server.Address + address : address));
        // The row for /cut expects "", which any text contains, so this line is its real check.
        Assert.NotEqual("", answer.Error);
        Assert.Contains(error, answer.Error);
        Assert.Equal("", answer.Text);
        Assert.True(Patience.Sees(() => web.UnderWay == 0));
    }

    [Fact]
    public async Task Why_no_encrypted_line_came_about_is_said()
    {
        using var web = Web();
        // The server speaks plain HTTP on this port, so the TLS handshake fails. The usual .NET
        // message for that only points to an inner exception, and a player couldn't look there.
        var answer = await Ended(web.Get(server.Address.Replace("http:", "https:", StringComparison.Ordinal)));
        Assert.NotEqual("", answer.Error);
        Assert.DoesNotContain("inner exception", answer.Error);
    }

    [Fact]
    public async Task Nobody_waits_for_an_exchange_that_was_given_up()
    {
        using var web = Web();
        var exchange = web.Get($"{server.Address}/silent");
        exchange.Dispose();
        Assert.Equal("Given up", (await Ended(exchange)).Error);
    }

    [Fact]
    public async Task A_bundle_is_downloaded_once_checked_and_kept_while_it_is_among_the_newest()
    {
        using var web = Web();
        // The list fixes the bytes: a zip entry stores its time, so building it again could give
        // another hash.
        var versions = Enumerable.Range(0, 3).Select(i => Zip($"version {i}")).Select(content => (Content: content, Entry: ManifestBundle.Of("main", content)))
            .ToList();
        foreach (var (content, entry) in versions)
        {
            server.File = content;
            Assert.False(web.HasBundle(entry.Hash));
            Assert.Equal(content.Length, (await Get(entry)).DownloadedBytes);
            Assert.Equal(0, (await Get(entry)).DownloadedBytes);
        }
        // Two versions are kept: when version 2 arrives, version 0 goes.
        Assert.Equal([false, true, true], versions.Select(v => web.HasBundle(v.Entry.Hash)));

        var (latest, last) = versions[^1];
        var file = Directory.GetFiles(_folder.Path).Single(f => f.Contains(last.Hash));
        // Twenty bytes are missing at the end, so the kept file must be noticed as damaged,
        // downloaded in full and replaced.
        File.WriteAllBytes(file, latest[..^20]);
        Assert.Equal(latest.Length, (await Get(last)).DownloadedBytes);
        Assert.Equal(latest, File.ReadAllBytes(file));

        server.File = versions[0].Content;
        // The server sends version 0 while the checksum is that of version 2, so the download is
        // refused and the folder still holds its two files. The error names "file", the last part
        // of the address.
        var wrong = await Ended(web.GetBundle($"{server.Address}/file", "../../outside", last.Crc));
        Assert.Contains("\"file\"", wrong.Error);
        Assert.Null(wrong.Bundle);
        Assert.Equal(2, Directory.GetFiles(_folder.Path).Length);

        async Task<WebExchange> Get(ManifestBundle entry)
        {
            var exchange = await Ended(web.GetBundle($"{server.Address}/file", entry.Hash, entry.Crc));
            Assert.Equal("", exchange.Error);
            Assert.Single(exchange.Bundle!.Files);
            return exchange;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public async Task Who_plays_on_two_servers_in_turn_downloads_all_bundles_of_each_once(int count)
    {
        List<int> downloads = [];
        for (var start = 0; start < 6; start++)
        {
            // Each round has a new client, as after a restart, so only the folder can carry
            // bundles from one round to the next.
            using var web = Web();
            // GetOrAdd builds the content of a name once, so a server offers the same bytes and
            // hash in each of its rounds.
            var entries = Enumerable.Range(0, count).Select(i => $"server{start % 2}-{i}")
                .Select(name => (Name: name, Bundle: ManifestBundle.Of(name, server.Files.GetOrAdd(name, Zip)))).ToList();
            // Room is kept for those that are asked for together.
            var exchanges = entries.Select(entry => web.GetBundle($"{server.Address}/files/{entry.Name}", entry.Bundle.Hash, entry.Bundle.Crc)).ToList();
            foreach (var exchange in exchanges) Assert.Equal("", (await Ended(exchange)).Error);
            downloads.Add(exchanges.Count(exchange => exchange.DownloadedBytes > 0));
        }
        // Rounds 0 and 1 meet each server for the first time, rounds 2 to 5 must find everything
        // on disk.
        Assert.Equal([count, count, 0, 0, 0, 0], downloads);
    }

    [Fact]
    public async Task Content_under_the_hash_of_other_content_is_used_once_and_never_kept()
    {
        using var web = Web();
        var (own, foreign) = (Zip("own"), Zip("foreign"));
        var entry = ManifestBundle.Of("main", own);
        // The checksum fits the bytes that were sent but the hash is that of "own", so the bundle
        // can be read yet isn't stored.
        Assert.Equal("foreign", await Get(foreign));
        Assert.False(web.HasBundle(entry.Hash));

        Assert.Equal("own", await Get(own));
        var file = Assert.Single(Directory.GetFiles(_folder.Path));
        // The kept file doesn't have the checksum asked for, so the server's content is used, and
        // the file must survive that.
        Assert.Equal("foreign", await Get(foreign));
        Assert.Equal(own, File.ReadAllBytes(file));

        // From earlier times it may lie there. A checksum is easily forged.
        File.WriteAllBytes(file, foreign);
        // With 0 in place of a checksum, only the hash can show that the planted file is foreign.
        Assert.Equal("own", await Get(own, knowsChecksum: false));
        Assert.Equal(own, File.ReadAllBytes(file));

        async Task<string> Get(byte[] sent, bool knowsChecksum = true)
        {
            server.File = sent;
            var exchange = await Ended(web.GetBundle($"{server.Address}/file", entry.Hash, knowsChecksum ? ManifestBundle.CrcOf(sent) : 0));
            return Encoding.UTF8.GetString(exchange.Bundle!.Read("text"));
        }
    }

    private static async Task<WebExchange> Ended(WebExchange exchange)
    {
        // Asks every 5 ms and fails the test after Patience.Longest, so an exchange that never
        // ends can't hang the run.
        for (var began = Stopwatch.GetTimestamp(); !exchange.IsDone; await Task.Delay(5)) Assert.True(Stopwatch.GetElapsedTime(began) < Patience.Longest);
        return exchange;
    }

    private static byte[] Zip(string text)
    {
        var stream = new MemoryStream();
        // The archive writes its directory when it is disposed, so the bytes may be taken only
        // after this block. The writer inside is closed before that.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            using var writer = new StreamWriter(zip.CreateEntry("text").Open());
            writer.Write(text);
        }
        return stream.ToArray();
    }

    private WebRequests Web(float patience = 20) => new(_folder.Path, TimeSpan.FromSeconds(patience), _log);
}
