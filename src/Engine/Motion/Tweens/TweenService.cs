namespace Pelloria.Engine;

public sealed partial class SceneObject
{
    /// <summary>The tweens at work on this object or its components, the newest last; null before the first.</summary>
    internal List<TweenHandle>? Tweens { get; set; }
}

/// <summary>
/// Runs all tweens of a stage, in the order in which they were started. One that is started again while it runs keeps
/// its place. Punches and shakes (<see cref="Jolt"/>) lie over what the others do: each step takes them off, lets the
/// others move, and puts them on again.
/// </summary>
public sealed class TweenService : StageService
{
    /// <summary>Those that have ended stay in it until the end of the step.</summary>
    private readonly List<TweenHandle> tweens = [];

    /// <summary>
    /// Made or started again since the player has left, as by a pause window that opens then. They would stand still
    /// until the return, for no step runs before it.
    /// </summary>
    private readonly List<TweenHandle> startedInPause = [];

    /// <summary>How many tweens are at work.</summary>
    public int Count => tweens.Count(static tween => tween.IsActive);

    internal static TweenService Current => Stage.Current.Service<TweenService>();

    /// <summary>A number that differs for each shake, and is the same in each run.</summary>
    internal int NextSeed { get; set; }

    /// <summary>Lets a tween run, for the first time or again.</summary>
    internal void Start(TweenHandle tween)
    {
        // Also a tween that is at work already: it has been started again.
        if (Stage.IsPaused)
            startedInPause.Add(tween);
        if (tween.IsActive)
            return;
        tween.IsActive = true;
        if (tween.Object is { } target)
            (target.Tweens ??= []).Add(tween);
        if (!tweens.Contains(tween))
            tweens.Add(tween);
    }

    internal void End(TweenHandle tween)
    {
        if (!tween.IsActive)
            return;
        tween.IsActive = false;
        tween.Object?.Tweens?.Remove(tween);
    }

    /// <summary>
    /// Takes punches and shakes off an object, the newest first, so that its resting values can be read.
    /// </summary>
    internal static void RemoveJolts(SceneObject? target)
    {
        if (target?.Tweens is not { } all)
            return;
        for (var i = all.Count - 1; i >= 0; i--)
            all[i].Jolt?.Remove(target);
    }

    /// <summary>
    /// Called after the game has heard of the pause. What it has opened for it would stand half open until the return:
    /// it opens at once.
    /// </summary>
    protected internal override void OnPause(bool paused)
    {
        var begun = startedInPause.ToArray();
        startedInPause.Clear();
        if (!paused)
            return;
        foreach (var tween in begun)
            Guarded(tween, static one => one.JumpToEnd());
    }

    protected internal override void OnMotion()
    {
        if (tweens.Count == 0)
            return;
        RemoveAllJolts();
        var count = tweens.Count;
        Advance(from: 0, count);
        // Those made by callbacks start at once too, but what these make in turn waits: a chain without end must not
        // hang.
        Advance(from: count, tweens.Count);
        ApplyAllJolts();
        tweens.RemoveAll(static tween => !tween.IsActive);
    }

    private void Advance(int from, int to)
    {
        for (var i = from; i < to; i++)
            if (tweens[i].IsActive)
                Guarded(tweens[i], static tween =>
                    tween.Advance(tween.IgnoresTimeScale ? Stage.Current.RealStepTime : Stage.Current.StepTime)
                );
    }

    private void RemoveAllJolts()
    {
        for (var i = tweens.Count - 1; i >= 0; i--)
            Guarded(tweens[i], static tween => tween.Jolt?.Remove(tween.Object!));
    }

    private void ApplyAllJolts()
    {
        for (var i = 0; i < tweens.Count; i++)
            if (tweens[i].IsActive)
                Guarded(tweens[i], static tween => tween.Jolt?.Apply(tween.Object!));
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
            End(tween);
            Log.Fault(e, $"Tween of {tween.Channel} on {tween.Object?.Path ?? tween.Id}");
        }
    }
}
