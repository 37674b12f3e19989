using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class HeroStoreSubstateBehaviour : AltarSubstateBehaviourBase
{
    private bool _hasMoved;
    private double _restsAt;

    /// <summary>Tells of one step for each drag, and of none while the last one is still under way.</summary>
    public event Action<UiSwipe.Direction>? DragEvent;

    public required LinkedAnimationList HeroItemsPanel { get; init; }
    public required UiSwipe RespawnContentSwipe { get; init; }

    /// <summary>Changes places with the characteristics.</summary>
    public required Label Description { get; init; }
    public required Button HistoryButton { get; init; }

    public void Move(UiSwipe.Direction direction)
    {
        if (direction == UiSwipe.Direction.Right) HeroItemsPanel.MoveRight();
        else HeroItemsPanel.MoveLeft();
    }

    /// <summary>Puts one hero into the middle and his neighbors round him; nobody is seen twice.</summary>
    public void FillElements(HeroStoreItem[] heroes, int current, IGameResources resources)
    {
        var center = HeroItemsPanel.Count / 2;
        for (var i = 0; i < HeroItemsPanel.Count; i++)
        {
            var (distance, hero) = (i - center, current + i - center);
            var isSeen = heroes.Length > 2 ? 2 * Math.Abs(distance) < heroes.Length : hero >= 0 && hero < heroes.Length;
            HeroItemsPanel[i].Host.Active = isSeen;
            if (!isSeen) continue;
            var picture = resources.GetHeroPreviewImage(heroes[(hero + heroes.Length) % heroes.Length].Type);
            HeroItemsPanel[i].Host.Get<HeroPicture>()!.Show(picture, Math.Abs(distance));
        }
    }

    protected override void OnCreated()
    {
        RespawnContentSwipe.DragEvent += OnDrag;
        RespawnContentSwipe.EndDragEvent += () => _hasMoved = false;
        RespawnContentSwipe.Host.Get<PointerTrigger>()!.Clicked += OnClicked;
        HistoryButton.Text = "buttons.story".Localized();
        HistoryButton.Clicked += () =>
        {
            QuiltarSubstate.OnButtonClick(ButtonClickId.Default);
            HistoryButton.Text = (Description.IsVisible ? "buttons.story" : "buttons.info").Localized();
            Description.IsVisible = !Description.IsVisible;
            CharacteristicsRoot.Active = !Description.IsVisible;
            // The second half of a double click would turn the page back.
            HistoryButton.Subject = new object();
        };
    }

    private void OnDrag(UiSwipe.Direction direction)
    {
        if (_hasMoved || Stage.Time.Now < _restsAt) return;
        _hasMoved = true;
        _restsAt = Stage.Time.Now + HeroItemsPanel.AnimationDuration;
        Stage.Log.Raise(DragEvent, direction, nameof(DragEvent));
    }

    /// <summary>With a mouse, a hero at the side is clicked rather than dragged.</summary>
    private void OnClicked(PointerPress press)
    {
        var place = HeroItemsPanel.CenterElement.Rect.FromScreen(press.Position);
        if (place.X > 0 && place.X < HeroItemsPanel.CenterElement.Rect.Width) return;
        OnDrag(place.X < 0 ? UiSwipe.Direction.Right : UiSwipe.Direction.Left);
        _hasMoved = false;
    }
}

/// <summary>One of the heroes on the stage.</summary>
public sealed class HeroPicture : Component
{
    public required Picture Image { get; init; }
    public required Halo Halo { get; init; }

    /// <param name="distance">From the one in the middle, who stands in the light.</param>
    public void Show(Sprite picture, int distance)
    {
        Image.Sprite = picture;
        Image.Color = distance == 0 ? Theme.White : Theme.Shade;
        Halo.IsDark = distance > 0;
    }
}
