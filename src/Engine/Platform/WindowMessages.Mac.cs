using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Input;
using static Raylib_cs.Raylib;

namespace Brindlemor.Engine.Platform;

// macOS: its events, which it shows to whoever asks before it hands them to the window.
internal static unsafe partial class WindowMessages
{
    private const string ObjectiveC = "/usr/lib/libobjc.dylib";

    // The numbers of the events; a mask has a bit for each.
    private const nuint LeftDown = 1;
    private const nuint LeftUp = 2;
    private const nuint RightDown = 3;
    private const nuint RightUp = 4;
    private const nuint KeyDown = 10;
    private const nuint KeyUp = 11;
    private const nuint ModifierChanged = 12;

    private static nint _type;
    private static nint _locationInWindow;
    private static bool _isFollowed;

    private static bool FollowMac()
    {
        // Events come for all windows of the program, so that once is enough.
        if (_isFollowed) return true;
        if (!NativeLibrary.TryLoad("/usr/lib/libSystem.dylib", out var system) || !NativeLibrary.TryGetExport(system, "_NSConcreteGlobalBlock", out var kind))
            return false;
        _type = GetSelector("type");
        _locationInWindow = GetSelector("locationInWindow");
        var size = (nuint*)NativeMemory.AllocZeroed(2, (nuint)sizeof(nuint));
        size[1] = (nuint)sizeof(Block);
        var block = (Block*)NativeMemory.Alloc((nuint)sizeof(Block));
        *block = new Block { Kind = kind, Flags = Block.IsGlobal, Call = &Hear, Size = size };
        const nuint Wanted = 1 << (int)LeftDown | 1 << (int)LeftUp | 1 << (int)RightDown | 1 << (int)RightUp
            | 1 << (int)KeyDown | 1 << (int)KeyUp | 1 << (int)ModifierChanged;
        return _isFollowed = Listen(GetClass("NSEvent"), GetSelector("addLocalMonitorForEventsMatchingMask:handler:"), Wanted, block) != 0;
    }

    [UnmanagedCallersOnly]
    private static nint Hear(Block* block, nint message)
    {
        var type = GetNumber(message, _type);
        if (type >= KeyDown)
        {
            // What one event writes at once, as dictation does, stays within the library's 16 characters.
            _readKeys(true);
            return message;
        }
        var (x, y) = GetPlace(message, _locationInWindow);
        var place = new Vector2((float)x, (float)(GetScreenHeight() - y));
        var isDown = type is LeftDown or RightDown;
        // The title bar belongs to the system.
        if (!isDown || place.Y >= 0) Add(type is LeftDown or LeftUp ? MouseButton.Left : MouseButton.Right, isDown, place);
        return message;
    }

    [LibraryImport(ObjectiveC, EntryPoint = "objc_getClass", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetClass(string name);

    [LibraryImport(ObjectiveC, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetSelector(string name);

    [LibraryImport(ObjectiveC, EntryPoint = "objc_msgSend")]
    private static partial nint Listen(nint target, nint selector, nuint mask, Block* handler);

    [LibraryImport(ObjectiveC, EntryPoint = "objc_msgSend")]
    private static partial nuint GetNumber(nint target, nint selector);

    [LibraryImport(ObjectiveC, EntryPoint = "objc_msgSend")]
    private static partial Point GetPlace(nint target, nint selector);

    private readonly record struct Point(double X, double Y);

    /// <summary>A function as the system's own language hands it round. A global one is never copied or freed.</summary>
    private struct Block
    {
        public const long IsGlobal = 1 << 28;

        public nint Kind;
        public long Flags;
        public delegate* unmanaged<Block*, nint, nint> Call;
        public nuint* Size;
    }
}
