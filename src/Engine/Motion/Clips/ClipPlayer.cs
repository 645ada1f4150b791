namespace Pelloria.Engine;

/// <summary>Plays one clip on an object: time, loops, and the methods that the clip calls.</summary>
internal sealed class ClipPlayer(SceneObject root)
{
    // Sums of frame times fall a little short of round numbers.
    private const double Tolerance = 1e-4;

    private readonly Pose pose = new(root);

    /// <summary>The first event of the clip that this round has not reached.</summary>
    private int nextEvent;

    /// <summary>
    /// Counts starts and stops. A method that the clip calls may cause one, and <see cref="TryCallEvents"/> then leaves
    /// the rest of the clip alone.
    /// </summary>
    private int startsAndStops;

    /// <summary>Seconds in which the pose of the last clip passes into this one; 0 once it has.</summary>
    private float blendTime;

    internal MotionClip? Clip { get; private set; }

    internal bool Loop { get; private set; }

    internal bool IsRunning { get; private set; }

    /// <summary>
    /// How far the clip has played, in its own seconds, all loops together: at double speed it grows twice as fast.
    /// </summary>
    internal double Time { get; private set; }

    internal int LoopsDone { get; private set; }

    /// <param name="blend">Seconds in which the pose of the last clip passes into this one.</param>
    internal void Play(MotionClip clip, bool loop, float blend = 0)
    {
        startsAndStops++;
        blendTime = Clip is null ? 0 : blend;
        Clip = clip;
        Loop = loop;
        IsRunning = true;
        Time = 0;
        LoopsDone = 0;
        nextEvent = 0;
        pose.Start(clip);
        Show(0);
    }

    /// <param name="isLast">The clip stays like that: nothing of the one before may be left.</param>
    private void Show(float timeInLoop, bool isLast = false)
    {
        if (blendTime <= 0)
        {
            pose.Show(timeInLoop);
            return;
        }

        // What only the last clip moved goes back to its rest.
        pose.GoToRest();
        pose.Show(timeInLoop);
        var shareOfLastPose = isLast ? 0 : 1 - (float)Time / blendTime;
        if (shareOfLastPose > 0)
            pose.BlendFromLast(shareOfLastPose);
        else
            blendTime = 0;
    }

    /// <summary>Ends the clip; the object stays in its present pose.</summary>
    internal void Freeze()
    {
        startsAndStops++;
        IsRunning = false;
        Clip = null;
    }

    /// <summary>Ends the clip, and takes the object back to its resting pose.</summary>
    internal void Stop()
    {
        Freeze();
        pose.GoToRest();
        pose.RemoveResting();
    }

    /// <summary>
    /// Moves on. One loop ends in a step at most: what a long step has left over, the next ones catch up.
    /// </summary>
    /// <returns>
    /// Whether a loop, or the whole clip, has just ended. Not if a method that it called then has set another clip, or
    /// stopped this one.
    /// </returns>
    internal bool Advance(float step)
    {
        if (!IsRunning || Clip is not { } clip)
            return false;
        Time += step;
        var loopEnd = (LoopsDone + 1) * (double)clip.Length;
        var hasLoopEnded = clip.Length <= 0 || Time >= loopEnd - Tolerance;
        if (hasLoopEnded)
            return TryEndLoop(clip);

        var timeInLoop = (float)(Time - LoopsDone * (double)clip.Length);
        Show(timeInLoop);
        TryCallEvents(clip, timeInLoop);
        return false;
    }

    /// <summary>Shows the last pose of the clip. The next step goes on from the beginning, if it loops.</summary>
    /// <returns>False if a method that the clip calls has set another clip, or stopped this one.</returns>
    private bool TryEndLoop(MotionClip clip)
    {
        LoopsDone++;
        Show(clip.Length, isLast: !Loop);
        if (!TryCallEvents(clip, until: float.MaxValue))
            return false;
        nextEvent = 0;
        if (!Loop)
        {
            IsRunning = false;
            pose.RemoveResting();
        }

        return true;
    }

    /// <summary>Calls the methods whose time has come.</summary>
    /// <returns>False if one of them has set another clip, or stopped this one: the rest is not called then.</returns>
    private bool TryCallEvents(MotionClip clip, float until)
    {
        var before = startsAndStops;
        while (startsAndStops == before && nextEvent < clip.Events.Length)
        {
            var call = clip.Events[nextEvent];
            if (call.Time > until + (float)Tolerance)
                break;
            nextEvent++;
            if (!root.Call(call.Method, call.Argument))
                Log.WarnOnce(
                    $"No component of {root.Path} has the method \"{call.Method}\" of the clip \"{clip.Name}\""
                );
        }

        return startsAndStops == before;
    }
}
