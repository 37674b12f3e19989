/*
 * Maps folder ids to folders that can be read or also written to. Find knows the ids that have a
 * path on the stage and gives null for the rest, which both lookups by id turn into an exception.
 * Only GetFolder also serves the built-in resources.
 */
namespace Brindlemor.Game.Foundation.Settings;

public enum FolderId
{
    ApplicationData = 0,
    ApplicationTemp = 1,

    /// <summary>What comes with the program; its texts are asked for without extension.</summary>
    ApplicationResources = 2,
    Documents = 3,
}

public interface IFileSystem : IServiceManager
{
    IDataFolder GetFolder(FolderId folderId);

    /// <summary>A folder that can be written to.</summary>
    IMutableFolder GetMutableFolder(FolderId folderId);

    IMutableFolder GetMutableFolder(string parentFolder);
}

public sealed class TavroFileSystem : TavroServiceManager, IFileSystem
{
    public override string Name => "FileSystem";

    /// <summary>
    /// Resources are answered before Find is asked, since it has no path for them and the lookup
    /// would throw.
    /// </summary>
    public IDataFolder GetFolder(FolderId folderId) => folderId == FolderId.ApplicationResources
        ? TavroResources.BuiltIn
        : Find(folderId) ?? throw new InvalidOperationException($"No folder defined for {folderId}");

    /// <summary>
    /// Asking for ApplicationResources throws here, as there is no mutable folder for it.
    /// </summary>
    public IMutableFolder GetMutableFolder(FolderId folderId) =>
        Find(folderId) ?? throw new InvalidOperationException($"No mutable folder defined for {folderId}");

    /// <summary>
    /// The folder it gives throws an IOException for file paths that lead outside parentFolder.
    /// </summary>
    public IMutableFolder GetMutableFolder(string parentFolder) => new TavroMutableFolder(parentFolder);

    /// <summary>
    /// Makes a new folder object on each call, with the path the stage has at that moment.
    /// </summary>
    private TavroMutableFolder? Find(FolderId folderId) => folderId switch
    {
        FolderId.ApplicationData => new TavroMutableFolder(Stage.Folders.Data),
        FolderId.ApplicationTemp => new TavroMutableFolder(Stage.Folders.Cache),
        FolderId.Documents => new TavroMutableFolder(Stage.Folders.Documents),
        _ => null,
    };
}
