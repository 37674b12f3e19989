using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

public sealed class DeviceTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();
    private readonly Log _log = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void The_device_keeps_its_id_and_gets_another_one_only_when_the_file_is_damaged()
    {
        var id = Device().Id;
        Assert.Matches("^[0-9a-f]{32}$", id);
        Assert.Equal(id, Device().Id);

        File.WriteAllText(_folder["data/device"], "");
        var next = Device().Id;
        Assert.Matches("^[0-9a-f]{32}$", next);
        Assert.NotEqual(id, next);
        Assert.Equal(next, Device().Id);
    }

    [Fact]
    public void Every_operator_of_servers_knows_the_device_by_another_id()
    {
        var device = Device();
        var ids = new[] { null, "http://one.example", "https://one.example:8443", "https://one.example/west", "https://two.example" }.Select(IdAt).ToArray();
        Assert.Equal(ids.Length, ids.Distinct().Count());
        Assert.All(ids, id => Assert.Matches("^[0-9a-f]{32}$", id));
        // A server that learns to encrypt, or whose address is written otherwise, knows the player again.
        Assert.Equal(ids[1], IdAt("https://One.example/"));

        string IdAt(string? server)
        {
            device.Server = server == null ? null : new Uri(server);
            return device.Id;
        }
    }

    [Theory]
    [InlineData(null, "")]
    [InlineData("http://one.example", "one.example/")]
    [InlineData("https://ann:secret@One.example:443/?key=secret", "one.example/")]
    [InlineData("https://one.example:8443/west/", "one.example:8443/west/")]
    public void Settings_of_one_server_are_found_again_however_its_address_is_written(string? server, string prefix)
    {
        var device = Device();
        device.Server = server == null ? null : new Uri(server);
        Assert.Equal(prefix, device.SettingsPrefix);
    }

    [Fact]
    public void Only_pages_and_mails_are_opened()
    {
        if (!OperatingSystem.IsLinux()) return;
        var browser = _folder["xdg-open"];
        var opened = _folder["opened"];
        File.WriteAllText(browser, $"#!/bin/sh\necho \"$*\" >> '{opened}'\n");
        File.SetUnixFileMode(browser, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var path = Environment.GetEnvironmentVariable("PATH");
        Environment.SetEnvironmentVariable("PATH", $"{_folder.Path}:{path}");
        try
        {
            foreach (var address in new[] { "file:///etc/passwd", "/bin/sh", "--help", "javascript:alert(1)", "steam://run/1", "example.com", "" })
                Assert.False(Links.Open(address));
            string[] allowed = ["https://example.com/a?b=c%20d", "mailto:king@example.com"];
            foreach (var address in allowed) Assert.True(Links.Open(address));
            Patience.Sees(() => File.Exists(opened) && File.ReadAllLines(opened).Length == 2);
            Assert.Equal(allowed.Order(), File.ReadAllLines(opened).Order());
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }

    private Device Device() => new(Folders.Below(_folder.Path), _log);
}
