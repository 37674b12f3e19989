using System.Collections;

namespace Brindlemor.Game.Screens.Social;

/// <summary>
/// Lets a screen ask the server for one thing at a time. Until the answer has come a box covers the screen, and what is wished for
/// meanwhile is dropped: so everything is paid once, however often it is clicked.
/// </summary>
internal sealed class Errand
{
    private IPopupController? _waitBox;

    /// <param name="screen">When that goes, nobody waits any more, with or without an answer.</param>
    public Errand(Subscriptions screen) => screen.Add(() => { }, End);

    public bool IsUnderWay => _waitBox != null;

    /// <summary>
    /// Asks and waits for the answer. The box goes also when the connection is lost: it may lie
    /// over the notice of that, which has the way on.
    /// </summary>
    public IEnumerator Run(Func<IAsyncWaitHandle> ask)
    {
        if (IsUnderWay) yield break;
        var answer = ask();
        _waitBox = TavroAppRoot.AppTools!.WaitBox(null);
        yield return answer;
        End();
    }

    private void End()
    {
        _waitBox?.Close();
        _waitBox = null;
    }
}
