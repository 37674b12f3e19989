using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Brindlemor.Engine.Web;

/// <summary>
/// One connection to a web socket, for one use. Its events come from threads of its own, one after another,
/// and the last is always <see cref="Closed"/>, also when the server could not be reached.
/// </summary>
public sealed class WebSocketClient(string address) : IDisposable
{
    public const int NormalClosure = 1000;

    /// <summary>A connection that was never there, or broke.</summary>
    public const int AbnormalClosure = 1006;

    private const int LargestMessage = 4 << 20;
    private const int MostWaiting = 1000;

    private static readonly TimeSpan TimeToConnect = TimeSpan.FromSeconds(15);
    private static readonly TimeSpan TimeToClose = TimeSpan.FromSeconds(3);

    private readonly ClientWebSocket _socket = new();
    private readonly Channel<string> _outgoing = Channel.CreateUnbounded<string>();
    private readonly SemaphoreSlim _room = new(MostWaiting);
    private readonly CancellationTokenSource _life = new();
    private readonly ManualResetEventSlim _ended = new();
    private volatile bool _isConnecting;
    private volatile int _closeCode;

    public event Action? Opened;

    /// <summary>Tells the code and the reason, the server's or those of <see cref="Close"/>.</summary>
    public event Action<int, string>? Closed;

    public event Action<string>? Failed;

    /// <summary>Each message has to be followed by <see cref="MakeRoom"/>: when many wait for that, the server has to wait, too.</summary>
    public event Action<WebSocketMessageType, string>? Received;

    /// <summary>Something came over the line, be it only a ping, which no other event shows.</summary>
    public event Action? Heard;

    /// <summary>It is not known yet how the attempt ends. When this turns false, an event has told.</summary>
    public bool IsConnecting => _isConnecting;

    public bool IsOpen => _socket.State == WebSocketState.Open && _closeCode == 0;

    public void Connect()
    {
        _isConnecting = true;
        Task.Run(Live);
    }

    /// <summary>Sends a text as soon as what was sent before it is on its way.</summary>
    public void Send(string text) => _outgoing.Writer.TryWrite(text);

    /// <summary>A message that was received has been dealt with.</summary>
    public void MakeRoom() => _room.Release();

    /// <summary>Closes the connection after what was sent. A server that does not answer is left after some seconds.</summary>
    /// <param name="wait">Returns only when the connection is closed.</param>
    public void Close(int code = NormalClosure, bool wait = false)
    {
        if (_ended.IsSet) return;
        if (_closeCode == 0) _closeCode = code;
        _outgoing.Writer.TryComplete();
        _life.CancelAfter(_isConnecting ? TimeSpan.Zero : TimeToClose);
        if (wait) _ended.Wait(2 * TimeToClose);
    }

    public void Dispose() => Close();

    private async Task Live()
    {
        var (code, reason) = (AbnormalClosure, "");
        try
        {
            await Dial();
            Opened?.Invoke();
            _isConnecting = false;
            var sending = SendAll();
            (code, reason) = await Listen();
            // The answer to the server's good-bye may come too late, which no longer matters.
            await Task.WhenAny(sending);
        }
        catch (Exception exception)
        {
            if (_closeCode == 0) Failed?.Invoke(exception.GetBaseException().Message);
        }
        finally
        {
            await _life.CancelAsync();
            _socket.Dispose();
            _ended.Set();
            Closed?.Invoke(_closeCode != 0 ? _closeCode : code, reason);
            _isConnecting = false;
        }
    }

    private async Task Dial()
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var url) || (url.Scheme != Uri.UriSchemeWs && url.Scheme != Uri.UriSchemeWss))
            throw new ArgumentException($"This is no address of a web socket: '{address.Split('?')[0]}'");

        using var line = new HttpMessageInvoker(new SocketsHttpHandler
        {
            Proxy = new Proxy(),
            ConnectCallback = (context, token) => HeardStream.Open(context.DnsEndPoint, () => Heard?.Invoke(), token),
        });
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(_life.Token);
        patience.CancelAfter(TimeToConnect);
        await _socket.ConnectAsync(url, line, patience.Token);
    }

    private async Task SendAll()
    {
        await foreach (var text in _outgoing.Reader.ReadAllAsync(_life.Token))
        {
            await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, _life.Token);
        }
        await _socket.CloseOutputAsync((WebSocketCloseStatus)(_closeCode != 0 ? _closeCode : NormalClosure), null, _life.Token);
    }

    /// <summary>Receives messages until the server closes the connection, and tells how it did.</summary>
    private async Task<(int Code, string Reason)> Listen()
    {
        var part = new byte[16 << 10];
        var message = new MemoryStream();
        while (true)
        {
            var received = await _socket.ReceiveAsync(part.AsMemory(), _life.Token);
            if (received.MessageType == WebSocketMessageType.Close)
            {
                // What is still to be sent must not hold up the end.
                _outgoing.Writer.TryComplete();
                _life.CancelAfter(TimeToClose);
                return ((int)_socket.CloseStatus!, _socket.CloseStatusDescription ?? "");
            }
            message.Write(part, 0, received.Count);
            if (message.Length > LargestMessage) throw new InvalidDataException($"A message is larger than {LargestMessage} bytes");
            if (!received.EndOfMessage) continue;
            await _room.WaitAsync(_life.Token);
            Received?.Invoke(received.MessageType, Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length));
            message.SetLength(0);
        }
    }
}
