using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>The board over a garrison, with the number of its soldiers.</summary>
public sealed class GameGarrisonFrameBehaviour : GameResourceBehaviour, IGarrisonFrameResource
{
    // Of the board, in metres.
    private const float TextSize = 0.38f;

    private Label? _text;

    public string Text
    {
        get => _text?.Text ?? "";
        set => _text?.Text = value;
    }

    public override void Bind()
    {
        if (FindTransformByName("text") is not { } place) return;
        _text = new Label { FontSize = 44, Weight = FontWeight.Bold, Color = Theme.Ink, Alignment = Alignment.MiddleCenter };
        place.Add(new WorldWidget(_text, TextSize));
    }
}
