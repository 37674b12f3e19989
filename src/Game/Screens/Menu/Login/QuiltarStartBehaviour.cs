/*
 * Labels the World button and passes its clicks on as ChooseWorldButtonClicked, which is read at
 * the click so that later subscribers are reached.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class QuiltarStartBehaviour : MainMenuSubstateBehaviourBase
{
    public event Action? ChooseWorldButtonClicked;

    public required Button World { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        World.Text = "buttons.world".Localized();
        Connect(World, () => Stage.Log.Raise(ChooseWorldButtonClicked, nameof(ChooseWorldButtonClicked)));
    }
}
