/*
 * Runs the altar screen: it takes the tile on push, prepares the view once the level is loaded,
 * then asks for the heroes in a routine and pushes the hero store if there are some. Boosting is
 * left to the active substate. OnInitDependencies has to run before OnPush, which already uses the
 * game info.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Hires heroes, and heals those who were wounded. Who serves for hire is asked of the server each time.</summary>
public sealed class AltarDialog : QuiltarFullscreenStateWithBoostButton
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;

    /// <summary>
    /// False as well while no substate is active, for instance until the heroes have arrived.
    /// </summary>
    protected override bool CanBoost => ActiveSubstate is IAltarSubstate { CanBoostHeroSpawn: true };

    protected override void Boost() => (ActiveSubstate as IAltarSubstate)?.BoostHeroSpawn();

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _tile = args.Need<TileInfo>("TileInfo is expected as state argument");
        this.CloseWithBuilding(_tile, _gameInfo!);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<AltarDialogBehaviour>()!.Initialize(_gameInfo!.RealmStats);
        StartRoutine(GetAltarHeroes());
    }

    private IEnumerator GetAltarHeroes()
    {
        // The wait box is disposed only when the routine resumes, so it covers the whole request.
        using (AppTools!.WaitBox(null)) yield return _gameCommands!.Units?.GetAltarHeroes();
        // Without heroes there is only the way back.
        if (_gameInfo!.HeroStore.Count > 0) SubstateManager.PushState<HeroStoreSubstate>(GameResources, _tile);
    }
}
