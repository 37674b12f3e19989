using Brindlemor.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests;

/// <summary>
/// Pictures of the game for people to look at, all in artifacts/pictures. They take longer than all other tests, so they are taken only
/// by "./test --pictures", or "./test --pictures market,storage" for some of them.
/// </summary>
internal static class Pictures
{
    /// <summary>The trait of their tests.</summary>
    public const string Kind = "Pictures";

    private static readonly string[]? Wanted = Environment.GetEnvironmentVariable("PICTURES")?.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <param name="names">What may be asked for alone; without any, the test runs only when everything is wanted.</param>
    public static void SkipUnlessWanted(params IEnumerable<string> names)
    {
        Assert.SkipUnless(Wanted is [] || names.Any(IsWanted), "./test --pictures takes them");
        Assert.SkipUnless(Display.IsThere, "There is no display");
    }

    public static bool IsWanted(string name) => Wanted is [] || Wanted?.Contains(name) == true;

    public static string FileFor(string name) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../artifacts/pictures")).FullName, $"{name}.png");
}
