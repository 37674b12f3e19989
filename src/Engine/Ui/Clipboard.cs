namespace Brindlemor.Engine.Ui;

/// <summary>What was copied last. The window puts the computer's own in its place.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
