/*
 * Shows the preview of one hero, handed over as an argument along with a place in the store's
 * ring, and gives that place back to HeroStoreSubstate when the player returns.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One hero alone. The way back leads to all of them.</summary>
public sealed class HeroInfoSubstate : AltarSubstateBase<HeroInfoSubstateBehaviour>
{
    private int _currentStoreIndex;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        HeroItem = args.Need<HeroStoreItem>("HeroStoreItem is expected as substate argument.");
        // Without an int among the arguments this is -1, which the back button must leave out: the
        // store would use it as an index into its heroes instead of choosing a place itself.
        _currentStoreIndex = args.OfType<int>().LastOrDefault(-1);
        UpdateHeroInfo();
    }

    protected override void UpdateHeroInfo()
    {
        base.UpdateHeroInfo();
        SubstateBehaviour.PreviewImage.Sprite = GameResources.GetHeroPreviewImage(HeroItem.Type);
    }

    protected override void OnBackButtonClicked() => StateManager.SetState<HeroStoreSubstate>(
        _currentStoreIndex < 0 ? [GameResources, Tile, CompletedElements] : [GameResources, Tile, CompletedElements, _currentStoreIndex]);
}

public sealed class HeroInfoSubstateBehaviour : AltarSubstateBehaviourBase
{
    public required Picture PreviewImage { get; init; }
}
