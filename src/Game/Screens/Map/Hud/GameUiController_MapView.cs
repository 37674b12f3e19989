/*
 * Switches the part of the surface that belongs to the whole map, and turns calls from map frames
 * into events. A frame calls one of the click methods with the id of a user or battle, and
 * Stage.Log.Raise gets the matching event together with its name.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What is there only while the whole map is shown, and the clicks on its frames.</summary>
public sealed class GameUiController_MapView : Component, IGameUi_MapView
{
    /// <summary>
    /// The setter compares with this field and not with the object, so setting true at first
    /// changes nothing, and a change made directly to OnlyMapViewObject goes unnoticed.
    /// </summary>
    private bool _enabled = true;

    public event Action<int>? CapitalTileButtonClicked;
    public event Action<int>? AutoBattleButtonClicked;
    public event Action<int>? CapitalChatButtonClicked;

    public required SceneObject OnlyMapViewObject { get; init; }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            OnlyMapViewObject.Active = value;
        }
    }

    public void OnCapitalTileButtonClicked(int userId) => Stage.Log.Raise(CapitalTileButtonClicked, userId, nameof(CapitalTileButtonClicked));

    public void OnAutoBattleButtonClicked(int battleId) => Stage.Log.Raise(AutoBattleButtonClicked, battleId, nameof(AutoBattleButtonClicked));

    public void OnCapitalChatButtonClicked(int userId) => Stage.Log.Raise(CapitalChatButtonClicked, userId, nameof(CapitalChatButtonClicked));
}
