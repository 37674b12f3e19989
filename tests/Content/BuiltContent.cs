using System.Runtime.CompilerServices;
using Brindlemor.Content;
using Brindlemor.Engine.Bundles;

namespace Brindlemor.Tests.Content;

/// <summary>The content as the build laid it beside the tests, and the sources it was made from.</summary>
internal static class BuiltContent
{
    public static readonly string Resources = Path.Combine(AppContext.BaseDirectory, "resources");

    public static readonly ContentSources Sources = new(Path.Combine(Repository(), "content"));

    public static string Server(string path) => Path.Combine(AppContext.BaseDirectory, "server", "v1", "windows", path);

    public static ResourceBundle OpenBundle() => new("main", File.ReadAllBytes(Server("assetbundles/main")));

    public static string Repository([CallerFilePath] string file = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "../.."));
}
