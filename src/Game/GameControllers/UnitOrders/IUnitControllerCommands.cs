namespace Brindlemor.Game.GameControllers.UnitOrders;

/// <summary>What the player can do about armies on the realm map. What it means depends on what he did before.</summary>
internal interface IUnitControllerCommands
{
    void TileTapped(TileId tileId);

    void UnitGroupTapped(UnitGroup group);

    void Deselect();

    /// <summary>Lets the selected army join this one.</summary>
    void Merge(UnitGroup group);

    /// <summary>Lets the selected army attack this one.</summary>
    void Attack(UnitGroup group);

    void Stop();

    /// <summary>Lets the selected army take the land that it stands on.</summary>
    void Capture();

    /// <summary>Founds the player's realm where the selected army stands. Without an answer nobody was asked.</summary>
    IAsyncWaitHandle? CreateRealm();

    /// <summary>Brings the buttons for the selected army in line with what it does. Called in every frame.</summary>
    void UpdateUiFrames();

    /// <summary>Shows whose army is selected, and whether its soldiers can be seen.</summary>
    void UpdateButtons();

    void GroupRemoved(int groupId);

    UnitGroup? SelectedGroup();
}
