using Brindlemor.LocalServer;

// Serves until somebody ends it. The game starts the same servers inside itself.
if (args is not [var content, var world, ..])
{
    Console.Error.WriteLine("Usage: Brindlemor.LocalServer <content folder> <world folder> [port]");
    return 1;
}

using var servers = LocalServers.Start(new LocalServerOptions
{
    ContentFolder = content,
    WorldFolder = world,
    Port = args.Length > 2 && int.TryParse(args[2], out var port) ? port : 0,
});
Console.WriteLine(servers.Address);

using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, key) =>
{
    key.Cancel = true;
    end.Set();
};
end.Wait();
servers.SayGoodbye();
return 0;
