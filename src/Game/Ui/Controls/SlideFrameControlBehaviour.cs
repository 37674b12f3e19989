using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>Asks how many soldiers of a kind move between an army and a garrison. The dialog shows it; it hides itself.</summary>
public sealed class SlideFrameControlBehaviour : Component
{
    private CombatUnitId _typeId;
    private bool _toGarrison;

    /// <summary>What is shown and hidden.</summary>
    public required SceneObject Root { get; init; }
    public required Slider Slider { get; init; }
    public required Label ValueText { get; init; }
    public required Picture PreviewImage { get; init; }
    public required Button ConfirmButton { get; init; }
    public required Button CloseButton { get; init; }

    /// <summary>The picture of a kind of fighter.</summary>
    public required Func<CombatUnitId, Sprite?> GetIcon { get; init; }

    /// <summary>Takes the kind, the number, and whether they move into the garrison.</summary>
    public required Action<CombatUnitId, int, bool> OnConfirmTransmission { get; init; }

    /// <param name="count">How many there are; all of them are chosen at first.</param>
    public void Initialize(CombatUnitId typeId, int count, bool toGarrison)
    {
        (_typeId, _toGarrison) = (typeId, toGarrison);
        Slider.WholeNumbers = true;
        (Slider.Min, Slider.Max) = (1, count);
        Slider.Value = count;
        PreviewImage.Sprite = GetIcon(typeId);
        OnSliderChange(count);
    }

    protected override void OnCreated()
    {
        Slider.Changed += OnSliderChange;
        ConfirmButton.Clicked += OnConfirmClicked;
        CloseButton.Clicked += OnClose;
    }

    private void OnSliderChange(float value) => ValueText.Write((int)Slider.Value);

    private void OnConfirmClicked()
    {
        OnClose();
        OnConfirmTransmission(_typeId, (int)Slider.Value, _toGarrison);
    }

    private void OnClose() => Root.Active = false;
}
