namespace Brindlemor.Engine.Platform;

/// <summary>Switches the graphics card's smoothing of edges. The window has to be made for it.</summary>
internal sealed unsafe class SmoothEdges
{
    private const uint Multisample = 0x809D;

    private readonly delegate* unmanaged<uint, void> _enable = (delegate* unmanaged<uint, void>)DriverCalls.Find("glEnable");
    private readonly delegate* unmanaged<uint, void> _disable = (delegate* unmanaged<uint, void>)DriverCalls.Find("glDisable");
    private bool _isOn = true;

    public void Set(bool isOn)
    {
        if (_isOn == isOn || _enable == null || _disable == null) return;
        _isOn = isOn;
        if (isOn) _enable(Multisample);
        else _disable(Multisample);
    }
}
