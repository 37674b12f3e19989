using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>One picture of a carousel.</summary>
public sealed class LinkedAnimationNode : Component
{
    private const float StepTime = 0.3f;

    private readonly MoveUIAnimation _moveAnimation = new() { Duration = StepTime };
    private readonly ScaleUiAnimation _scaleAnimation = new() { Duration = StepTime };

    public required Picture Image { get; init; }

    internal float Duration => _moveAnimation.Duration;

    public UiRect Rect => field ??= Host.Get<UiRect>()!;

    /// <summary>Goes to the end of a step that is still under way.</summary>
    internal void Settle()
    {
        if (!_moveAnimation.IsStarted) return;
        _moveAnimation.Stop();
        _scaleAnimation.Stop();
    }

    internal void SlideTo(Vector2 place, Vector2 scale)
    {
        _moveAnimation.Initialize(Rect.AnchoredPosition, place);
        _scaleAnimation.Initialize(Rect.Scale.X, scale.X);
        _moveAnimation.Play();
        _scaleAnimation.Play();
    }

    protected override void OnCreated()
    {
        _scaleAnimation.Initialize(Rect.Scale.X, Rect.Scale.X);
        Host.Add(_moveAnimation);
        Host.Add(_scaleAnimation);
    }
}

/// <summary>
/// A row of pictures that moves on like a ring: each takes the place and the size of its neighbour, and the one that leaves at an end
/// comes in at the other.
/// </summary>
public sealed class LinkedAnimationList : Component
{
    private LinkedAnimationNode[] _nodes = [];

    /// <summary>From right to left.</summary>
    public required IReadOnlyList<LinkedAnimationNode> Nodes
    {
        get => _nodes;
        init => _nodes = [.. value];
    }

    public int Count => _nodes.Length;

    public LinkedAnimationNode CenterElement => _nodes[Count / 2];

    /// <summary>Seconds that a step takes.</summary>
    public float AnimationDuration => _nodes[0].Duration;

    public LinkedAnimationNode this[int index] => _nodes[index];

    public void MoveLeft() => Move(1);

    public void MoveRight() => Move(-1);

    /// <param name="by">1 to the left, -1 to the right: where in the list the neighbour stands whose place is taken.</param>
    private void Move(int by)
    {
        foreach (var node in _nodes) node.Settle();
        // All targets are taken before anything moves.
        var targets = _nodes.Select((_, i) => _nodes[(i + by + Count) % Count].Rect).Select(rect => (rect.AnchoredPosition, rect.Scale)).ToArray();
        var moved = new LinkedAnimationNode[Count];
        for (var i = 0; i < Count; i++)
        {
            var node = _nodes[i];
            var (place, scale) = targets[i];
            moved[(i + by + Count) % Count] = node;
            var goesLeft = place.X < node.Rect.AnchoredPosition.X;
            if (goesLeft == (by == 1) && node.Host.Active) node.SlideTo(place, scale);
            else (node.Rect.AnchoredPosition, node.Rect.Scale) = (place, scale);
        }
        _nodes = moved;
    }
}
