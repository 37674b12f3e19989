using System.ComponentModel;
using System.Diagnostics;

namespace Brindlemor.Engine.Platform;

/// <summary>Addresses that the player's browser or mail program opens.</summary>
public static class Links
{
    /// <summary>Opens a page or a new mail. Any other address may start a program, and is left alone.</summary>
    /// <returns>Whether there was something to open, and something to open it with.</returns>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("http" or "https" or "mailto")) return false;
        try
        {
            Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or FileNotFoundException)
        {
            return false;
        }
    }
}
