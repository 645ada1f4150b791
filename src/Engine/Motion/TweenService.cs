namespace Pelloria.Engine;

public sealed partial class SceneObject
{
    /// <summary>Head of the chain of tweens at work on this object or its components, newest first.</summary>
    internal TweenHandle? FirstTween { get; set; }
}

/// <summary>Runs all tweens of a stage, in the order in which they were made.</summary>
public sealed class TweenService : StageService
{
    private readonly List<TweenHandle> tweens = [];

    /// <summary>How many tweens are at work.</summary>
    public int Count { get; private set; }

    internal static TweenService Current => Stage.Current.Service<TweenService>();

    /// <summary>A number that differs for each shake, and is the same in each run.</summary>
    internal int NextSeed { get; set; }

    internal void Register(TweenHandle tween)
    {
        if (!tween.IsActive)
        {
            tween.IsActive = true;
            Count++;
            if (tween.Object is { } target)
            {
                tween.PreviousOnObject = null;
                tween.NextOnObject = target.FirstTween;
                if (target.FirstTween is { } next) next.PreviousOnObject = tween;
                target.FirstTween = tween;
            }
        }

        if (tween.IsListed) return;
        tween.IsListed = true;
        tweens.Add(tween);
    }

    internal void Release(TweenHandle tween)
    {
        if (!tween.IsActive) return;
        tween.IsActive = false;
        Count--;
        if (tween.Object is not { } target) return;
        if (tween.PreviousOnObject is { } previous) previous.NextOnObject = tween.NextOnObject;
        else target.FirstTween = tween.NextOnObject;
        if (tween.NextOnObject is { } next) next.PreviousOnObject = tween.PreviousOnObject;
        tween.NextOnObject = tween.PreviousOnObject = null;
    }

    /// <summary>Takes punches and shakes off an object, the newest first, so that its resting values can be read.</summary>
    internal static void LiftJolts(SceneObject? target)
    {
        if (target is null) return;
        for (var tween = target.FirstTween; tween is not null; tween = tween.NextOnObject) tween.Jolt?.Lift(target);
    }

    protected internal override void OnMotion()
    {
        if (tweens.Count == 0) return;
        for (var i = tweens.Count - 1; i >= 0; i--)
            if (tweens[i].Jolt is { } jolt) jolt.Lift(tweens[i].Object!);

        // Those made by callbacks start at once too, but what these make in turn waits: a chain without end must not hang.
        var next = 0;
        for (var round = 0; round < 2; round++)
            for (var count = tweens.Count; next < count; next++)
                if (tweens[next].IsActive) tweens[next].Advance(tweens[next].IgnoresTimeScale ? Stage.RealStepTime : Stage.StepTime);

        var kept = 0;
        for (var i = 0; i < tweens.Count; i++)
        {
            var tween = tweens[i];
            if (!tween.IsActive)
            {
                tween.IsListed = false;
                continue;
            }

            tween.Jolt?.Apply(tween.Object!);
            tweens[kept++] = tween;
        }

        tweens.RemoveRange(kept, tweens.Count - kept);
    }

    /// <summary>All tweens, for stopping by id; safe while they are stopped.</summary>
    internal IReadOnlyList<TweenHandle> All => tweens;
}
