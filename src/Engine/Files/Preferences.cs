using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlemor.Engine.Files;

/// <summary>
/// What the game remembers from one start to the next: texts and numbers by name. A change is on the disk a moment later;
/// without a file they last as long as the program.
/// </summary>
public sealed partial class Preferences : IDisposable
{
    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(0.2);
    private static readonly TimeSpan DelayAfterFailure = TimeSpan.FromSeconds(5);

    private readonly Log _log;
    private readonly ITimer _timer;
    private readonly Lock _lock = new();
    private readonly Lock _writing = new();
    private string? _path;
    private Dictionary<string, string>? _values;
    private bool _changed;

    public Preferences(string? path, TimeProvider clock, Log log)
    {
        _path = path;
        _log = log;
        _timer = clock.CreateTimer(_ => Save(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    /// <summary>They could not be read and begin anew, and the player hasn't heard of it.</summary>
    public bool IsLost { get; set; }

    // Read when first asked for: by then somebody listens to what the log has to tell.
    private Dictionary<string, string> Values => _values ??= Read();

    public bool Contains(string name)
    {
        lock (_lock) return Values.ContainsKey(name);
    }

    /// <summary>Empty when there is none.</summary>
    public string GetString(string name)
    {
        lock (_lock) return Values.GetValueOrDefault(name) ?? "";
    }

    /// <summary>0 when there is none, or no number.</summary>
    public int GetInt(string name) => int.TryParse(GetString(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <inheritdoc cref="GetInt"/>
    public float GetFloat(string name) => float.TryParse(GetString(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, float value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, string value)
    {
        lock (_lock)
        {
            if (Values.TryGetValue(name, out var last) && last == value) return;
            Values[name] = value;
            SaveSoon(Delay);
        }
    }

    public void Remove(string name)
    {
        lock (_lock)
        {
            if (Values.Remove(name)) SaveSoon(Delay);
        }
    }

    public void Clear()
    {
        lock (_lock)
        {
            if (Values.Count == 0) return;
            Values.Clear();
            SaveSoon(Delay);
        }
    }

    /// <summary>Writes at once what has changed.</summary>
    public void Save()
    {
        // Two writers would work on the same second file; the later one has the newer values.
        lock (_writing)
        {
            byte[] content;
            lock (_lock)
            {
                if (!_changed || _path == null) return;
                _changed = false;
                content = JsonSerializer.SerializeToUtf8Bytes(Values, Format.Default.DictionaryStringString);
            }
            try
            {
                SafeFile.Write(_path, content);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                lock (_lock) SaveSoon(DelayAfterFailure);
                _log.Fault($"The preferences can't be written to \"{_path}\"", exception);
            }
        }
    }

    public void Dispose()
    {
        _timer.Dispose();
        Save();
    }

    private void SaveSoon(TimeSpan delay)
    {
        // The first change starts the clock: a slider that never rests must not put it off for ever.
        if (!_changed) _timer.Change(delay, Timeout.InfiniteTimeSpan);
        _changed = true;
    }

    private Dictionary<string, string> Read()
    {
        if (!File.Exists(_path)) return [];
        try
        {
            return JsonSerializer.Deserialize(File.ReadAllBytes(_path), Format.Default.DictionaryStringString)
                ?? throw new JsonException("There is nothing in it");
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            SetAside(_path, exception.Message);
            return [];
        }
    }

    private void SetAside(string path, string reason)
    {
        IsLost = true;
        try
        {
            _log.Error($"The preferences in \"{path}\" can't be read and begin anew, the file is kept as \"{SafeFile.SetAside(path)}\": {reason}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // What can be neither read nor moved is not ours to overwrite.
            _path = null;
            _log.Error($"The preferences in \"{path}\" can't be read, changes last until the end of the game: {reason}");
        }
    }

    [JsonSerializable(typeof(Dictionary<string, string>))]
    [JsonSourceGenerationOptions(WriteIndented = true)]
    private sealed partial class Format : JsonSerializerContext;
}
