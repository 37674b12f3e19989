/*
 * Looks up the parts of a chest and of a box with two variants, so that views can animate and
 * switch them. Bind fills the properties, and a part the model lacks stays null, so callers must
 * check.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

public sealed class GameBonusChestBehaviour : GameResourceBehaviour, IBonusChestResource
{
    public Animator? Animator { get; private set; }
    public SceneObject? Glow { get; private set; }

    public override void Bind()
    {
        Animator = Host.GetInChildren<Animator>(includeInactive: true);
        Glow = FindTransformByName("volume");
    }
}

public sealed class GameResourceBoxBehaviour : GameResourceBehaviour, IResourceBoxResource
{
    public SceneObject? IntractableBox { get; private set; }
    public SceneObject? NotIntractableBox { get; private set; }
    public Animator? Animator { get; private set; }
    public Hitbox? Collider { get; private set; }

    public override void Bind()
    {
        // The second name contains the first one.
        NotIntractableBox = FindTransformByName("NotIntractableBox");
        // Compares the whole name, because a search by containment would return
        // "NotIntractableBox" if that child came first.
        IntractableBox = Host.Children.FirstOrDefault(child => child.Name.Equals("IntractableBox", StringComparison.OrdinalIgnoreCase));
        Animator = Host.GetInChildren<Animator>(includeInactive: true);
        Collider = Host.GetInChildren<Hitbox>(includeInactive: true);
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        // Leaves both variants hidden, so a box that is shown again doesn't start with the variant
        // of its last use.
        IntractableBox?.Active = false;
        NotIntractableBox?.Active = false;
    }
}
