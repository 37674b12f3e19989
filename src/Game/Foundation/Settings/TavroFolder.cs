using System.Xml;
using System.Xml.Linq;
using Brindlemor.Engine.Files;

namespace Brindlemor.Game.Foundation.Settings;

public interface IDataFolder
{
    string ReadText(string filePath);

    XDocument ReadXml(string filePath)
    {
        // A text that comes from outside must not make the parser read other files, nor grow without end.
        using var reader = XmlReader.Create(new StringReader(ReadText(filePath)), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader);
    }
}

public interface IMutableFolder : IDataFolder
{
    string GetFullPath(string filePath);
}

/// <param name="basePath">Empty for the folder in which the program runs.</param>
public sealed class TavroMutableFolder(string? basePath) : IMutableFolder
{
    // With a separator at its end, so that no neighbor whose name begins alike counts as inside.
    private readonly string _basePath = Path.GetFullPath(
        string.IsNullOrEmpty(basePath) ? "./" : Path.EndsInDirectorySeparator(basePath) ? basePath : basePath + "/");

    public string GetFullPath(string filePath)
    {
        var full = Path.GetFullPath(filePath, _basePath);
        return full.StartsWith(_basePath, StringComparison.Ordinal)
            ? full
            : throw new IOException($"'{filePath}' does not lie in the folder '{_basePath}'");
    }

    public string ReadText(string filePath) => File.ReadAllText(GetFullPath(filePath));
}

public sealed class TavroResources : IDataFolder
{
    public static readonly TavroResources BuiltIn = new();

    public string ReadText(string filePath) => ResourceFolder.BuiltIn.ReadText(filePath);
}
