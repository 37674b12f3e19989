using NVorbis;

namespace Brindlemor.Engine.Sound;

/// <summary>Decodes a long clip round after round, always one block ahead of what is heard.</summary>
internal sealed class ClipStream(Clip clip, float from)
{
    // Most of a second, for while the game is busy with other things.
    private const int BlockSize = 32768;

    private readonly ClipBlock[] _blocks = [new(BlockSize), new(BlockSize)];
    private StreamDecoder? _decoder;
    private Task<ClipBlock>? _next;
    private int _count;

    /// <summary>The next block, once it is there. It is whole until the one after it was taken.</summary>
    public ClipBlock? Take()
    {
        _next ??= Task.Run(Decode);
        if (!_next.IsCompleted) return null;
        var block = _next.GetAwaiter().GetResult();
        _next = Task.Run(Decode);
        return block;
    }

    private ClipBlock Decode()
    {
        _decoder ??= clip.Open((long)(from * clip.Rate));
        var block = _blocks[_count++ % 2];
        block.Fill(_decoder);
        if (block.IsLast) _decoder.SeekTo(0);
        return block;
    }
}
