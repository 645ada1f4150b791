namespace Pelloria.Engine;

public enum LoopKind
{
    /// <summary>Runs once.</summary>
    None,

    /// <summary>Each loop begins at the start again.</summary>
    Restart,

    /// <summary>There and back; each way counts as one loop.</summary>
    PingPong,

    /// <summary>Each loop goes on from where the last one ended.</summary>
    Incremental,
}

/// <summary>How a tween spreads its way over its time, and where each of its loops begins.</summary>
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

    /// <summary>How many whole ways come on top of that, because each loop goes on from the end of the last.</summary>
    internal int LoopOffset(int loopsDone) => LoopKind == LoopKind.Incremental ? loopsDone : 0;
}
