using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>
/// The graphics library notes 16 keys between two frames and forgets the others, and it doesn't tell which letters came before a Tab. A
/// password manager types a whole login while a slow frame lasts. So on Linux the display server's messages wait here for a frame that has
/// room for them, and keys that lead to another field get one of their own.
/// </summary>
internal static unsafe partial class KeyPace
{
    private const byte Pressed = 2;
    private const byte Released = 3;
    private const int MostPresses = 14;

    // Milliseconds.
    private const uint LongestPause = 1000;

    // As the keyboards of all systems with this display server number them.
    private const int Tab = 23;
    private const int Enter = 36;
    private const int NumberEnter = 104;

    private static readonly nint Reader = (nint)(delegate* unmanaged<nint, nint, byte*, int>)&Read;
    private static readonly List<Message> Waiting = [];
    private static readonly Lock Gate = new();
    private static delegate* unmanaged<nint, nint, byte*, int> _read;
    private static nint _display;
    private static uint _lastTime;
    private static uint _time;
    private static int _room = MostPresses;

    /// <summary>Watches the keys of the window that was just opened.</summary>
    public static void Follow(nint display)
    {
        lock (Gate) Waiting.Clear();
        _display = display;
        WindowMessages.ReadFirst(display, Pressed, Released, Reader, ref _read);
    }

    /// <summary>The keys of a frame have been read: there is room for the next ones.</summary>
    public static void GoOn()
    {
        Message[] next;
        lock (Gate)
        {
            (_room, var count) = (MostPresses, 0);
            while (count < Waiting.Count && FindsRoom(Waiting[count])) count++;
            if (count == 0) return;
            next = [.. Waiting[..count]];
            Waiting.RemoveRange(0, count);
        }
        // Each goes before all others, so the first comes last. Outside of the lock: the library has one of its own, which it holds while it reads.
        Array.Reverse(next);
        foreach (var message in next) XPutBackEvent(_display, &message);
    }

    [UnmanagedCallersOnly]
    private static int Read(nint display, nint result, byte* message)
    {
        var isWanted = _read(display, result, message);
        if (isWanted == 0) return 0;
        lock (Gate)
        {
            Date(ref *(Message*)result);
            if (Waiting.Count == 0 && FindsRoom(*(Message*)result)) return isWanted;
            Waiting.Add(*(Message*)result);
            return 0;
        }
    }

    /// <summary>
    /// The graphics library drops a press that is dated before the last one of its key. The server's clock begins anew every 50 days, and after half
    /// of them nobody can tell what was before. So keys get a clock of their own, which stands still while nobody types.
    /// </summary>
    private static void Date(ref Message message)
    {
        var time = (uint)message.Time;
        _time += Math.Min(time - _lastTime, LongestPause);
        _lastTime = time;
        message.Time = _time;
    }

    private static bool FindsRoom(in Message message)
    {
        if (message.Type != Pressed) return true;
        var isAlone = message.Key is Tab or Enter or NumberEnter;
        if (isAlone ? _room < MostPresses : _room == 0) return false;
        _room = isAlone ? 0 : _room - 1;
        return true;
    }

    [LibraryImport("libX11.so.6")]
    private static partial void XPutBackEvent(nint display, Message* message);

    /// <summary>As the library hands it on, of which little matters here.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Message
    {
        [FieldOffset(0)]
        public int Type;

        [FieldOffset(56)]
        public nuint Time;

        [FieldOffset(84)]
        public int Key;
    }
}
