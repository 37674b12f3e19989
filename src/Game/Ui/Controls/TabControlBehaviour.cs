/*
 * Keeps one page of a tabbed screen visible: ShowTabs compares each place in Menus with
 * ActiveTabIndex and sets frame, caption colour and page from that. Handlers are attached on
 * creation, and the first frame shows tab 0 without calling OnTabIndexChanged.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>A tab and the page that it opens.</summary>
public sealed record MenuUI(Tab Tab, SceneObject MenuContent)
{
    public Picture MenuImage => Tab.Frame;
    public Label Caption => Tab.Caption;
}

/// <summary>A screen with tabs, of which one is open.</summary>
public abstract class TabControlBehaviour<T> : QuiltarBehaviour<T>
    where T : class
{
    public required IReadOnlyList<MenuUI> Menus { get; init; }
    public Sprite EnabledTabSprite { get; init; } = Sprites.BuiltIn["frames/tab"];
    public Sprite DisabledSprite { get; init; } = Sprites.BuiltIn["frames/tab_off"];
    public Color DisabledTabTextColor { get; init; } = Theme.Peach;

    public int ActiveTabIndex { get; private set; }

    /// <summary>Opens a tab, unless it is open.</summary>
    public virtual void OnClickChangeMenu(int menuIndex)
    {
        if (menuIndex == ActiveTabIndex) return;
        // Must be a place in Menus, as ShowTabs opens only the page whose place equals it.
        ActiveTabIndex = menuIndex;
        ShowTabs();
        // Comes last, so that an override finds the new index set and its page already active.
        OnTabIndexChanged(menuIndex);
    }

    protected virtual void OnTabIndexChanged(int tabIndex)
    {
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Menus.Count; i++)
        {
            // A for loop has a single i, which the handlers would share: with three menus, each
            // click would pass 3.
            var index = i;
            Menus[i].Tab.Button.Clicked += () => OnClickChangeMenu(index);
        }
    }

    protected override void OnFirstFrame() => ShowTabs();

    private void ShowTabs()
    {
        for (var i = 0; i < Menus.Count; i++)
        {
            var isOpen = i == ActiveTabIndex;
            Menus[i].MenuImage.Sprite = isOpen ? EnabledTabSprite : DisabledSprite;
            Menus[i].Caption.Color = isOpen ? Theme.White : DisabledTabTextColor;
            Menus[i].MenuContent.Active = isOpen;
        }
    }
}
