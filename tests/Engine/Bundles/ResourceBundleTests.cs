/*
 * Packs small zip archives in memory and checks what ResourceBundle reads from them and how it
 * refuses bad ones. Zip makes the bytes, which a test may cut or alter before opening them. The
 * failures must be InvalidDataException and name the bundle, file or template list concerned, so
 * the tests look for the quoted name in the message.
 */
using System.IO.Compression;
using Brindlemor.Engine.Bundles;
using Xunit;

namespace Brindlemor.Tests.Engine.Bundles;

public class ResourceBundleTests
{
    [Fact]
    public void Files_are_read_as_they_were_packed()
    {
        using var bundle = new ResourceBundle("main",
            Zip(("catalogues/Map.json", """{"name":"Map","templates":{"coasts":[{"model":"coast-0","kind":"TileRoads","height":1.5}]}}"""), ("a/b", "text")));

        Assert.Equal("text"u8.ToArray(), bundle.Read("a/b"));
        var coast = Assert.Single(bundle.ReadCatalogue("Map").TemplatesOf("coasts"));
        Assert.Equal(new CatalogueEntry("coast-0") { Kind = "TileRoads", Height = 1.5f }, coast);
        Assert.Contains("\"ridges\"", Assert.Throws<InvalidDataException>(() => bundle.ReadCatalogue("Map").TemplatesOf("ridges")).Message);
    }

    [Theory]
    [InlineData("../outside")]
    [InlineData("a/../../outside")]
    [InlineData("/outside")]
    [InlineData("C:/outside")]
    [InlineData("a\\b")]
    public void A_path_that_leaves_the_bundle_is_refused(string path)
    {
        // The constructor itself has to refuse the path, before any file is read.
        var error = Assert.Throws<InvalidDataException>(() => new ResourceBundle("main", Zip((path, "x"))));
        Assert.Contains("\"main\"", error.Message);
        Assert.Contains(path, error.Message);
    }

    [Fact]
    public void A_cut_bundle_and_a_damaged_file_are_named()
    {
        var content = Zip(("sounds/click.ogg", "0123456789012345678901234567890123456789"));
        // A zip archive ends with the record that leads to its directory, 22 bytes long here, so
        // cutting 30 bytes leaves nothing to open it by.
        Assert.Contains("\"main\"", Assert.Throws<InvalidDataException>(() => new ResourceBundle("main", content[..^30])).Message);

        // Changes the first byte of the content, which can be found because Zip stores without
        // compression. The directory stays whole, so the bundle still opens and the error appears
        // only when the file is read.
        content[content.AsSpan().IndexOf("0123456789"u8)] = (byte)'x';
        using var bundle = new ResourceBundle("main", content);
        Assert.Contains("\"sounds/click.ogg\"", Assert.Throws<InvalidDataException>(() => bundle.Read("sounds/click.ogg")).Message);
        Assert.Contains("\"sounds/none.ogg\"", Assert.Throws<InvalidDataException>(() => bundle.Read("sounds/none.ogg")).Message);
        Assert.Contains("\"catalogues/Map.json\"", Assert.Throws<InvalidDataException>(() => bundle.ReadCatalogue("Map")).Message);
    }

    private static byte[] Zip(params (string Path, string Text)[] files)
    {
        var stream = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block has to end before
        // ToArray.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, text) in files)
            {
                // An archive being created allows one open entry at a time, so each writer is
                // closed before the next. StreamWriter adds no byte order mark, which keeps the
                // bytes equal to the text.
                using var writer = new StreamWriter(zip.CreateEntry(path, CompressionLevel.NoCompression).Open());
                writer.Write(text);
            }
        }
        return stream.ToArray();
    }
}
