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
    private readonly List<TweenHandle> begunInPause = [];

    /// <summary>How many tweens are at work.</summary>
    public int Count { get; private set; }

    internal static TweenService Current => Stage.Current.Service<TweenService>();

    /// <summary>A number that differs for each shake, and is the same in each run.</summary>
    internal int NextSeed { get; set; }

    internal void Register(TweenHandle tween)
    {
        if (Stage.IsPaused)
            begunInPause.Add(tween);
        if (!tween.IsActive)
        {
            tween.IsActive = true;
            Count++;
            if (tween.Object is { } target)
            {
                tween.PreviousOnObject = null;
                tween.NextOnObject = target.FirstTween;
                if (target.FirstTween is { } next)
                    next.PreviousOnObject = tween;
                target.FirstTween = tween;
            }
        }

        if (tween.IsListed)
            return;
        tween.IsListed = true;
        tweens.Add(tween);
    }

    internal void Release(TweenHandle tween)
    {
        if (!tween.IsActive)
            return;
        tween.IsActive = false;
        Count--;
        if (tween.Object is not { } target)
            return;
        if (tween.PreviousOnObject is { } previous)
            previous.NextOnObject = tween.NextOnObject;
        else
            target.FirstTween = tween.NextOnObject;
        if (tween.NextOnObject is { } next)
            next.PreviousOnObject = tween.PreviousOnObject;
        tween.NextOnObject = tween.PreviousOnObject = null;
    }

    /// <summary>
    /// Takes punches and shakes off an object, the newest first, so that its resting values can be read.
    /// </summary>
    internal static void LiftJolts(SceneObject? target)
    {
        if (target is null)
            return;
        for (var tween = target.FirstTween; tween is not null; tween = tween.NextOnObject)
            tween.Jolt?.Lift(target);
    }

    /// <summary>
    /// What opens because the player has left would stand half open until the return: it opens at once.
    /// </summary>
    protected internal override void OnPause(bool paused)
    {
        var begun = begunInPause.ToArray();
        begunInPause.Clear();
        if (!paused)
            return;
        foreach (var tween in begun)
            Guarded(tween, static one => one.Finish());
    }

    protected internal override void OnMotion()
    {
        if (tweens.Count == 0)
            return;
        for (var i = tweens.Count - 1; i >= 0; i--)
            Guarded(tweens[i], static tween => tween.Jolt?.Lift(tween.Object!));

        // Those made by callbacks start at once too, but what these make in turn waits: a chain without end must not
        // hang.
        var next = 0;
        for (var round = 0; round < 2; round++)
            for (var count = tweens.Count; next < count; next++)
                if (tweens[next].IsActive)
                    Guarded(tweens[next], static tween =>
                        tween.Advance(tween.IgnoresTimeScale ? Stage.Current.RealStepTime : Stage.Current.StepTime)
                    );

        var kept = 0;
        for (var i = 0; i < tweens.Count; i++)
        {
            var tween = tweens[i];
            if (!tween.IsActive)
            {
                tween.IsListed = false;
                continue;
            }

            Guarded(tween, static one => one.Jolt?.Apply(one.Object!));
            tweens[kept++] = tween;
        }

        tweens.RemoveRange(kept, tweens.Count - kept);
    }

    /// <summary>A tween that cannot go on ends; the others never notice.</summary>
    private void Guarded(TweenHandle tween, Action<TweenHandle> step)
    {
        try
        {
            step(tween);
        }
        catch (Exception e)
        {
            Release(tween);
            Log.Fault(e, $"Tween of {tween.Channel} on {tween.Object?.Path ?? tween.Id}");
        }
    }
}
