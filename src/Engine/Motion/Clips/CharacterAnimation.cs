namespace Pelloria.Engine;

/// <summary>
/// A character cut out into parts that are child objects. It has one track: an animation is set, others are queued
/// after it. A finished one keeps its last pose.
/// </summary>
public sealed class CharacterAnimation : Component, IAnimated
{
    // A missing animation still ends, so that what is chained to it goes on.
    private static readonly MotionClip MissingClip = MotionClip.Pause(seconds: 1);

    /// <summary>
    /// An animation may cut off another one in the middle of a jump: the character gets to its new pose in so many
    /// seconds.
    /// </summary>
    private const float BlendTime = 0.12f;

    private ClipPlayer? player;

    /// <summary>Name of the file in content/animations with the clips.</summary>
    [Names(NameOf.Animation)]
    public string Character { get; set; } = "";

    /// <summary>Played at the first showing.</summary>
    public string Animation { get; set; } = "";

    public bool Loop { get; set; } = true;

    /// <summary>What plays, or has finished and is still to be seen.</summary>
    public TrackEntry? Current { get; private set; }

    /// <summary>Name of the animation on the track; empty if there is none.</summary>
    public string AnimationName => Current?.Name ?? "";

    /// <summary>
    /// Raised at the end of every loop, with the entry and its time since it was set. Listeners may set the track.
    /// </summary>
    public event Action<TrackEntry>? Completed;

    private ClipPlayer Player => player ??= new ClipPlayer(Object);

    protected override void OnCreate()
    {
        if (Current is null && Animation.Length > 0)
            SetAnimation(Animation, Loop);
    }

    protected override void OnEnable() => Wake();

    public bool Has(string animation) => AnimationFile.Load(Character)?.GetClip(animation) is not null;

    /// <summary>Replaces what plays and drops what is queued.</summary>
    public TrackEntry SetAnimation(string animation, bool loop)
    {
        Current = Make(animation, loop);
        Play(Current);
        return Current;
    }

    /// <summary>Plays after the last one on the track, when its present loop ends.</summary>
    public TrackEntry AddAnimation(string animation, bool loop)
    {
        if (Current is null)
            return SetAnimation(animation, loop);
        var last = Current;
        while (last.Next is not null)
            last = last.Next;
        last.Next = Make(animation, loop);
        Wake();
        return last.Next;
    }

    private TrackEntry Make(string animation, bool loop)
    {
        var clip = AnimationFile.Load(Character)?.GetClip(animation);
        if (clip is null)
            Log.WarnOnce($"The character \"{Character}\" has no animation \"{animation}\"");
        return new TrackEntry(animation, clip ?? MissingClip, loop);
    }

    private void Play(TrackEntry entry)
    {
        Player.Play(entry.Clip, entry.Loop, BlendTime);
        Wake();
    }

    /// <summary>Has its steps called from now on. With nothing left to play it sleeps again.</summary>
    private void Wake()
    {
        if (Current is not null && IsActiveAndEnabled)
            Stage.Current.Service<AnimationService>().Run(this);
    }

    bool IAnimated.Advance(float step)
    {
        if (Current is not null)
            Advance(Current, step);
        return Current is not null && (Player.IsRunning || Current.Next is not null);
    }

    /// <summary>
    /// Methods that the clip calls, and listeners, may set the track. Then the new entry has it, and this one is done.
    /// </summary>
    private void Advance(TrackEntry entry, float step)
    {
        var hasLoopEnded = Player.IsRunning && Player.Advance(step);
        if (!ReferenceEquals(entry, Current))
            return;

        // The end of a loop is told exactly, though the step leads a little beyond it.
        entry.TrackTime = hasLoopEnded ? Player.LoopsDone * entry.Clip.Length : (float)Player.Time;
        if (hasLoopEnded)
            Listeners.Call(Completed, entry);
        if (!ReferenceEquals(entry, Current))
            return;

        // The next entry follows at the end of a loop, or at once if it was queued after the end.
        var hasEnded = hasLoopEnded || !Player.IsRunning;
        if (!hasEnded || entry.Next is not { } next)
            return;
        Current = next;
        Play(next);
    }
}
