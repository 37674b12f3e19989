using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A gain that rises from its place and fades.</summary>
public sealed class GameBattleLootFrame : GameMapLootFrame
{
    /// <summary>In world units a second. One gain is out of the way when the next one comes.</summary>
    public const float AnimationSpeed = 0.9f;

    private Vector3 _animationOffset;

    public required FadeUiAnimation FadeAnimation { get; init; }

    public override float Duration => AnimationSpeed;

    public static GameBattleLootFrame Build(Kit ui, SceneObject layer)
    {
        var (plate, value) = BuildPlate(ui, layer);
        plate.Hang(0.5f);
        // Most of it is over before it is hard to read.
        var fade = new FadeUiAnimation
        {
            CanvasGroup = plate.Add(new AlphaGroup()),
            StartAlpha = 1,
            FinishAlpha = 0,
            Duration = 1.6f,
            Curve = new(new(0, 0), new(1, 1, 2)),
        };
        return plate.Add(new GameBattleLootFrame { LootedResource = value, FadeAnimation = plate.Add(fade) });
    }

    public void Initialize(TavroUiController uiManager, SceneObject parent, SceneObject anchor, Sprite? resourceImage, int resourceCount)
    {
        Place(uiManager, parent, anchor);
        Show(resourceImage, resourceCount);
        FadeAnimation.Play();
    }

    protected override void OnUpdate(float seconds)
    {
        if (FadeAnimation.IsFinished || Anchor is not { } anchor)
        {
            Dispose();
            return;
        }
        _animationOffset += seconds * AnimationSpeed * Vector3.UnitY;
        SetAnchorPosition(anchor.WorldPosition + _animationOffset);
    }
}
