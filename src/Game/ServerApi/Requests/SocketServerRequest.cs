/*
 * Sends a question over a shared socket and polls for the answer with the same id. InitRequest
 * keeps a place under that id, the frame carries it to the server, and TakeResponse empties the
 * place once the bytes are there. Read then turns them into the result.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.ServerApi.Sockets;

namespace Brindlemor.Game.ServerApi.Requests;

/// <summary>Asks over a socket that also carries other things, and finds its own answer among them.</summary>
internal sealed class SocketServerRequest<T>(
    WwwServerApi serverApi, SocketProxy? socket, string name, string url, string token, JsonBody? arguments, AnswerReader<T> reader)
    : ServerApiRequest<T>(serverApi, name, new T())
    where T : class, new()
{
    private const float PollInterval = 0.03f;
    private const float Patience = 20;

    public override float Progress => 0;

    protected override IEnumerator ExecuteInternal()
    {
        // A missing socket and one without a client both give 0; real ids start at 1.
        var id = socket?.InitRequest() ?? 0;
        if (id == 0)
        {
            Fail($"{Name} socket error");
            yield break;
        }

        ServerApi.LogRequest(Name, $"SOCKET({socket!.Name}:{id})", url, arguments == null ? [] : [new("jsonData", arguments.ToString())]);
        var frame = new JsonBody().Add("url", url).Add("requestId", id).Add("token", token);
        if (arguments != null) frame.Add("jsonData", arguments);
        socket.Send(frame.ToString());

        byte[]? answer;
        // Adds up nominal intervals, not measured time: 20 seconds are about 667 polls of 0.03.
        for (var waited = 0f; (answer = socket.TakeResponse(id)) == null; waited += PollInterval)
        {
            if (waited > Patience)
            {
                // Without its place, an answer that still comes is dropped by SetResponse.
                socket.ReleaseResponse(id);
                Fail($"{Name} error: Timed out");
                yield break;
            }
            yield return Wait.Seconds(PollInterval);
        }
        ServerApi.LogResponse(Name, answer);
        yield return Read(answer, reader, atOnce: false);
    }
}
