using System.Numerics;

namespace Brindlemor.Game.GameUnits;

/// <summary>The way of the selected army, or one that it could go.</summary>
public interface IUnitRouteView : IMvcView<UnitRoute>
{
    /// <summary>No army goes this way yet.</summary>
    bool IsPreview { get; }

    /// <summary>Where in the world its time is told, as long as that is seen.</summary>
    Vector3? TimePosition { get; }

    /// <param name="route">None hides the view.</param>
    /// <param name="timeToPass">Seconds, to be shown where a way ends that could be gone.</param>
    void SetRoute(UnitRoute? route, int timeToPass);
}
