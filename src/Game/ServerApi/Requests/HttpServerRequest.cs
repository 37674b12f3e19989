/*
 * Runs one exchange over HTTP as a coroutine, for an answer that a reader turns into the result or
 * for an asset bundle that is the result itself. Both requests log the question, yield the
 * exchange until it ends, then succeed, or fail and report a lost connection. The exchange also
 * stands in a field, so that Progress can be asked while the coroutine waits.
 */
using System.Collections;
using System.Text;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Web;

namespace Brindlemor.Game.ServerApi.Requests;

/// <summary>Sends a form and reads the answer; without a form it gets what stands at the address.</summary>
internal sealed class HttpServerRequest<T>(
    WwwServerApi serverApi, string name, string url, KeyValuePair<string, string>[]? form, AnswerReader<T> reader, bool readsAtOnce = false)
    : ServerApiRequest<T>(serverApi, name, new T())
    where T : class, new()
{
    private WebExchange? _exchange;

    public override float Progress => _exchange?.Progress ?? 0;

    protected override IEnumerator ExecuteInternal()
    {
        ServerApi.LogRequest(Name, form == null ? "GET" : "POST", url, form);
        var web = ServerApi.Stage.Web;
        // The using spans the waits below: the exchange is disposed after its bytes have been
        // read, and on the early exit too.
        using var exchange = _exchange = form == null ? web.Get(url) : web.Post(url, form);
        yield return exchange;

        if (exchange.Error != "")
        {
            Fail($"{Name} HTTP error: {exchange.Error}");
            TellTransportError();
            yield break;
        }
        ServerApi.LogResponse(Name, exchange.Bytes);
        // A failure told within the answer ends the request in Read, without counting as a lost
        // connection.
        yield return Read(exchange.Bytes, reader, readsAtOnce);
    }
}

internal sealed class BundleRequest(WwwServerApi serverApi, string name, string url, IAssetBundleInfo info)
    : ServerApiRequest<ResourceBundle>(serverApi, name, null!)
{
    private WebExchange? _exchange;

    public override float Progress => _exchange?.Progress ?? 0;

    protected override IEnumerator ExecuteInternal()
    {
        ServerApi.LogRequest(Name, "GET", url, [new("hash", info.Hash), new("crc", $"{info.CRC}")]);
        using var exchange = _exchange = ServerApi.Stage.Web.GetBundle(url, info.Hash, info.CRC);
        yield return exchange;

        if (exchange.Bundle != null)
        {
            ServerApi.LogResponse(Name, Encoding.UTF8.GetBytes($"<AssetBundle Name='{info.Name}', Size={exchange.DownloadedBytes}>"));
            // Set before Success, from which moment Result hands it out instead of throwing.
            Result = exchange.Bundle;
            Success();
            yield break;
        }
        Fail($"{Name} HTTP error: {exchange.Error}");
        TellTransportError();
    }
}
