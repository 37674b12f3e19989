/*
 * Wraps a TCP socket so that each asynchronous read that brings bytes calls a callback before its
 * reader gets them; the web socket client dials through it.
 */
using System.Net;
using System.Net.Sockets;

namespace Brindlemor.Engine.Web;

/// <summary>A connection that tells whenever something came: web sockets answer pings without a word.</summary>
internal sealed class HeardStream(Socket socket, Action heard) : NetworkStream(socket, ownsSocket: true)
{
    public static async ValueTask<Stream> Open(DnsEndPoint server, Action heard, CancellationToken token)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(server, token);
            return new HeardStream(socket, heard);
        }
        catch
        {
            // Only a finished stream owns the socket, so a failed or cancelled attempt has to
            // release it here.
            socket.Dispose();
            throw;
        }
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        var read = await base.ReadAsync(buffer, cancellationToken);
        // Zero bytes mean the other side has ended the connection, which is no sign of life.
        if (read > 0) heard();
        return read;
    }
}
