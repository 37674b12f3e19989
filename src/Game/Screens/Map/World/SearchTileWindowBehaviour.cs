/*
 * Asks for the coordinates of a cell and reports them through SearchEvent. Initialize fills the
 * window for each opening; Search, started by the button or by Enter in either field, brings the
 * numbers into the world, stores the cell in SearchTileId and raises the event. If a field holds
 * no number, the error line appears instead and no event is raised.
 */
using System.Collections;
using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

public sealed class SearchTileWindowBehaviour : QuiltarSubstateBehaviour
{
    /// <summary>
    /// Bounds for both numbers; if it is empty, they stay as typed.
    /// </summary>
    private TileIdRect _world;

    /// <summary>The player wants to see <see cref="SearchTileId"/>.</summary>
    public event Action? SearchEvent;

    public required Label LabelText { get; init; }
    public required TextField XInput { get; init; }
    public required TextField YInput { get; init; }

    /// <summary>The line that asks for both numbers, with its picture.</summary>
    public required SceneObject Error { get; init; }
    public required Label ErrorText { get; init; }
    public required Button SearchButton { get; init; }

    /// <summary>
    /// Set before SearchEvent is raised, so a listener reads the new cell here.
    /// </summary>
    public TileId SearchTileId { get; private set; }

    /// <param name="selected">Its coordinates stand in the empty fields.</param>
    public void Initialize(TileIdRect world, TileId selected)
    {
        _world = world;
        (XInput.Text, YInput.Text) = ("", "");
        // Only a hint: Search reads the text and not the placeholder, so empty fields still lead
        // to the error line.
        XInput.Placeholder!.Text = selected == TileId.Invalid ? "" : selected.X.ToString(CultureInfo.InvariantCulture);
        YInput.Placeholder!.Text = selected == TileId.Invalid ? "" : selected.Y.ToString(CultureInfo.InvariantCulture);
        Error.Active = false;
        StartRoutine(AwaitNumber());
    }

    /// <summary>The window is still on its way when it is filled.</summary>
    private IEnumerator AwaitNumber()
    {
        while (!XInput.IsActive) yield return null;
        // Only an active field gets the focus, hence the wait above.
        XInput.Focus();
    }

    /// <summary>
    /// No iterator itself, so the error line goes as soon as Hide is called and not when its
    /// routine first runs.
    /// </summary>
    public override IEnumerator Hide()
    {
        Error.Active = false;
        return base.Hide();
    }

    protected override void OnCreated()
    {
        LabelText.Text = "world_map.search_coordinates_window.enter_coordinates_text".Localized();
        ErrorText.Text = "world_map.search_coordinates_window.error_text".Localized();
        SearchButton.Text = "world_map.search_coordinates_window.search_button_text".Localized();
        SearchButton.Clicked += Search;
        XInput.Entered += Search;
        YInput.Entered += Search;
        // Not while somebody types: a number may begin outside the world and end within it.
        XInput.EditEnded += _ => Clamp();
        YInput.EditEnded += _ => Clamp();
    }

    /// <summary>
    /// Takes "12" and "-12"; an empty text, inner or outer spaces and numbers beyond the range of
    /// int give false.
    /// </summary>
    private static bool Read(TextField field, out int number) =>
        int.TryParse(field.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// With a lower bound of -200 the text "-250" becomes "-200"; a text that is no number stays as
    /// it is.
    /// </summary>
    private static void Clamp(TextField field, int min, int max)
    {
        if (Read(field, out var number)) field.Text = Math.Clamp(number, min, max).ToString(CultureInfo.InvariantCulture);
    }

    private void Clamp()
    {
        if (_world.IsEmpty) return;
        Clamp(XInput, _world.Min.X, _world.Max.X);
        Clamp(YInput, _world.Min.Y, _world.Max.Y);
    }

    private void Search()
    {
        // Enter or the button may come before a field has ended its edit, so the bounds are
        // applied here too.
        Clamp();
        // The single & reads both fields even if the first fails, so x and y are both assigned.
        var isComplete = Read(XInput, out var x) & Read(YInput, out var y);
        Error.Active = !isComplete;
        if (!isComplete) return;
        SearchTileId = new TileId(x, y);
        Stage.Log.Raise(SearchEvent, nameof(SearchEvent));
    }
}
