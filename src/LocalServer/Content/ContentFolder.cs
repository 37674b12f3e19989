using Brindlemor.LocalServer.World.Map;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;

namespace Brindlemor.LocalServer.Content;

/// <summary>Serves the files of a content folder as they lie there, and the map of the world.</summary>
internal sealed class ContentFolder(string folder, Land land) : IDisposable
{
    private readonly PhysicalFileProvider _files = new(Path.GetFullPath(folder));

    public string MapHash => land.MapHash;
    public string MapPath => $"/map/{land.MapHash}.csv";

    public async System.Threading.Tasks.Task SendAsync(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (path == MapPath)
        {
            context.Response.ContentLength = land.MapFile.Length;
            await context.Response.Body.WriteAsync(land.MapFile);
        }
        else if (_files.GetFileInfo(path) is { Exists: true } file)
        {
            context.Response.ContentLength = file.Length;
            await context.Response.SendFileAsync(file);
        }
        else
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
    }

    public void Dispose() => _files.Dispose();
}
