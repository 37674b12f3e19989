/*
 * Asks for a number in a slider popup and sends it as a single training order. OnPush reads the
 * arguments, works out the highest number from stock and provisions and hooks up the popup;
 * Confirm sends the order and leaves, and OnPop unhooks the popup.
 */
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Trains as many soldiers of a kind as the player says, in one order.</summary>
public sealed class CreateUnitAmountSubstate : QuiltarSubstate<CreateUnitAmountBehaviour>
{
    private IGameCommands? _gameCommands;
    private TileInfo? _tile;
    private UnitTypeId _unitType;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        const string complaint = "IGameResources, UnitTypeId and TileInfo are expected as substate arguments.";
        var resources = args.Need<IGameResources>(complaint);
        _tile = args.Need<TileInfo>(complaint);
        // Without a unit type among the arguments this gives the enum's zero value. Undefined is
        // refused on the next line.
        _unitType = args.OfType<UnitTypeId>().LastOrDefault();
        if (_unitType == UnitTypeId.Undefined) throw new ArgumentException(complaint);

        var game = GameInfo.Instance!;
        var level = game.Player.Realm.GetUnitTypeLevel(_unitType);
        var most = GetMost(game.RealmStats, game.Rules.GetUnitSpawnPrice(_unitType, level), game.Rules.GetUnitLimit(_unitType));
        var popup = SubstateBehaviour.Popup;
        // The slider needs a range even when nothing can be afforded: a most of 0 or less becomes
        // 1 to 1, and the confirm button is switched off instead.
        popup.SetMinMaxAmount(1, Math.Max(1, most));
        popup.SetIcon(resources.GetUnitPreview(_unitType, level));
        popup.SetCaption(MessageHelpers.GetUnitLocalizedDescription(_unitType).Name ?? "");
        popup.ConfirmButton!.IsInteractable = most > 0;
        popup.ConfirmedClicked += Confirm;
        popup.CloseClicked += Exit;
    }

    protected override void OnPop()
    {
        // Both handlers from OnPush come off here, or the same popup shown again would order
        // twice.
        SubstateBehaviour.Popup.ConfirmedClicked -= Confirm;
        SubstateBehaviour.Popup.CloseClicked -= Exit;
        base.OnPop();
    }

    /// <summary>How many the stock and the provisions allow. What a soldier doesn't need sets no bound.</summary>
    private static int GetMost(RealmStatistics stats, ResourceArray price, int limit)
    {
        // Whole soldiers only, and the scarcest need decides: 20 free provisions at 3 each allow
        // 6, but 500 of a resource at 120 each allow 4, so the answer is 4.
        var most = limit > 0 ? (stats.Limit - stats.Count) / limit : int.MaxValue;
        foreach (var (type, amount) in price) most = Math.Min(most, stats.Resources[type] / amount);
        return most;
    }

    private void Confirm(int amount)
    {
        _gameCommands!.Units?.CreateUnit(_tile!, _unitType, amount);
        Exit();
    }
}

public sealed class CreateUnitAmountBehaviour : QuiltarSubstateBehaviour
{
    public required SliderPopupBehaviour Popup { get; init; }
}
