using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Something that the player has gained, or lost, where it happened on the map.</summary>
public abstract class GameMapLootFrame : TavroUiFrame, IUiLootFrame, ISteps
{
    private bool _isInitialized;

    public required ResourceValueBehaviour LootedResource { get; init; }

    /// <summary>Seconds; the next gain of a reward follows after half of it.</summary>
    public abstract float Duration { get; }

    public void Step(float seconds)
    {
        if (_isInitialized) OnUpdate(seconds);
    }

    /// <summary>The plate that is seen: a picture and an amount, as wide as they are.</summary>
    protected static (Area Plate, ResourceValueBehaviour Value) BuildPlate(Kit ui, SceneObject layer)
    {
        var plate = ui.Row(layer, "plate", 0, 52);
        plate.Host.Get<Picture>()!.CatchesPointers = false;
        plate.Add(new ContentFitter { FitsWidth = true });
        plate.Add(new HorizontalLayout { Spacing = 6, Padding = new Padding(6, 0, 18, 0), ChildAlignment = Alignment.MiddleLeft });
        var icon = plate.Picture(0, 0, 50);
        var text = plate.Part(0, 0, 0, 52).Add(Area.LabelOf(Theme.Number.Of(26), Alignment.MiddleLeft));
        text.MinFontSize = 0;
        return (plate, plate.Add(new ResourceValueBehaviour { Amount = new Amount(icon, text) { Area = plate } }));
    }

    /// <summary>Puts the frame where the gain was made.</summary>
    protected void Place(TavroUiController uiManager, SceneObject parent, SceneObject anchor)
    {
        Initialize(uiManager, parent, anchor);
        SetAnchorPosition(anchor.WorldPosition);
    }

    protected void Show(Sprite? resourceImage, int resourceCount)
    {
        LootedResource.SetValue(resourceCount.ToString("+#;-#;0", CultureInfo.InvariantCulture), resourceCount >= 0);
        LootedResource.Icon = resourceImage;
        _isInitialized = true;
    }

    protected abstract void OnUpdate(float seconds);

    // It goes its own way once it is placed.
    protected override void OnUpdateFrame(SceneObject anchor)
    {
    }
}
