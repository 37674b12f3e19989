/*
 * Keeps chat messages in a list and leaves their order to the caller, as neither Add compares
 * times. ChatManager derives from this class, finds the place of a new message by its timestamp
 * and inserts it there. Its private histories stay in order because it appends matching messages
 * from front to back.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Social;

/// <summary>Chat messages in the order of their server times.</summary>
public class ChatHistory : ITextMessageHistory, IReadOnlyCollection<IChatMessage>
{
    private readonly List<IChatMessage> _messages = new(128);

    public int Count => _messages.Count;
    public int NewCount => _messages.Count(message => message.IsNew);

    public IChatMessage GetAt(int index) => _messages[index];

    /// <summary>
    /// Null when there are no messages. Among equal times MaxBy takes the first in the list, which
    /// is the one ChatManager added last, as it inserts before those of the same moment.
    /// </summary>
    public IChatMessage? GetLast() => _messages.MaxBy(message => message.CreateTimestamp);

    public void Add(IChatMessage message) => _messages.Add(message);

    /// <summary>
    /// The index may run from 0 to Count; Count itself appends.
    /// </summary>
    public void Add(IChatMessage message, int index) => _messages.Insert(index, message);

    public List<IChatMessage>.Enumerator GetEnumerator() => _messages.GetEnumerator();

    IEnumerator<IChatMessage> IEnumerable<IChatMessage>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
