/*
 * Keeps values by key in the stage's preferences, with one pair of overloads for each supported
 * type. GetValue reads the value first and then reports through HasValue whether the key exists.
 * Callers need that returned bool to tell a stored 0 or false from a missing key.
 */
namespace Brindlemor.Game.Foundation.Settings;

/// <summary>What the game remembers from one start to the next, by key.</summary>
public interface IUserSettings : IServiceManager
{
    void SetValue(string valueName, string value);
    void SetValue(string valueName, float value);
    void SetValue(string valueName, int value);
    void SetValue(string valueName, bool value);

    /// <summary>False, and an empty value, when there is no such key.</summary>
    bool GetValue(string valueName, out string value);
    bool GetValue(string valueName, out float value);
    bool GetValue(string valueName, out int value);
    bool GetValue(string valueName, out bool value);
    bool HasValue(string valueName);
    void RemoveValue(string valueName);
}

public sealed class TavroUserSettings : TavroServiceManager, IUserSettings
{
    public override string Name => "UserSettings";

    public void SetValue(string valueName, string value) => Stage.Preferences.Set(valueName, value);
    public void SetValue(string valueName, float value) => Stage.Preferences.Set(valueName, value);
    public void SetValue(string valueName, int value) => Stage.Preferences.Set(valueName, value);
    /// <summary>
    /// Kept as an int, 1 or 0; the bool GetValue relies on this form.
    /// </summary>
    public void SetValue(string valueName, bool value) => Stage.Preferences.Set(valueName, value ? 1 : 0);

    public bool GetValue(string valueName, out string value)
    {
        value = Stage.Preferences.GetString(valueName);
        // Only the key is checked, not whether the value under it was stored as a string; the
        // other overloads do the same.
        return HasValue(valueName);
    }

    public bool GetValue(string valueName, out float value)
    {
        value = Stage.Preferences.GetFloat(valueName);
        return HasValue(valueName);
    }

    public bool GetValue(string valueName, out int value)
    {
        value = Stage.Preferences.GetInt(valueName);
        return HasValue(valueName);
    }

    public bool GetValue(string valueName, out bool value)
    {
        // Any int but 0 reads as true: 1 and 5 give true, 0 gives false. A missing key still has
        // to be told from a stored false by the returned bool.
        value = Stage.Preferences.GetInt(valueName) != 0;
        return HasValue(valueName);
    }

    /// <summary>
    /// Asks for the key rather than the value, so a stored 0 or false counts as present.
    /// </summary>
    public bool HasValue(string valueName) => Stage.Preferences.Contains(valueName);

    public void RemoveValue(string valueName) => Stage.Preferences.Remove(valueName);

    /// <summary>
    /// Empties the preferences as a whole, not key by key. It is not in IUserSettings, so callers
    /// need the class itself to reach it.
    /// </summary>
    public void Clear() => Stage.Preferences.Clear();
}
