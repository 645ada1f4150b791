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

    /// <summary>Made or started again since the player has left. No step runs before the return.</summary>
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
            Link(tween);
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
        Unlink(tween);
    }

    /// <summary>Puts a tween at the head of its object's chain.</summary>
    private static void Link(TweenHandle tween)
    {
        if (tween.Object is not { } target)
            return;
        var next = target.FirstTween;
        tween.PreviousOnObject = null;
        tween.NextOnObject = next;
        if (next is not null)
            next.PreviousOnObject = tween;
        target.FirstTween = tween;
    }

    private static void Unlink(TweenHandle tween)
    {
        if (tween.Object is not { } target)
            return;
        var (previous, next) = (tween.PreviousOnObject, tween.NextOnObject);
        if (previous is null)
            target.FirstTween = next;
        else
            previous.NextOnObject = next;
        if (next is not null)
            next.PreviousOnObject = previous;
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
        // Punches and shakes are taken off the objects while the others move them.
        for (var i = tweens.Count - 1; i >= 0; i--)
            Guarded(tweens[i], static tween => tween.Jolt?.Lift(tween.Object!));

        var count = tweens.Count;
        Advance(from: 0, count);
        // Those made by callbacks start at once too, but what these make in turn waits: a chain without end must not
        // hang.
        Advance(from: count, tweens.Count);
        ApplyJolts();
        DropEnded();
    }

    private void Advance(int from, int to)
    {
        for (var i = from; i < to; i++)
            if (tweens[i].IsActive)
                Guarded(tweens[i], static tween =>
                    tween.Advance(tween.IgnoresTimeScale ? Stage.Current.RealStepTime : Stage.Current.StepTime)
                );
    }

    private void ApplyJolts()
    {
        // The list may grow meanwhile.
        for (var i = 0; i < tweens.Count; i++)
            if (tweens[i].IsActive)
                Guarded(tweens[i], static tween => tween.Jolt?.Apply(tween.Object!));
    }

    private void DropEnded() =>
        tweens.RemoveAll(static tween =>
        {
            tween.IsListed = tween.IsActive;
            return !tween.IsActive;
        });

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
