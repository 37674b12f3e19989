/*
 * Reads the index of the package's resource, then cuts the wanted fonts out of the data behind it
 * and writes them to the folder.
 */
using System.Reflection;

namespace Brindlemor.Content;

/// <summary>Takes the Inter fonts out of the one resource of the font package.</summary>
public static class Fonts
{
    private static readonly string[] Wanted = ["Inter-Medium.ttf", "Inter-SemiBold.ttf", "Inter-Bold.ttf"];

    public static void Extract(string folder)
    {
        var package = Assembly.LoadFile(Path.Combine(AppContext.BaseDirectory, "Avalonia.Fonts.Inter.dll"));
        using var stream = package.GetManifestResourceStream("!AvaloniaResources")
            ?? throw new InvalidDataException("The font package has no resource with fonts");
        using var reader = new BinaryReader(stream);

        int indexLength = reader.ReadInt32();
        reader.ReadInt32(); // the version of the index
        var files = new Dictionary<string, (int Offset, int Length)>();
        // The order of reading is the layout of an entry: path, offset, length. Only the file name
        // is kept as the key.
        for (int count = reader.ReadInt32(); count > 0; count--) files[Path.GetFileName(reader.ReadString())] = (reader.ReadInt32(), reader.ReadInt32());

        Directory.CreateDirectory(folder);
        foreach (var name in Wanted)
        {
            var (offset, length) = files[name];
            // Offsets count from the end of the index, which follows its own 4-byte length: with
            // an index of 300 bytes, offset 1000 lies at 1304.
            stream.Position = sizeof(int) + indexLength + offset;
            File.WriteAllBytes(Path.Combine(folder, name), reader.ReadBytes(length));
        }
    }
}
