namespace Brindlemor.Game.GameControllers;

public partial class GameMapController
{
    private void SubscribeForEvents()
    {
        GameUi.MapView.CapitalTileButtonClicked += OnCapitalTileButtonClicked;
        GameUi.MapView.CapitalChatButtonClicked += OnCapitalChatButtonClicked;
        GameInfo.Map.Buildings.ObjectChanged += OnBuildingChanged;
        GameInfo.Map.Buildings.ObjectRemoved += OnBuildingRemoved;
        if (GameCommands.ServerEvents is { } events) events.BonusChestCollected += OnBonusChestCollected;
    }

    private void UnsubscribeFromEvents()
    {
        GameUi.MapView.CapitalTileButtonClicked -= OnCapitalTileButtonClicked;
        GameUi.MapView.CapitalChatButtonClicked -= OnCapitalChatButtonClicked;
        GameInfo.Map.Buildings.ObjectChanged -= OnBuildingChanged;
        GameInfo.Map.Buildings.ObjectRemoved -= OnBuildingRemoved;
        if (GameCommands.ServerEvents is { } events) events.BonusChestCollected -= OnBonusChestCollected;
    }

    private void OnTileInfoClicked()
    {
        if (SelectedTile is { } tile) _buttonController?.OnTileInfoClicked(tile);
    }

    /// <summary>Shows how far the player's building on the selected cell shoots; most don't, and none does that is still being built.</summary>
    private void ShowDamageRange(ITileBuilding? building)
    {
        var shoots = building != null && building.UserId == GameInfo.Player.Id && GameRules.IsBuildingHaveDamageRange(building.Type)
            && building is not { Level: 0, Task: TileBuildingConstruction };
        MapObjectsManager.MapRadiusView.SetNewDamageRange(_selectedTileId, shoots ? GameInfo.Rules.GetBuildingDamageRange(building!.Type, building.Level) : -1);
    }

    private void OnBuildingChanged(object? sender, RemoteObjectEventArgs<ITileBuilding> args)
    {
        if (args.Object.Position == _selectedTileId) ShowDamageRange(args.Object);
    }

    private void OnBuildingRemoved(object? sender, RemoteObjectEventArgs<ITileBuilding> args)
    {
        if (args.Object.Position == _selectedTileId) ShowDamageRange(null);
    }

    private void OnCapitalTileButtonClicked(int userId)
    {
        if (GameInfo.Users.GetValue(userId) is { } user) GameAppTools.OpenStrongholdDiplomacyDialog(user);
    }

    private void OnCapitalChatButtonClicked(int userId)
    {
        if (GameInfo.Users.GetValue(userId) != null) GameUi.Chat.OpenPrivateChat(userId);
    }

    private void OnBonusChestCollected(object? sender, BonusChestCollectedEventArgs args)
    {
        if (MapObjectsManager.BonusChests.GetView(args.BonusChest.Position) is not { } chest) return;
        GameAppTools.MapNavigationTools.MoveCameraOnTile(args.BonusChest.Position, 0.5f);
        chest.Collect(GameUi.MapFrames, args.Rewards ?? new RewardInfo());
    }
}
