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

public sealed class TavroMutableFolder(string basePath) : IMutableFolder
{
    public string GetFullPath(string filePath)
    {
        var full = Path.GetFullPath(Path.Combine(basePath, filePath));
        return full.StartsWith(Path.GetFullPath(basePath) + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? full
            : throw new IOException($"'{filePath}' does not lie in the folder '{basePath}'");
    }

    public string ReadText(string filePath) => File.ReadAllText(GetFullPath(filePath));
}

public sealed class TavroResources : IDataFolder
{
    public static readonly TavroResources BuiltIn = new();

    public string ReadText(string filePath) => ResourceFolder.BuiltIn.ReadText(filePath);
}
