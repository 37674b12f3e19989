using System.Net;
using Brindlemor.Engine.Bundles;

namespace Brindlemor.Engine.Web;

/// <summary>Asks servers for answers and files. All questions run side by side, none holds up the game.</summary>
public sealed class WebRequests : IDisposable
{
    private const long LargestAnswer = 64 << 20;
    private const long LargestBundle = 512 << 20;

    /// <summary>Whoever sends less in all the time that he may be silent is not sending an answer.</summary>
    private const long LeastPart = 16 << 10;

    /// <summary>Many servers hang up after five silent seconds. A question that meets the end of the line on its way is lost.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(3);

    private readonly TimeSpan _patience;
    private readonly BundleCache _cache;
    private readonly HttpClient _client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        Proxy = new Proxy(),
        PooledConnectionIdleTimeout = LongestPause,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private int _underWay;

    /// <param name="folder">Where downloaded bundles are kept.</param>
    /// <param name="patience">How long a server may stay silent, and take for a short answer.</param>
    public WebRequests(string folder, TimeSpan patience, Log log)
    {
        _patience = patience;
        _cache = new BundleCache(folder, log);
    }

    /// <summary>How many answers are still to come.</summary>
    public int UnderWay => _underWay;

    public WebExchange Get(string url) => Start(async exchange => exchange.Succeed(await Ask(exchange, url, null, LargestAnswer)));

    /// <summary>Sends a form, its fields in the given order.</summary>
    public WebExchange Post(string url, IEnumerable<KeyValuePair<string, string>> form)
    {
        var content = new FormUrlEncodedContent(form);
        return Start(async exchange => exchange.Succeed(await Ask(exchange, url, content, LargestAnswer)));
    }

    /// <summary>A bundle was downloaded before and is still kept.</summary>
    public bool HasBundle(string hash) => _cache.Contains(hash);

    /// <summary>Gets a bundle from the disk if it is kept there, else from the server.</summary>
    /// <param name="hash">Names this version of the bundle. Only where it is that of the content, the bundle is kept.</param>
    /// <param name="crc">The checksum of its content, 0 if nobody knows.</param>
    public WebExchange GetBundle(string url, string hash, uint crc)
    {
        // Before the first download ends: several are asked for at once, and none may push out another.
        _cache.MakeRoom(url);
        return Start(async exchange =>
        {
            var name = url[(url.LastIndexOf('/') + 1)..];
            if (_cache.Read(name, hash, crc) is { } kept)
            {
                exchange.Succeed([], kept);
                return;
            }
            var content = await Ask(exchange, url, null, LargestBundle);
            BundleCache.Check(name, content, crc);
            var bundle = new ResourceBundle(name, content);
            _cache.Keep(name, hash, content);
            exchange.Succeed([], bundle);
        });
    }

    public void Dispose() => _client.Dispose();

    private WebExchange Start(Func<WebExchange, Task> work)
    {
        var exchange = new WebExchange();
        Interlocked.Increment(ref _underWay);
        Task.Run(async () =>
        {
            try
            {
                await work(exchange);
            }
            catch (OperationCanceledException)
            {
                exchange.Fail(exchange.GivenUp.IsCancellationRequested ? "Given up" : "Timed out");
            }
            catch (HttpRequestException exception)
            {
                // Why no encrypted line came about stands only in what lies within. Elsewhere the outer text has it, and the address too.
                var cause = exception.GetBaseException().Message;
                exchange.Fail(exception.Message.Contains(cause, StringComparison.Ordinal) ? exception.Message : cause);
            }
            catch (Exception exception)
            {
                exchange.Fail(exception.Message);
            }
            Interlocked.Decrement(ref _underWay);
        });
        return exchange;
    }

    private async Task<byte[]> Ask(WebExchange exchange, string url, HttpContent? form, long largest)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps))
            throw new ArgumentException($"This is no address on the web: '{url.Split('?')[0]}'");

        using var question = new HttpRequestMessage(form == null ? HttpMethod.Get : HttpMethod.Post, address) { Content = form };
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(exchange.GivenUp);
        patience.CancelAfter(_patience);
        using var answer = await _client.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        if (!answer.IsSuccessStatusCode) throw new HttpRequestException($"{(int)answer.StatusCode} {answer.ReasonPhrase}");

        var expected = answer.Content.Headers.ContentLength;
        if (expected > largest) throw new InvalidDataException($"The answer is too large: {expected} bytes");
        using var stream = await answer.Content.ReadAsStreamAsync(patience.Token);
        var content = new MemoryStream((int)(expected ?? 0));
        var part = new byte[64 << 10];
        var next = LeastPart;
        while (await stream.ReadAsync(part, patience.Token) is > 0 and var read)
        {
            content.Write(part, 0, read);
            if (content.Length >= next)
            {
                next = content.Length + LeastPart;
                patience.CancelAfter(_patience);
            }
            if (content.Length > largest) throw new InvalidDataException($"The answer is too large: more than {largest} bytes");
            exchange.Report(content.Length, expected);
        }
        return content.Length == expected ? content.GetBuffer() : content.ToArray();
    }
}
