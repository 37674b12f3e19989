using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One kind of goods in a storehouse.</summary>
public sealed class StorageContentElementBehaviour : Component
{
    public required ResourceValueBehaviour ResourceValue { get; init; }
    public required Label ResourceName { get; init; }
}
