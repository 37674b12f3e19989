namespace Brindlemor.Game.Screens.Menu;

/// <summary>Sound, pictures, controls and language.</summary>
public sealed class SettingsState : MissingScreen
{
    public sealed class PushParams
    {
        public PushParams(Type setStateBackType, object?[] setStateBackParams) => (SetStateBackType, SetStateBackParams) = (setStateBackType, setStateBackParams);

        public PushParams(IGameUi_Hud hud, bool hasExtraButtons) => (Hud, HasExtraButtons) = (hud, hasExtraButtons);

        /// <summary>The screen that comes back when the player leaves this one.</summary>
        public Type? SetStateBackType { get; }

        public object?[] SetStateBackParams { get; } = [];

        /// <summary>Hidden while the settings are open.</summary>
        public IGameUi_Hud? Hud { get; }

        /// <summary>Shows the way to the main menu.</summary>
        public bool HasExtraButtons { get; }
    }
}
