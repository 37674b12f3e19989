using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Platform;

/// <summary>Switches the graphics card's smoothing of edges, for which the library has no call. The window has to be made for it.</summary>
internal sealed unsafe class SmoothEdges
{
    private const uint Multisample = 0x809D;

    private readonly delegate* unmanaged<uint, void> _enable, _disable;
    private bool _isOn = true;

    public SmoothEdges()
    {
        var library = OperatingSystem.IsWindows()
            ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        if (!NativeLibrary.TryLoad(library, out var graphics)) return;
        if (!NativeLibrary.TryGetExport(graphics, "glEnable", out var enable) || !NativeLibrary.TryGetExport(graphics, "glDisable", out var disable)) return;
        _enable = (delegate* unmanaged<uint, void>)enable;
        _disable = (delegate* unmanaged<uint, void>)disable;
    }

    public void Set(bool isOn)
    {
        if (_isOn == isOn || _enable == null) return;
        _isOn = isOn;
        if (isOn) _enable(Multisample);
        else _disable(Multisample);
    }
}
