using System.Collections;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>Shows the face of a soldier or a hero.</summary>
public interface IUiUnitFrame
{
    /// <summary>Lets the face look to the other side.</summary>
    bool FlipX { get; set; }

    /// <summary>Turns the face upside down.</summary>
    bool FlipY { get; set; }

    void SetUserIcon(Sprite? icon);
}

/// <summary>Hangs over a group on a battlefield.</summary>
public interface IUiAutoBattleUnitFrame : IUiUnitFrame, ITavroUiFrame
{
    void SetUnitCount(int count);

    /// <param name="health">In hundredths.</param>
    void SetHealth(int health);

    /// <summary>A skull rises for those who have just fallen; the last ones take the frame with them.</summary>
    IEnumerator PlayDeathAnimation(bool isAllUnitsDead);
}
