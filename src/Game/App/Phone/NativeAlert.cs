using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.App.Phone;

/// <summary>A phone's own message, which lies over everything. Other computers have none, so the game draws it.</summary>
public static class NativeAlert
{
    private const float OverEverything = 1000;

    /// <param name="scene">The message ends with it.</param>
    public static void Show(Scene scene, string title, string text, string button, Action clicked)
    {
        var notice = new Kit().Notice();
        notice.Window.Header().Text = title;
        notice.Message.Text = text;
        notice.Icon.Sprite = Engine.Ui.Sprites.BuiltIn["info"];
        notice.Window.PopIn();
        var agree = notice.Footer.Button(ButtonStyle.Primary);
        agree.Text = button;

        var canvas = notice.Window.Host.Parent!;
        canvas.Get<Camera>()!.Depth = OverEverything;
        agree.Clicked += () =>
        {
            canvas.Destroy();
            clicked();
        };
        scene.Add(canvas);
    }
}
