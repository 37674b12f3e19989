using System.Collections;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Divides the fighters on a cell between the army and the garrison. They change sides when the dialog is closed.</summary>
public class GarrisonDialogState : QuiltarState
{
    private IGameCommands? _gameCommands;
    private GameInfo? _gameInfo;
    private TileInfo? _tile;
    private GarrisonDialogBehaviour? _stateBehaviour;
    private GarrisonData _startGarrisonData;
    private bool _isSaving;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected GarrisonDialogBehaviour View => _stateBehaviour!;

    // The lessons have one of their own.
    public override string GetLevelName() => "GarrisonDialog";

    /// <summary>Sends those who changed sides, and leaves when they have arrived.</summary>
    public void SaveGarrison(GarrisonData data)
    {
        // Whoever clicks once more while the window goes means the same.
        if (_isSaving) return;
        _isSaving = true;
        StartRoutine(SaveGarrisonInternal(data));
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_tile, _gameCommands) = args.Need<TileInfo, IGameCommands>("TileInfo and IGameCommands_Buildings are expected as state arguments");
        _gameInfo = GameInfo.Instance!;
        this.CloseWithBuilding(_tile, _gameInfo);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<GarrisonDialogBehaviour>()!;
        _stateBehaviour.Initialize(_gameInfo!, _tile!);
        _startGarrisonData = _stateBehaviour.GetActualGarrisonData();
    }

    private IEnumerator SaveGarrisonInternal(GarrisonData current)
    {
        if (current != _startGarrisonData && current.IsContainsSomeValue && _gameCommands!.Units is { } units)
        {
            using var wait = AppTools!.WaitBox(null);
            var changed = current - _startGarrisonData;
            yield return units.MoveToGarrison(_tile!, changed.ArmyHero, changed.ArmyUnits, changed.GarrisonHero, changed.GarrisonUnits);
        }
        Exit();
    }
}
