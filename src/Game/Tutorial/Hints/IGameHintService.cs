using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Tutorial;

/// <summary>
/// What a lesson speaks and points with, over all screens. It is there only in the worlds that teach; elsewhere nothing may ask for it.
/// </summary>
public interface IGameHintService : IDisposable
{
    bool IsLoaded { get; }
    IHintArrow Arrow { get; }
    ICharacterHint CharacterHint { get; }
    ITapWaiter TapWaiter { get; }
    IHintMask Mask { get; }

    /// <summary>Arrow and mask together, for whoever leads the player step by step.</summary>
    HintGuide Guide { get; }

    /// <summary>Where the scenarios live.</summary>
    SceneObject ScenarioRoot { get; }

    /// <summary>Completes when it has ended, well or not.</summary>
    IWaitable Load();
}

/// <summary>The side of its target at which the arrow stands.</summary>
public enum HintArrowAnchorId
{
    Top = 0,
    Bottom = 1,
    Left = 2,
    Right = 3,
}

public interface IHintArrow
{
    bool IsVisible { get; }
    bool IsSliderAnimationActive { get; }

    void ShowWithOldPosition();

    void Show(UiRect target, HintArrowAnchorId anchor);

    /// <param name="target">As a part of the window, from its lower left corner.</param>
    void Show(Vector3 target, HintArrowAnchorId anchor);

    /// <summary>Sweeps along a slider, from its beginning to its end.</summary>
    void ShowSliderAnimation(UiRect target);

    void Hide();

    void HideSliderAnimation();
}

public enum HintCharacterId
{
    Duruz = 0,
    King = 1,
    DiplomacyGuy = 2,
}

public interface ICharacterHint
{
    /// <summary>What he says has been seen. Whoever clicked before that meant something else.</summary>
    bool IsSeen { get; }

    void Show(HintCharacterId characterId, string text);

    /// <summary>Leaves the map as bright as it is.</summary>
    void ShowWithoutBackground(HintCharacterId characterId, string text);

    void Hide();

    /// <summary>Lets him leave, and completes when he is gone.</summary>
    IWaitable HideAsync();
}

/// <summary>Takes every click on whatever lies below, until it is hidden.</summary>
public interface ITapWaiter
{
    event EventHandler? Tap;

    void Show();

    void Hide();
}

/// <summary>Darkens the screen and takes its clicks, except where the player is to click.</summary>
public interface IHintMask
{
    /// <summary>After the button below has been clicked, where there is one.</summary>
    event EventHandler? HoleAreaClicked;

    /// <param name="showWithClickableObject">Whether a click there is told of.</param>
    void Show(UiRect target, float smoothingRadius, bool showWithClickableObject);

    void Show(Button target, float smoothingRadius);

    /// <summary>Leaves the middle of the screen free, where an army stands.</summary>
    void ShowOnGroupInCreenCenter();

    void ShowEmpty();

    void Hide();

    /// <param name="isCustomTutorialRaycasterEnabled">Lets the pointer through to what lies below the hole, so that it can be dragged.</param>
    void SwitchRaycaster(bool isCustomTutorialRaycasterEnabled);
}
