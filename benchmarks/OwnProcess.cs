using System.Diagnostics;

namespace Brindlemor.Benchmarks;

/// <summary>A benchmark in a fresh process, so that it finds nothing warm and nothing left over from the last one.</summary>
internal static class OwnProcess
{
    public static void Run(string benchmark, params ReadOnlySpan<(string Name, string Value)> environment)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!);
        // The program may have been started by name or through the runtime.
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath!).Equals("dotnet", StringComparison.Ordinal))
            start.ArgumentList.Add(typeof(OwnProcess).Assembly.Location);
        start.ArgumentList.Add(benchmark);
        foreach (var (name, value) in environment) start.Environment[name] = value;
        using var process = Process.Start(start)!;
        process.WaitForExit();
    }
}
