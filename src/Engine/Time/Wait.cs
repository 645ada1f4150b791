namespace Pelloria.Engine;

/// <summary>What a routine yields: how long it stands still. The default value waits for the next frame.</summary>
public readonly struct Wait
{
    /// <summary>Until the end of this frame.</summary>
    internal bool IsForFrameEnd { get; private init; }

    /// <summary>In game time, but at least until the next frame.</summary>
    internal float Time { get; private init; }

    /// <summary>What ends the wait instead of the time: a routine or work on another thread, if there is one.</summary>
    internal Routine? Routine { get; private init; }

    internal Task? Task { get; private init; }

    public static Wait Frame => default;

    /// <summary>After drawing has been prepared, before destroyed objects are removed.</summary>
    public static Wait EndOfFrame => new() { IsForFrameEnd = true };

    /// <summary>Game seconds; 0 means the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Time = seconds };

    /// <summary>Until the routine has ended; costs no frame if it has already.</summary>
    public static Wait Until(Routine routine) => new() { Routine = routine };

    /// <summary>Until work on another thread is done, whatever its result.</summary>
    public static Wait Until(Task task) => new() { Task = task };

    public static implicit operator Wait(Routine routine) => Until(routine);

    public static implicit operator Wait(Task task) => Until(task);
}
