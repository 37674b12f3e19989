using System.Buffers.Binary;
using System.IO.MemoryMappedFiles;
using static StbTrueTypeSharp.StbTrueType;

namespace Brindlemor.Engine.Text;

/// <summary>A font file of the system. Only the parts of it that are looked at are read: those of some scripts are as large as the game.</summary>
internal sealed unsafe class FontFile : IDisposable
{
    private readonly string _path;
    private readonly MemoryMappedViewAccessor _view;
    private readonly byte* _data;
    private readonly int _length;
    private readonly int _start;

    /// <exception cref="InvalidDataException">The file is damaged, or no font.</exception>
    public FontFile(string path)
    {
        _path = path;
        _length = (int)Math.Min(new FileInfo(path).Length, int.MaxValue);
        using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        _view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        _view.SafeMemoryMappedViewHandle.AcquirePointer(ref _data);
        try
        {
            // Several fonts in one file: the first is the plain one.
            _start = Number(0) == Tag("ttcf") ? (int)Number(12) : 0;
            // Nobody looks again later whether something lies within the file.
            for (var i = 0; i < Short(_start + 4); i++)
            {
                var entry = _start + 12 + 16 * i;
                if ((long)Number(entry + 8) + Number(entry + 12) > _length) throw new InvalidDataException($"'{path}' is cut off");
            }
        }
        catch (ArgumentOutOfRangeException exception)
        {
            Dispose();
            throw new InvalidDataException($"'{path}' is no font", exception);
        }
        catch (InvalidDataException)
        {
            Dispose();
            throw;
        }
    }

    private ReadOnlySpan<byte> Data => new(_data, _length);

    /// <summary>Makes a font that shows this character, and keeps the file for it; none when it can't.</summary>
    public Font? Open(int character)
    {
        // First, for such a font can have outlines with nothing in them.
        var pictures = PictureFont.Open(_path, this);
        if (pictures?.GlyphOf(character) is > 0 and var picture && pictures.BoxOf(picture, 64, 0).Width > 0) return pictures;
        var font = new stbtt_fontinfo();
        if (stbtt_InitFont(font, _data, _start) == 0) return null;
        var glyph = stbtt_FindGlyphIndex(font, character);
        return glyph != 0 && stbtt_IsGlyphEmpty(font, glyph) == 0 ? new OutlineFont(_path, font) : null;
    }

    /// <summary>A part of the font by its name; empty when there is none.</summary>
    public ReadOnlySpan<byte> Table(string name)
    {
        for (var i = 0; i < Short(_start + 4); i++)
        {
            var entry = _start + 12 + 16 * i;
            if (Number(entry) == Tag(name)) return Data.Slice((int)Number(entry + 8), (int)Number(entry + 12));
        }
        return default;
    }

    public void Dispose()
    {
        _view.SafeMemoryMappedViewHandle.ReleasePointer();
        _view.Dispose();
    }

    private static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    private uint Number(int place) => BinaryPrimitives.ReadUInt32BigEndian(Data.Slice(place, 4));

    private int Short(int place) => BinaryPrimitives.ReadUInt16BigEndian(Data.Slice(place, 2));
}
