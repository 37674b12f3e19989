/*
 * Answers a request with the file that its path names inside one folder, or with 404.
 */
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;

namespace Brindlemor.LocalServer.Content;

/// <summary>Serves the files of a content folder as they lie there.</summary>
internal sealed class ContentFolder(string folder) : IDisposable
{
    /// <summary>
    /// The provider accepts absolute paths only, so a relative folder is resolved against the
    /// working directory first.
    /// </summary>
    private readonly PhysicalFileProvider _files = new(Path.GetFullPath(folder));

    public async System.Threading.Tasks.Task SendAsync(HttpContext context)
    {
        // A directory does not count as an existing file and gets 404 too.
        if (_files.GetFileInfo(context.Request.Path.Value ?? "") is { Exists: true } file)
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
