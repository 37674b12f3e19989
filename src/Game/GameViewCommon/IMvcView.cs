namespace Brindlemor.Game.GameViewCommon;

/// <summary>Shows something, and is told when to look at it again.</summary>
public interface IMvcView
{
    bool Enabled { get; set; }

    void UpdateView();
}

public interface IMvcView<out T> : IMvcView
{
    T? Model { get; }
}
