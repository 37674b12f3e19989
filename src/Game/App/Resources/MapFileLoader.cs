using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Web;

namespace Brindlemor.Game.App.Resources;

/// <summary>
/// Fetches the map of a world: one row for each cell, with its place and its terrain. The latest map is kept, so it is downloaded only
/// when it has changed.
/// </summary>
public sealed class MapFileLoader : TavroAsyncOperation, IRemoteResourceLoader<TileMapData>
{
    private const char Separator = ';';
    private const int RowsPerFrame = 1000;
    private const string Ending = ".txt";

    private readonly TileIdRect _worldRect;
    private WebExchange? _download;

    private MapFileLoader(string url, string hash, GameInfo gameInfo)
        : base("MapFileLoader")
    {
        Url = url;
        Hash = hash;
        _worldRect = gameInfo.Map.MaxRect;
    }

    public string Url { get; }
    public string Hash { get; }

    /// <summary>The cells, each with the number of its row for an id. None when the world has no such file.</summary>
    public TileMapData? Result { get; private set; }

    public override float Progress => _download?.Progress ?? 1;

    /// <summary>Some servers name the map by its SHA-256. What others mean by their hash is theirs to know.</summary>
    private bool HasContentHash => Hash.Length == 2 * SHA256.HashSizeInBytes && Hash.All(char.IsAsciiHexDigit);

    /// <summary>Two servers may call two maps alike, unless they call them by their content.</summary>
    private string FileName => (HasContentHash ? Hash : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Url} {Hash}")))) + Ending;

    private string Folder => Path.Combine(Owner.Stage.Folders.Cache, "TileMap");

    public static MapFileLoader DownloadOrGetFromCache(string url, string hash, GameInfo gameInfo)
    {
        ArgumentNullException.ThrowIfNull(gameInfo);
        return new MapFileLoader(url, hash, gameInfo);
    }

    protected override IEnumerator Execute()
    {
        if (string.IsNullOrEmpty(Url) || string.IsNullOrEmpty(Hash))
        {
            Success();
            yield break;
        }

        var path = Path.Combine(Folder, FileName);
        if (File.Exists(path))
        {
            var reading = new SafeRun(Read(() => ReadKept(path)),
                e => Owner.Stage.Log.Warn($"\"{path}\" is of no use and will be downloaded again: {e.Message}"));
            yield return reading;
            if (!reading.HasFailed)
            {
                Success();
                yield break;
            }
        }

        using var download = _download = Owner.Stage.Web.Get(Url);
        yield return download;
        if (download.Error != "")
        {
            Fail(download.Error);
            yield break;
        }
        // A server that answers with something else has failed like one that doesn't answer.
        var parsing = new SafeRun(Read(() => download.Bytes), e => Fail(e.Message));
        yield return parsing;
        if (parsing.HasFailed) yield break;
        // What broke off on its way will do for now, but the next start asks for it again.
        if (IsWhole(download.Bytes)) Keep(path, download.Bytes);
        else Owner.Stage.Log.Warn($"The map of the world is not the one that \"{Hash}\" stands for");
        Success();
    }

    private bool IsWhole(byte[] content) => !HasContentHash
        || Hash.Equals(Convert.ToHexStringLower(SHA256.HashData(content)), StringComparison.OrdinalIgnoreCase);

    private byte[] ReadKept(string path)
    {
        var content = File.ReadAllBytes(path);
        return IsWhole(content) ? content : throw new InvalidDataException("it has changed");
    }

    private IEnumerator Read(Func<byte[]> open)
    {
        using var reader = new CsvFileReader(new MemoryStream(open()), Separator);
        var result = new TileMapData();
        var row = new CsvRow();
        var hasCells = false;
        for (var id = 1; reader.ReadRow(row);)
        {
            if (row.Count == 3)
            {
                hasCells = true;
                var position = new TileId(Number(row, 0, id), Number(row, 1, id));
                var type = TypeOf(Number(row, 2, id));
                if (_worldRect.Contains(position)) result.AddTile(new TileInfoData { Id = id, Position = position, Type = type });
            }
            if (++id % RowsPerFrame == 0) yield return null;
        }
        if (!hasCells) throw new InvalidDataException("The map of the world holds no cells");
        if (row.LineText != null && !reader.EndOfStream) Owner.Stage.Log.Warn("The map of the world goes on behind an empty line, that part is left out");
        Result = result;
    }

    private static short Number(CsvRow row, int field, int id) =>
        short.TryParse(row[field], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new InvalidDataException($"Row {id} of the map of the world is damaged: '{row.LineText}'");

    // Ridges come with the cells that the server sends; what the file calls one has no shape.
    private static TileTypeId TypeOf(int code) => code is >= 0 and < (int)TileTypeId.Desert ? (TileTypeId)(code + 1) : TileTypeId.Undefined;

    /// <summary>Only the latest map stays, and the others go when it is safe.</summary>
    private void Keep(string path, byte[] content)
    {
        try
        {
            SafeFile.Write(path, content);
            foreach (var old in Directory.GetFiles(Folder, "*" + Ending).Where(file => file != path)) File.Delete(old);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game has what it needs; next time it downloads again.
            Owner.Stage.Log.Warn($"\"{path}\" can't be written: {exception.Message}");
        }
    }
}
