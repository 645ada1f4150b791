namespace Pelloria.Engine;

public enum LoopKind
{
    /// <summary>Each loop begins at the start again.</summary>
    Restart,

    /// <summary>There and back; each way counts as one loop.</summary>
    PingPong,
}

/// <summary>How a tween spreads its way over its time.</summary>
internal sealed class TweenEasing
{
    internal Ease Ease { get; set; } = Ease.OutQuad;

    /// <summary>Used instead of the ease; none for most tweens.</summary>
    internal Curve? Curve { get; set; }

    internal LoopKind LoopKind { get; set; }

    /// <summary>The share of the way that is done, 0 to 1 and sometimes beyond.</summary>
    /// <param name="progress">The share of the present loop that is over.</param>
    internal float EasedProgress(float progress, int loopsDone)
    {
        var isWayBack = LoopKind == LoopKind.PingPong && loopsDone % 2 == 1;
        if (isWayBack)
            progress = 1 - progress;
        return Curve is null ? Eases.At(Ease, progress) : Curve.At(progress);
    }
}
