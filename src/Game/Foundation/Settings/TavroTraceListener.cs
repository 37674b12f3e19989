using System.Diagnostics;
using System.Text;

namespace Brindlemor.Game.Foundation.Settings;

/// <summary>Hands what libraries trace on to the log, line by line.</summary>
public sealed class TavroTraceListener(IConsole console) : TraceListener("Debug")
{
    private readonly StringBuilder _line = new();

    public override void Write(string? message) => _line.Append(message);

    public override void WriteLine(string? message)
    {
        console.Log("{0}", _line.Append(message).ToString());
        _line.Clear();
    }
}
