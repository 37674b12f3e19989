/*
 * Run clears the old output, then lets several tasks write resources and fill one shared bundle of
 * paths and bytes. Once they have all ended, CatalogueBuild adds the catalogues, which refer to
 * what the tasks put there. Only a bundle without problems is packed and written for the server.
 * Damaged sources surface as InvalidDataException, which Run turns into lines like those of the
 * catalogues; other exceptions go up to the caller.
 */
using System.Collections.Concurrent;
using System.Xml.Linq;
using Brindlemor.Content.Catalogues;
using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Glb;
using Brindlemor.Content.Pictures;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Sound;

namespace Brindlemor.Content;

/// <summary>
/// Turns the sources into what the game reads: "resources", which lie beside the program, and "server", the files of a content server.
/// </summary>
public static class ContentBuild
{
    /// <summary>
    /// Serves both as the name in the manifest and as the name of the file, which must agree.
    /// </summary>
    private const string BundleName = "main";

    /// <summary>A game on Windows and Linux asks for the first, one on macOS for the second.</summary>
    private static readonly string[] Platforms = ["windows", "mac"];

    /// <returns>What is missing or wrong, a line each.</returns>
    public static IReadOnlyList<string> Run(ContentSources sources, string output)
    {
        var (resources, server, models) = (Path.Combine(output, "resources"), Path.Combine(output, "server"), Path.Combine(output, "models"));
        // Leftovers must go: File.Copy in CopyFiles throws when its target exists, and files whose
        // source was removed would stay.
        foreach (var old in new[] { resources, server, models }.Where(Directory.Exists)) Directory.Delete(old, recursive: true);

        var bundle = new ConcurrentDictionary<string, byte[]>();
        try
        {
            // Returns only when all the tasks have ended, which CatalogueBuild relies on, because
            // it lists the models and portraits of the bundle when created. The tasks write under
            // different keys of the bundle and to different places on disk.
            Parallel.Invoke(
                () => WriteTexts(sources, resources),
                () => Fonts.Extract(Path.Combine(resources, "fonts")),
                () => PictureBuild.WriteResources(sources, Path.Combine(resources, "pictures")),
                () => PictureBuild.AddToBundle(sources, bundle),
                () => AddModels(sources, bundle, models),
                () => AddSounds(sources, bundle));
            var problems = new CatalogueBuild(sources, bundle).Run();
            // With problems there is no "server" folder, as the old one is deleted above; the
            // resources remain.
            if (problems.Count == 0) WriteServer(BundleWriter.Pack(bundle), server);
            return problems;
        }
        catch (AggregateException exception) when (exception.Flatten().InnerExceptions.All(static each => each is InvalidDataException))
        {
            // Flattened because the parallel loops inside the tasks wrap their own exceptions,
            // which nests one AggregateException in another.
            return [.. exception.Flatten().InnerExceptions.Select(static each => each.Message)];
        }
        catch (InvalidDataException exception)
        {
            // Comes from the steps after the parallel ones, such as a catalogue that can't be
            // parsed.
            return [exception.Message];
        }
    }

    private static void WriteTexts(ContentSources sources, string resources)
    {
        CopyFiles(sources.File("Licences"), Path.Combine(resources, "licences"));
        // Takes only the files directly in the folder; the loop below copies its subfolders, one
        // for each culture.
        CopyFiles(sources.File("Texts"), resources);
        foreach (var culture in Directory.GetDirectories(sources.File("Texts")))
            CopyFiles(culture, Path.Combine(resources, "Localization", Path.GetFileName(culture)));
    }

    private static void CopyFiles(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
        {
            // Parsed only to find damaged XML during the build; the result is dropped and the file
            // copied as it is.
            if (Path.GetExtension(file) == ".xml") ContentSources.Read(file, XElement.Load);
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        }
    }

    /// <summary>
    /// A model made in a modelling program takes the place of the recipe with its name. The others are written for such programs too, beside
    /// what the players get.
    /// </summary>
    private static void AddModels(ContentSources sources, ConcurrentDictionary<string, byte[]> bundle, string folder)
    {
        Directory.CreateDirectory(folder);
        var files = sources.Files("Models", ".glb").ToDictionary(file => file.Name, file => file.Path);
        // These are read where they lie and not copied to the output folder.
        Parallel.ForEach(files, file => Add(file.Key, ContentSources.Read(file.Value, File.ReadAllBytes), file.Value));
        Parallel.ForEach(ModelLibrary.All.Where(model => !files.ContainsKey(model.Name)), model =>
        {
            var (glb, path) = (model.ToGlb(), Path.Combine(folder, model.Name + ".glb"));
            File.WriteAllBytes(path, glb);
            Add(model.Name, glb, path);
        });

        // Made models and recipes both pass through GlbReader, so they meet the same checks. The
        // path serves only to name the file in a problem; the content is already in memory.
        void Add(string name, byte[] glb, string path) =>
            bundle[ResourceBundle.PathOfModel(name)] = ContentSources.Read(path, _ => GlbReader.Read(name, glb).Write());
    }

    private static void AddSounds(ContentSources sources, ConcurrentDictionary<string, byte[]> bundle)
    {
        foreach (var (name, path) in sources.Files("Sounds/Clips", ".ogg"))
        {
            var clip = File.ReadAllBytes(path);
            // The clip is built only to see whether it can be read; the bundle gets the unchanged
            // bytes.
            ContentSources.Read(path, _ => new Clip(name, clip));
            bundle[$"{ResourceBundle.SoundsFolder}{name}.ogg"] = clip;
        }
    }

    private static void WriteServer(byte[] bundle, string folder)
    {
        // Made from the very bytes written below, and the same for both platforms.
        var manifest = new Manifest([ManifestBundle.Of(BundleName, bundle)]).Write();
        foreach (var platform in Platforms)
        {
            var bundles = Directory.CreateDirectory(Path.Combine(folder, "v1", platform, "assetbundles")).FullName;
            File.WriteAllBytes(Path.Combine(bundles, BundleName), bundle);
            File.WriteAllBytes(Path.Combine(folder, "v1", platform, "assets.json"), manifest);
        }
    }
}
