using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Engine.Files;

public sealed class FilesTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();
    private readonly List<string> _told = [];
    private readonly Log _log = new();
    private readonly TestClock _clock = new();

    public FilesTests() => _log.Written += (_, text) => _told.Add(text);

    private string PreferencesFile => _folder["data/preferences.json"];

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Preferences_last_from_one_start_to_the_next()
    {
        using (var first = Preferences())
        {
            first.Set("name", "Бриндл \"M\"");
            first.Set("volume", 0.1f);
            first.Set("on", 1);
            first.Set("gone", 5);
            first.Remove("gone");
        }
        using var second = Preferences();
        Assert.Equal("Бриндл \"M\"", second.GetString("name"));
        Assert.Equal((0.1f, 1, 1f), (second.GetFloat("volume"), second.GetInt("on"), second.GetFloat("on")));
        Assert.Equal((false, "", 0), (second.Contains("gone"), second.GetString("gone"), second.GetInt("name")));
        Assert.Empty(_told);
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(PreferencesFile));
    }

    [Fact]
    public void A_change_is_on_the_disk_a_moment_later_whatever_happens_to_the_program()
    {
        var left = Preferences();
        for (var i = 0; i <= 100; i++) left.Set("slider", i);
        _clock.Advance(0.2);

        using var next = Preferences();
        Assert.Equal(100, next.GetInt("slider"));
    }

    [Theory]
    [InlineData("{\"name\": \"half")]
    [InlineData("")]
    [InlineData("null")]
    public void A_damaged_file_is_kept_aside_and_told_of(string content)
    {
        for (var i = 0; i < 2; i++)
        {
            Directory.CreateDirectory(_folder["data"]);
            File.WriteAllText(PreferencesFile, content + new string(' ', i));
            using var preferences = Preferences();
            Assert.Equal((false, true), (preferences.Contains("name"), preferences.IsLost));
            preferences.Set("name", "new");
        }
        Assert.Equal(2, _told.Count);
        Assert.Contains(PreferencesFile, _told[0]);
        Assert.Equal([content, content + " "], Directory.GetFiles(_folder["data"], "*.damaged*").Order().Select(File.ReadAllText));
    }

    [Fact]
    public void On_a_full_disk_the_old_file_stays_and_no_half_of_the_new_one()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a disk that is always full");
        var path = _folder["file"];
        SafeFile.Write(path, [1]);
        File.CreateSymbolicLink($"{path}.new", "/dev/full");
        Assert.Contains("No space left", Assert.Throws<IOException>(() => SafeFile.Write(path, new byte[100_000])).Message);
        Assert.Equal([path], Directory.GetFileSystemEntries(_folder.Path));
        Assert.Equal([1], File.ReadAllBytes(path));
    }

    [Fact]
    public void Resources_are_found_by_their_path_without_extension_and_only_inside_their_folder()
    {
        Directory.CreateDirectory(_folder["resources/Localization/en-US"]);
        File.WriteAllText(_folder["resources/Localization/en-US/Text.xml"], "<Text/>");
        File.WriteAllText(_folder["secret.txt"], "secret");
        var resources = new ResourceFolder(_folder["resources"]);
        Assert.Equal("<Text/>", resources.ReadText("Localization/en-US/Text"));
        string[] wrong =
        [
            "Localization/en-US/Tex", "Localization/fr-FR/Text", "Localization/en-US/", "*", "",
            "../secret", "..\\secret", "Localization/../../secret", _folder["secret"],
        ];
        foreach (var path in wrong)
        {
            Assert.Contains($"'{path}'", Assert.ThrowsAny<IOException>(() => resources.ReadText(path)).Message);
        }
    }

    private Preferences Preferences() => new(PreferencesFile, _clock, _log);
}
