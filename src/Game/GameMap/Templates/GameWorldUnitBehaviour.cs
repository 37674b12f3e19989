using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>An army on the map of the whole world: a token in its owner's colour, with his emblem.</summary>
public sealed class GameWorldUnitBehaviour : GameResourceBehaviour, IWorldUnitResource
{
    // Of the token's middle, in metres.
    private const float EmblemSize = 0.66f;

    private MeshPart? _color;
    private Picture? _emblem;
    private SceneObject? _garrisonIcon;

    public Color TintColor
    {
        get => _color?.Tint ?? Color.White;
        set => _color?.Tint = value;
    }

    public Sprite? Emblem
    {
        get => _emblem?.Sprite;
        set => _emblem?.Sprite = value;
    }

    public void SetGarrisonIconVisible(bool isVisible) => _garrisonIcon?.Active = isVisible;

    public override void Bind()
    {
        _color = FindTransformByName("colour")?.Get<MeshPart>();
        _garrisonIcon = FindTransformByName("garrison");
        if (FindTransformByName("emblem") is not { } place) return;
        _emblem = new Picture();
        place.Add(new WorldWidget(_emblem, EmblemSize, liesFlat: true));
    }
}
