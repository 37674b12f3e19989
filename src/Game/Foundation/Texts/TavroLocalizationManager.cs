using System.Globalization;
using System.Xml.Linq;

namespace Brindlemor.Game.Foundation.Texts;

public interface ITextProvider
{
    /// <summary>The text of an id; what is no id comes back unchanged.</summary>
    string GetText(string? textId);
}

public interface ILocalizationManager : IServiceManager
{
    CultureInfo Culture { get; set; }

    /// <summary>Where the culture's other texts lie among the built-in resources.</summary>
    string AssetsFolderPath { get; }
}

/// <summary>The table of texts in the player's language.</summary>
public sealed class TavroLocalizationManager : TavroServiceManager, ILocalizationManager, ITextProvider
{
    private readonly Dictionary<string, string> _texts = new(1024);
    private CultureInfo _culture = CultureInfo.InvariantCulture;

    public override string Name => "LocalizationManager";

    public string AssetsFolderPath { get; private set; } = "";

    public CultureInfo Culture
    {
        get => _culture;
        set
        {
            value ??= CultureInfo.InvariantCulture;
            if (value.Equals(_culture)) return;
            _culture = value;
            // Numbers and capitals follow the texts: on a Turkish system an English "building" would become "BUİLDİNG".
            CultureInfo.CurrentCulture = value;
            Reload();
        }
    }

    public void Reload()
    {
        Clear();
        AssetsFolderPath = "Localization/" + (_culture.Name.Length > 0 ? _culture.Name : "Invariant");
        try
        {
            var document = AppTools!.FileSystem.GetFolder(FolderId.ApplicationResources).ReadXml(AssetsFolderPath + "/Text");
            if (document.Root is { Name.LocalName: "Text" } root) Read(root, "");
            Console.Log(this, "New culture set: {0} ({1})", _culture.EnglishName, _culture.Name);
        }
        catch (Exception exception)
        {
            Console.LogException(this, exception);
            Console.LogWarning(this, "Failed to read text data for culture: {0} ({1})", _culture.EnglishName, _culture.Name);
        }
    }

    public void Clear() => _texts.Clear();

    public string GetText(string? textId) =>
        string.IsNullOrEmpty(textId) ? "" : _texts.GetValueOrDefault(textId.ToLowerInvariant()) ?? textId;

    public string GetFormattedText(string? formattedTextId, params object?[] args)
    {
        if (string.IsNullOrEmpty(formattedTextId)) return "";
        return _texts.TryGetValue(formattedTextId, out var format) ? string.Format(_culture, format, args) : formattedTextId;
    }

    // Groups come first, so an entry of a group wins over one of the same id beside it.
    private void Read(XElement element, string prefix)
    {
        foreach (var group in element.Elements("StringGroup")) Read(group, IdOf(group, prefix));
        foreach (var text in element.Elements("String"))
        {
            var id = IdOf(text, prefix);
            if (!_texts.TryAdd(id, text.Value)) Console.LogWarning(this, "The key '{0}' already present in dictionary, skipping", id);
        }
    }

    private static string IdOf(XElement element, string prefix)
    {
        var id = (string?)element.Attribute("id") ?? "";
        return prefix.Length == 0 || id.Length == 0 ? prefix + id : $"{prefix}.{id}";
    }
}
