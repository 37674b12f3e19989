using System.Collections;

namespace Brindlemor.Game.Screens.Social;

/// <summary>
/// Lets a screen ask the server for one thing at a time. Until the answer has come a box covers the screen, and what is wished for
/// meanwhile is dropped: so everything is paid once, however often it is clicked.
/// </summary>
internal sealed class Errand(IAppTools tools)
{
    private IPopupController? _waitBox;

    public bool IsUnderWay => _waitBox != null;

    /// <summary>Asks and waits for the answer. The box goes also when the connection is lost: it may lie over the notice of that, which has the way on.</summary>
    public IEnumerator Run(Func<IAsyncWaitHandle> ask)
    {
        if (IsUnderWay) yield break;
        var answer = ask();
        _waitBox = tools.WaitBox(null);
        yield return answer;
        End();
    }

    /// <summary>Nobody waits any more: the screen goes, with or without an answer.</summary>
    public void End()
    {
        _waitBox?.Close();
        _waitBox = null;
    }
}
