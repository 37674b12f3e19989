/*
 * Lets callers pass new amounts to the counters without knowing how they are drawn; it keeps no
 * values itself, so a subclass implements each setter.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Ui;

/// <summary>The resource counters at the top of the screen.</summary>
public abstract class HudUiResources : Component
{
    public abstract void SetResource(ResourceArray resources);

    public abstract void SetLimit(int usedFood, int foodLimit);

    public abstract void SetBuildersLimit(int count, int limit);

    public abstract void SetStorage(int count, int limit);

    public abstract void SetRealmSize(int count, int limit);
}
