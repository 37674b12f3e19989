using System.Collections;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Walks through the views in use without leaving anything for the garbage collector.</summary>
public struct GameViewEnumerator<T>(Dictionary<int, GameView>.ValueCollection.Enumerator views) : IEnumerator<T>
    where T : class
{
    private Dictionary<int, GameView>.ValueCollection.Enumerator _views = views;

    public readonly T Current => (T)(object)_views.Current;

    readonly object IEnumerator.Current => Current;

    public bool MoveNext() => _views.MoveNext();

    public readonly void Reset() => throw new NotSupportedException();

    public void Dispose() => _views.Dispose();
}
