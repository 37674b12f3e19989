namespace Brindlemor.Game.Foundation.Scenes;

/// <summary>Marks on a root object to whom its scene belongs. Screens derive the component that shows them from it.</summary>
public class TavroSceneBehaviour : TavroScenelet
{
    public object? Owner { get; set; }

    public override T? ResolveDependency<T>()
        where T : class => Owner is TavroScenelet owner ? owner.ResolveDependency<T>() : base.ResolveDependency<T>();

    /// <summary>Runs when the scene is set up for its screen: from here on the screen and its services can be reached.</summary>
    protected internal virtual void OnStart()
    {
    }
}

public abstract class TavroSceneBehaviour<T> : TavroSceneBehaviour
    where T : class
{
    public T? ParentState => Owner as T;
}
