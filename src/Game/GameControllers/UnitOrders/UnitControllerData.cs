/*
 * Carries one set of services into all four states of the machine, which give orders through
 * UnitCommands and show the outcome through UnitViewManager and UiManager.
 */
namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>What all states of the machine work with.</summary>
internal sealed record UnitControllerData
{
    public required IGameCommands UnitCommands { get; init; }
    public required IUnitMapViewManager UnitViewManager { get; init; }
    public required IGameUi_UnitView UiManager { get; init; }
    public required INotificationService Notifications { get; init; }
    public required IGameAppTools AppTools { get; init; }
}
