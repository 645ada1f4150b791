namespace Pelloria.Engine;

/// <summary>
/// Plays the states of a <see cref="StateAnimator"/> on an object, one after the other: the clip of a state or, without
/// one, only its time.
/// </summary>
internal sealed class StatePlayer(SceneObject root)
{
    private readonly ClipPlayer player = new(root);
    private float secondsInState;

    /// <summary>The present one; none before the first, and while the object is hidden.</summary>
    internal AnimatorState? State { get; private set; }

    /// <summary>The clip of the present state has ended or gone round once; without a clip, its time is over.</summary>
    internal bool HasPlayedThrough { get; private set; }

    /// <summary>It has more to show, or its time runs.</summary>
    internal bool IsPlaying => !HasPlayedThrough || player.IsRunning;

    internal void Start(AnimatorState next)
    {
        State = next;
        secondsInState = 0;
        HasPlayedThrough = false;
    }

    /// <param name="clip">That of the present state. Without one the object keeps the pose of the state before.</param>
    internal void PlayClip(MotionClip? clip)
    {
        if (clip is null)
            player.Freeze();
        else
            player.Play(clip, clip.Loop);
    }

    /// <summary>Takes the object back to its resting pose.</summary>
    internal void Stop()
    {
        player.Stop();
        State = null;
    }

    /// <param name="speed">That of the animator.</param>
    internal void Advance(float step, float speed)
    {
        if (State is not { } state)
            return;
        step *= speed;
        secondsInState += step;
        // If a method that the clip calls has begun another state, Advance returns false: that state has not played
        // through.
        var isOver = player.IsRunning ? player.Advance(step) : secondsInState >= state.Time;
        if (isOver)
            HasPlayedThrough = true;
    }
}
