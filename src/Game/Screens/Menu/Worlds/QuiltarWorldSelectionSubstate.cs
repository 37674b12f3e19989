using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>
/// Where the player chooses a world. There is no list to choose from yet: whoever asks for one is taken to the first world that is open,
/// and whoever is only sent here stays in the menu.
/// </summary>
public sealed class QuiltarWorldSelectionSubstate : QuiltarSubstate
{
    private IGameResources? _gameResources;
    private bool _isAskedFor;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameResources = args.OfType<IGameResources>().LastOrDefault();
        _isAskedFor = ((TavroAppSubstateManager)StateManager).States.Any(state => state is QuiltarStartSubstate);
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        if (!_isAskedFor) StateManager.SetState<QuiltarStartSubstate>(_gameResources);
        else if (firstActivate) StartRoutine(EnterFirstWorld());
    }

    private IEnumerator EnterFirstWorld()
    {
        var worlds = RequireDependency<IServerApi>().GetWorlds();
        yield return worlds;
        if (worlds.IsCompletedSuccessfully && worlds.Result.Objects?.FirstOrDefault(world => world is { Type: WorldTypeId.Game, IsFinished: false, IsClosed: false }) is { } open)
        {
            StateManager.SetState<QuiltarLoginSubstate>(new QuiltarLoginSubstate.PushParams { ServerUrl = open.Url }, _gameResources);
            yield break;
        }
        AppTools!.MessageBox("errors.not_there_yet", "errors.not_there_yet_title", PopupMessageTypeId.Info);
        StateManager.SetState<QuiltarStartSubstate>(_gameResources);
    }
}
