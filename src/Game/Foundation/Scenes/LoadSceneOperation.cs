using System.Collections;

namespace Brindlemor.Game.Foundation.Scenes;

/// <summary>A scene on its way to its owner. It keeps the name that was asked for, also when the scene itself gets another.</summary>
public sealed class LoadSceneOperation : TavroAsyncOperation, IAsyncOperation<ITavroScene>
{
    private const string UnknownError = "Unknown error";

    private readonly TavroAppSceneManager _manager;
    private readonly string _sceneName;
    private readonly object? _owner;

    internal LoadSceneOperation(TavroAppSceneManager manager, string requestedName, string sceneName, object? owner)
        : base(requestedName)
    {
        _manager = manager;
        _sceneName = sceneName;
        _owner = owner;
    }

    public ITavroScene? Result { get; private set; }

    protected override IEnumerator Execute()
    {
        var load = _manager.Stage.Scenes.Load(Name);
        yield return load;
        if (load.Scene != null) Result = _manager.Receive(load.Scene, Name, _sceneName, _owner);
        else _manager.Miss(Name, _sceneName, UnknownError);

        if (Result != null) Success();
        else Fail(UnknownError);
    }
}
