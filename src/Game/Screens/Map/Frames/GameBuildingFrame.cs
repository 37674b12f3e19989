using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The work that is done on a cell or in its building: what it is, how far it is, and how long it takes.</summary>
public sealed class GameBuildingFrame : TavroUiFrame, IUiBuildingFrame
{
    private int _shownTime = -1;
    private bool _isBusy;
    private bool _isHidden;

    public required SceneObject StatusFrame { get; init; }
    public required Picture Icon { get; init; }
    public required Slider ProgressSlider { get; init; }
    public required Label ProgressTimeText { get; init; }

    /// <summary>In world units, over the anchor.</summary>
    public float OffsetY { get; init; }

    /// <summary>As it hangs over the map.</summary>
    public static GameBuildingFrame Build(Kit ui, SceneObject parent, float offsetY)
    {
        var frame = ui.NewFrame(parent);
        var plate = frame.Frame("plate", 0, 0, 206, 64);
        return frame.Add(new GameBuildingFrame
        {
            StatusFrame = plate.Hang(),
            Icon = plate.Picture(36, 32, 54),
            ProgressTimeText = plate.Text(Theme.Label.In(Theme.White).Ticking, 72, 21, 124),
            ProgressSlider = plate.Bar(68, 37, 124, 18),
            OffsetY = offsetY,
        });
    }

    /// <summary>As a part of the dock: as wide as that.</summary>
    public static GameBuildingFrame BuildInDock(Area place)
    {
        var bar = place.Bar(0, 50, 0, 32);
        (bar.Rect.AnchorMin, bar.Rect.AnchorMax) = (Vector2.UnitY, Vector2.One);
        (bar.Rect.SizeDelta, bar.Rect.AnchoredPosition) = (new Vector2(-280, 32), new Vector2(-48, -66));
        var time = place.Text(Theme.Text.In(Theme.White).Ticking with { Weight = FontWeight.Bold }, 0, 0, 144, TextAlign.Right);
        time.Rect.Pin(Alignment.UpperRight).AnchoredPosition = new Vector2(-36, -48);
        return place.Add(new GameBuildingFrame { StatusFrame = place, Icon = place.Picture(60, 66, 48), ProgressSlider = bar, ProgressTimeText = time });
    }

    public void UpdateFrame(Task? task)
    {
        _isBusy = task is not null and not TileBuildingConstruction { BuildingType: TileBuildingId.None };
        StatusFrame.Active = _isBusy && !_isHidden;
        if (task == null) return;
        // How long it takes is the server's business.
        ProgressTimeText.IsVisible = task.IsInitialized;
        var timeLeft = task.EstimatedTime - task.ElapsedTime;
        if (timeLeft != _shownTime)
        {
            _shownTime = timeLeft;
            ProgressTimeText.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(timeLeft)));
        }
        ProgressSlider.Value = task.Progress;
        Icon.Sprite = IconOf(task) is { } icon ? Sprites.BuiltIn[icon] : null;
    }

    /// <summary>Works that a panel hides have nothing to say beside it.</summary>
    protected override void OnUpdateFrame(SceneObject anchor)
    {
        _isHidden = IsCovered(anchor.WorldPosition);
        StatusFrame.Active = _isBusy && !_isHidden;
        SetAnchorPosition(StatusFrame, anchor.WorldPosition + OffsetY * Vector3.UnitY);
    }

    private static string? IconOf(Task task) => task switch
    {
        TileRoadsConstruction => "roads",
        TileBuildingConstruction => "build",
        UnitSpawn or HeroSpawn => "train_unit",
        UnitUpgrade => "blacksmith",
        RealmUpgrade { Building.Type: TileBuildingId.Embassy } => "embassy",
        RealmUpgrade => "realm_upgrade",
        _ => null,
    };
}
