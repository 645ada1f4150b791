namespace Pelloria.Engine;

/// <summary>Plays one clip on an object: time, loops, and the methods that the clip calls.</summary>
internal sealed class ClipPlayer(SceneObject root)
{
    // Sums of frame times fall a little short of round numbers.
    private const double Tolerance = 1e-4;

    private readonly Pose pose = new(root);

    /// <summary>The first event of the clip that this round has not reached.</summary>
    private int nextEvent;

    /// <summary>Counts starts and stops: so a step notices that a method it called has set another clip.</summary>
    private int plays;

    /// <summary>Seconds from the pose of the last clip into this one; 0 once it is there.</summary>
    private float blendSeconds;

    internal MotionClip? Clip { get; private set; }

    internal bool Loop { get; private set; }

    internal bool IsRunning { get; private set; }

    /// <summary>Seconds since the clip was set, all loops together.</summary>
    internal double Time { get; private set; }

    internal int LoopsDone { get; private set; }

    /// <param name="blendTime">Seconds in which the pose of the last clip passes into this one.</param>
    internal void Play(MotionClip clip, bool loop, float blendTime = 0)
    {
        plays++;
        blendSeconds = Clip is null ? 0 : blendTime;
        (Clip, Loop, IsRunning, Time, LoopsDone, nextEvent) = (clip, loop, true, 0, 0, 0);
        pose.Begin(clip);
        Show(0);
    }

    private void Show(float time, bool isLast = false)
    {
        // What only the last clip moved goes back to its rest.
        if (blendSeconds > 0)
            pose.Rest();
        pose.Show(time);
        var left = blendSeconds <= 0 || isLast ? 0 : 1 - (float)Time / blendSeconds;
        if (left > 0)
            pose.BlendFromLast(left);
        else
            blendSeconds = 0;
    }

    /// <summary>Stands still in the present pose.</summary>
    internal void Halt()
    {
        plays++;
        IsRunning = false;
        Clip = null;
    }

    internal void Stop()
    {
        Halt();
        pose.Rest();
        pose.Release();
    }

    /// <summary>Moves on; reports whether a loop, or the whole clip, has just ended.</summary>
    internal bool Advance(float step)
    {
        if (!IsRunning || Clip is not { } clip)
            return false;
        Time += step;
        var loopEnded = clip.Length <= 0 || Time >= (LoopsDone + 1) * (double)clip.Length - Tolerance;
        if (loopEnded)
            LoopsDone++;
        var clipEnded = loopEnded && !Loop;
        var timeInLoop = (float)(Time - LoopsDone * (double)clip.Length);
        // The end of a loop shows its last pose; the next step goes on from the beginning.
        Show(loopEnded ? clip.Length : timeInLoop, clipEnded);
        var play = plays;
        CallEvents(clip, loopEnded ? float.MaxValue : timeInLoop);
        // A called method may have set something else.
        if (play != plays)
            return false;
        if (loopEnded)
            nextEvent = 0;
        if (clipEnded)
        {
            IsRunning = false;
            pose.Release();
        }

        return loopEnded;
    }

    private void CallEvents(MotionClip clip, float until)
    {
        var play = plays;
        while (
            play == plays && nextEvent < clip.Events.Length && clip.Events[nextEvent].Time <= until + (float)Tolerance
        )
        {
            var call = clip.Events[nextEvent++];
            if (!root.Call(call.Method, call.Argument))
                Log.WarnOnce(
                    $"No component of {root.Path} has the method \"{call.Method}\" of the clip \"{clip.Name}\""
                );
        }
    }
}

/// <summary>Something that moves with the tweens, while it is shown and at work.</summary>
internal interface IAnimated
{
    /// <summary>False when it needs no more steps.</summary>
    bool Advance(float step);
}

/// <summary>Runs the animations of a stage.</summary>
internal sealed class AnimationService : StageService
{
    private readonly List<IAnimated> running = [];
    private readonly HashSet<IAnimated> known = [];

    internal void Run(IAnimated item)
    {
        if (known.Add(item))
            running.Add(item);
    }

    protected internal override void OnMotion()
    {
        var count = running.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var item = running[i];
            var component = (Component)item;
            var goesOn = false;
            // What it sets off may wake it again: then it has a new place in the list.
            known.Remove(item);
            if (component.IsActiveAndEnabled)
            {
                try
                {
                    goesOn = item.Advance(Stage.StepTime);
                }
                catch (Exception e)
                {
                    Log.Fault(e, $"{component.GetType().Name} on {component.Object.Path}");
                }
            }

            if (goesOn && known.Add(item))
                running[kept++] = item;
        }

        running.RemoveRange(kept, count - kept);
    }
}
