using System.Globalization;
using System.Runtime.CompilerServices;

namespace Brindlemor.Tests;

/// <summary>Tests read what the game says, so it speaks English unless one asks for more. Clocks and numbers stay those of the computer.</summary>
internal static class TestLanguage
{
    [ModuleInitializer]
    public static void SpeakEnglish() => CultureInfo.CurrentUICulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.GetCultureInfo("en-US");
}
