/*
 * Counts how often each colour occurs, divides the colours into at most 256 groups, and stores
 * each pixel as the number of its group. A group's weighted mean becomes its palette entry, alpha
 * included. The order of the list from Split ties it all together: indices, palette and alpha
 * table follow it, so it must not change once Write has it.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Brindlemor.Content.Portraits;

/// <summary>Writes a picture with a palette of 256 colours, a third of the size that it would have without: flat faces need few.</summary>
internal static class IndexedPng
{
    /// <summary>
    /// An index fills one byte, so more groups would wrap round in the cast to byte.
    /// </summary>
    private const int Colors = 256;

    public static byte[] Write(int width, int height, ReadOnlySpan<uint> pixels)
    {
        var counts = new Dictionary<uint, int>();
        foreach (uint pixel in pixels) CollectionsMarshal.GetValueRefOrAddDefault(counts, pixel, out _)++;
        var groups = Split([.. counts.Select(static color => new Entry(color.Key, color.Value))]);
        var places = new Dictionary<uint, byte>();
        for (int i = 0; i < groups.Count; i++)
        {
            foreach (var entry in groups[i].Entries) places[entry.Color] = (byte)i;
        }

        // Each row starts with a filter byte, left at 0 for no filter. With width 4, pixel 5 goes
        // to 5 + 1 + 1 = 7, as the second row starts at 5.
        var rows = new byte[height * (width + 1)];
        for (int i = 0; i < pixels.Length; i++) rows[i + i / width + 1] = places[pixels[i]];
        using var packed = new MemoryStream();
        // Disposing the zip stream writes its last block and checksum, so this has to come before
        // packed is read.
        using (var zip = new ZLibStream(packed, CompressionLevel.SmallestSize, leaveOpen: true)) zip.Write(rows);

        var palette = groups.ConvertAll(static group => group.Middle);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        // 8 bits a pixel, which name a colour.
        (head[8], head[9]) = (8, 3);
        return
        [
            0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n',
            .. Chunk("IHDR"u8, head),
            .. Chunk("PLTE"u8, [.. palette.SelectMany(static color => (byte[])[Round(color.X), Round(color.Y), Round(color.Z)])]),
            .. Chunk("tRNS"u8, [.. palette.Select(static color => Round(color.W))]),
            .. Chunk("IDAT"u8, packed.ToArray()),
            .. Chunk("IEND"u8, []),
        ];
    }

    /// <summary>Divides the colours where they differ most, until there is one group for each place in the palette.</summary>
    private static List<Group> Split(Entry[] colors)
    {
        // Stops early once no group has any spread, so a picture of few colours keeps them
        // exactly.
        var groups = new List<Group>(Colors) { new(colors) };
        while (groups.Count < Colors && groups.MaxBy(static group => group.Spread) is { Spread: > 0 } widest)
        {
            groups.Remove(widest);
            var (low, high) = widest.Divide();
            groups.Add(new(low));
            groups.Add(new(high));
        }
        return groups;
    }

    private static byte Round(float value) => (byte)(value + 0.5f);

    private static byte[] Chunk(ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        // Four bytes each for length, name and checksum. The length counts the content alone, the
        // checksum covers name and content.
        var chunk = new byte[content.Length + 12];
        BinaryPrimitives.WriteInt32BigEndian(chunk, content.Length);
        name.CopyTo(chunk.AsSpan(4));
        content.CopyTo(chunk.AsSpan(8));
        BinaryPrimitives.WriteUInt32BigEndian(chunk.AsSpan(^4..), Crc32.HashToUInt32(chunk.AsSpan(4..^4)));
        return chunk;
    }

    private readonly record struct Entry(uint Color, int Count)
    {
        public Vector4 Value { get; } = new(Color & 255, (Color >> 8) & 255, (Color >> 16) & 255, Color >> 24);
    }

    private sealed class Group
    {
        private readonly int _axis;

        public Group(Entry[] entries)
        {
            Entries = entries;
            float count = entries.Sum(static entry => entry.Count);
            foreach (var entry in entries) Middle += entry.Value * (entry.Count / count);
            var spread = Vector4.Zero;
            // Not divided by the count, so common colours are split first. Three pixels of 0 and
            // one of 100 have their middle at 25 and a spread of 3 * 625 + 5625 = 7500.
            foreach (var entry in entries) spread += (entry.Value - Middle) * (entry.Value - Middle) * entry.Count;
            for (int axis = 1; axis < 4; axis++)
            {
                if (spread[axis] > spread[_axis]) _axis = axis;
            }
            Spread = entries.Length > 1 ? spread[_axis] : 0;
        }

        public Entry[] Entries { get; }
        public Vector4 Middle { get; }

        /// <summary>How much the eye loses while all of them look the same.</summary>
        public float Spread { get; }

        public (Entry[] Low, Entry[] High) Divide()
        {
            // Colours equal to the middle go to the low half.
            var high = Entries.ToLookup(entry => entry.Value[_axis] > Middle[_axis]);
            return ([.. high[false]], [.. high[true]]);
        }
    }
}
