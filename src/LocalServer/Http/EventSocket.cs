using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Threading.Channels;

namespace Brindlemor.LocalServer.Http;

/// <summary>
/// A web socket to the game. Its frames are made by hand because the standard class neither sends pings nor shows pongs: here every
/// text is followed by a ping, whose pong tells that the game has read all that came before.
/// </summary>
internal sealed class EventSocket(Stream stream)
{
    private const int LastFrame = 0x80;
    private const int LongestMessage = 1 << 20;

    private readonly Channel<byte[]> _frames = Channel.CreateUnbounded<byte[]>();
    private readonly CancellationTokenSource _cut = new();
    private readonly ConcurrentQueue<(int Ping, byte[] Text)> _sent = [];
    private int _pings;
    private int _pongs;

    private enum FrameKind
    {
        Continuation = 0,
        Text = 1,
        Close = 8,
        Ping = 9,
        Pong = 10,
    }

    /// <summary>Whether the game has read everything.</summary>
    public bool IsRead => Volatile.Read(ref _pongs) == Volatile.Read(ref _pings);

    /// <summary>What was sent to be kept and the game has perhaps not read.</summary>
    public IEnumerable<byte[]> Unread => _sent.Where(sent => sent.Ping > Volatile.Read(ref _pongs)).Select(sent => sent.Text);

    /// <param name="isKept">Who asks for <see cref="Unread"/> later gets it again.</param>
    public void Send(byte[] text, bool isKept = false)
    {
        var ping = NextPing();
        if (isKept) _sent.Enqueue((Volatile.Read(ref _pings), text));
        while (_sent.TryPeek(out var first) && first.Ping <= Volatile.Read(ref _pongs)) _sent.TryDequeue(out _);
        _frames.Writer.TryWrite([.. Frame(FrameKind.Text, text), .. ping]);
    }

    public void SendPing() => _frames.Writer.TryWrite(NextPing());

    /// <summary>Ends the connection without a good-bye.</summary>
    public void Cut() => _cut.Cancel();

    /// <summary>Lasts until either end leaves.</summary>
    public async System.Threading.Tasks.Task RunAsync(Action<byte[]> received, CancellationToken stop)
    {
        using var either = CancellationTokenSource.CreateLinkedTokenSource(stop, _cut.Token);
        var cancellation = either.Token;
        var sending = SendFramesAsync(cancellation);
        try
        {
            while (await ReadMessageAsync(cancellation) is { } message) received(message);

            _frames.Writer.TryWrite(Frame(FrameKind.Close, []));
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // The game went away without a word.
        }
        _frames.Writer.TryComplete();
        await sending;
    }

    private static byte[] Frame(FrameKind kind, byte[] content)
    {
        var first = (byte)(LastFrame | (int)kind);
        var length = content.Length;
        return length switch
        {
            < 126 => [first, (byte)length, .. content],
            <= ushort.MaxValue => [first, 126, (byte)(length >> 8), (byte)length, .. content],
            _ => [first, 127, 0, 0, 0, 0, (byte)(length >> 24), (byte)(length >> 16), (byte)(length >> 8), (byte)length, .. content],
        };
    }

    private byte[] NextPing()
    {
        var number = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32BigEndian(number, Interlocked.Increment(ref _pings));
        return Frame(FrameKind.Ping, number);
    }

    private async System.Threading.Tasks.Task SendFramesAsync(CancellationToken cancellation)
    {
        try
        {
            await foreach (var frame in _frames.Reader.ReadAllAsync(cancellation)) await stream.WriteAsync(frame, cancellation);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // Reading ends in the same way and tells of it.
        }
    }

    /// <summary>The next text; none once the game has closed the socket.</summary>
    private async ValueTask<byte[]?> ReadMessageAsync(CancellationToken cancellation)
    {
        var message = new MemoryStream();
        while (true)
        {
            var head = await ReadAsync(2, cancellation);
            var length = (head[1] & 0x7F) switch
            {
                126 => BinaryPrimitives.ReadUInt16BigEndian(await ReadAsync(2, cancellation)),
                127 => BinaryPrimitives.ReadInt64BigEndian(await ReadAsync(8, cancellation)),
                var small => small,
            };
            if (length < 0 || length + message.Length > LongestMessage) return null;

            var mask = await ReadAsync(4, cancellation);
            var content = await ReadAsync((int)length, cancellation);
            for (var i = 0; i < content.Length; i++) content[i] ^= mask[i % mask.Length];

            switch ((FrameKind)(head[0] & 0x0F))
            {
                case FrameKind.Close:
                    return null;
                case FrameKind.Ping:
                    _frames.Writer.TryWrite(Frame(FrameKind.Pong, content));
                    break;
                case FrameKind.Pong when content.Length == sizeof(int):
                    Volatile.Write(ref _pongs, BinaryPrimitives.ReadInt32BigEndian(content));
                    break;
                case FrameKind.Text or FrameKind.Continuation:
                    message.Write(content);
                    if ((head[0] & LastFrame) != 0) return message.ToArray();
                    break;
            }
        }
    }

    private async ValueTask<byte[]> ReadAsync(int count, CancellationToken cancellation)
    {
        var bytes = new byte[count];
        await stream.ReadExactlyAsync(bytes, cancellation);
        return bytes;
    }
}
