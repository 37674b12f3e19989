using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Tutorial;

/// <summary>Somebody who comes in from below, and what he says.</summary>
public sealed class HintCharacter : Component, IHideablePanel, ICharacterHint
{
    /// <summary>In seconds. The second half of a double click is over by then, and a hand that was clicking at something else rests.</summary>
    private const double Glance = 0.5;

    private Routine? _activeRoutine;
    private Vector2 _startHintPosition;
    private double _standsFrom;

    public required Sprite Duruz { get; init; }
    public required Sprite King { get; init; }
    public required Sprite DiploGuy { get; init; }

    public required SceneObject Root { get; init; }

    /// <summary>Darkens what lies behind him.</summary>
    public required SceneObject Background { get; init; }
    public required Picture CharacterImage { get; init; }
    public required Label Text { get; init; }
    public required Label TapToContinueText { get; init; }
    public required MoveUIAnimation MoveAnimation { get; init; }

    public ContainerStateId Stat { get; private set; }

    // A long frame learns only at its end what was clicked at its beginning.
    public bool IsSeen => Stage.Time.Now - Stage.Time.Delta - _standsFrom >= Glance;

    private UiRect Panel => Root.Get<UiRect>()!;

    public void Show() => Show(HintCharacterId.Duruz, "");

    public void Show(HintCharacterId characterId, string text) => Show(characterId, text, withBackground: true);

    public void ShowWithoutBackground(HintCharacterId characterId, string text) => Show(characterId, text, withBackground: false);

    public void Hide()
    {
        _activeRoutine?.Stop();
        Stat = ContainerStateId.Closed;
        Root.Active = Background.Active = false;
        Panel.AnchoredPosition = _startHintPosition;
    }

    public IWaitable HideAsync()
    {
        _activeRoutine?.Stop();
        return _activeRoutine = StartRoutine(SlideOut());
    }

    protected override void OnCreated()
    {
        _startHintPosition = Panel.AnchoredPosition;
        Hide();
    }

    private void Show(HintCharacterId characterId, string text, bool withBackground)
    {
        // The language may have changed since the last lesson.
        TapToContinueText.Text = "tutorial.tap_to_continue".Localized();
        switch (characterId)
        {
            case HintCharacterId.Duruz:
                CharacterImage.Sprite = Duruz;
                break;
            case HintCharacterId.King:
                CharacterImage.Sprite = King;
                break;
            case HintCharacterId.DiplomacyGuy:
                CharacterImage.Sprite = DiploGuy;
                break;
            default:
                Stage.Log.Error($"Unknown character {characterId}");
                break;
        }
        Text.Text = text;
        Background.Active = withBackground;
        // Whoever has just said something else is still there.
        _standsFrom = Stage.Time.Now + (Stat == ContainerStateId.Closed ? MoveAnimation.Duration : 0);
        if (Stat is ContainerStateId.Opened or ContainerStateId.Opening) return;
        _activeRoutine?.Stop();
        _activeRoutine = StartRoutine(SlideIn());
    }

    /// <summary>From wherever he is: somebody who is about to leave may have something to add.</summary>
    private IEnumerator SlideIn()
    {
        Stat = ContainerStateId.Opening;
        Root.Active = true;
        yield return Slide(Vector2.Zero);
        Stat = ContainerStateId.Opened;
    }

    private IEnumerator SlideOut()
    {
        Stat = ContainerStateId.Closing;
        Background.Active = false;
        yield return Slide(_startHintPosition);
        // Stopped, it would never be done, and somebody may wait for it.
        _activeRoutine = null;
        Hide();
    }

    private IEnumerator Slide(Vector2 to)
    {
        // Also where he stands already: he may have been told to leave in this very frame, and would be on his way.
        MoveAnimation.Initialize(Panel.AnchoredPosition, to);
        MoveAnimation.Play();
        yield return Wait.Seconds(MoveAnimation.Duration);
        Panel.AnchoredPosition = to;
    }
}
