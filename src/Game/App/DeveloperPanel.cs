/*
 * Builds the developer panel in code: coordinate fields that move the camera, a field for the
 * longest log message, and a switch for showing tile coordinates. Open lays out the window, ties
 * its controls to the owner, settings and console by closures, and adds the canvas to the active
 * scene. Field and Button, its local functions, keep the rows aligned.
 */
using System.Globalization;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.App;

/// <summary>Takes the camera to a cell, and sets how much the log says.</summary>
internal static class DeveloperPanel
{
    private const int FieldLimit = 5;
    private const float OverEverything = 1000;

    /// <summary>Returns the panel's canvas.</summary>
    public static SceneObject Open(DebugStatistics owner, IGameSettings settings, IConsole console)
    {
        var kit = new Kit();
        var window = kit.Window(900, 620);
        window.Header().Text = "Developer panel";
        window.Close().Clicked += owner.Hide;

        var x = Field(160, "X:", "0");
        var y = Field(250, "Y:", "0");
        Button(250, "Go to tile").Clicked += () =>
        {
            // Both numbers must fit a short before anything changes: with "40000" in either field
            // the parse fails, the texts stay and the camera doesn't move. Rewriting them
            // afterwards shows what was understood, so "007" becomes "7".
            if (!short.TryParse(x.Text, CultureInfo.InvariantCulture, out var column) || !short.TryParse(y.Text, CultureInfo.InvariantCulture, out var row))
                return;
            (x.Text, y.Text) = (Written(column), Written(row));
            owner.MapNavigationTools?.MoveCameraOnTile(new TileId(column, row), 0.5f);
        };

        var length = Field(360, "Log message length:", Written(console.MaxMessageLength));
        Button(360, "Apply").Clicked += () =>
        {
            if (!int.TryParse(length.Text, CultureInfo.InvariantCulture, out var value)) return;
            console.MaxMessageLength = value;
            // Read back from the console, for its getter may differ from what was set: a verbose
            // GameConsole stores 300 but answers 0.
            length.Text = Written(console.MaxMessageLength);
        };

        window.Text(Theme.Text, Window.Side, 500, 300).Text = "Show coordinates";
        var coordinates = window.Part(370, 464, 100, 72).Switch(0, 36);
        // Set before the handler is attached, so that showing the present setting doesn't write it
        // back.
        coordinates.IsOn = settings.ShowDebugTileId;
        coordinates.Changed += isOn => settings.ShowDebugTileId = isOn;

        var canvas = window.Host.Parent!;
        canvas.Get<Camera>()!.Depth = OverEverything;
        return owner.Stage.Scenes.Active.Add(canvas);

        TextField Field(float top, string title, string text)
        {
            window.Text(Theme.Text, Window.Side, top + 36, 300).Text = title;
            var field = window.TextField(370, top, 200, limit: FieldLimit);
            field.Text = text;
            return field;
        }

        Button Button(float top, string text)
        {
            var button = window.Button(600, top, 240, 72);
            button.Text = text;
            return button;
        }
    }

    private static string Written(int number) => number.ToString(CultureInfo.InvariantCulture);
}
