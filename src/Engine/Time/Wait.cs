namespace Pelloria.Engine;

internal enum WaitKind : byte
{
    /// <summary>For the next frame.</summary>
    Frame,
    Seconds,
    EndOfFrame,
    Routine,
    Task,
}

/// <summary>What a routine yields: how long it stands still. The default value waits for the next frame.</summary>
public readonly struct Wait
{
    internal WaitKind Kind { get; private init; }

    /// <summary>Of game time, for <see cref="WaitKind.Seconds"/>.</summary>
    internal float Time { get; private init; }

    /// <summary>For <see cref="WaitKind.Routine"/>.</summary>
    internal Routine? Routine { get; private init; }

    /// <summary>For <see cref="WaitKind.Task"/>.</summary>
    internal Task? Task { get; private init; }

    public static Wait Frame => default;

    /// <summary>After drawing has been prepared, before destroyed objects are removed.</summary>
    public static Wait EndOfFrame => new() { Kind = WaitKind.EndOfFrame };

    /// <summary>Game seconds; 0 means the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { Kind = WaitKind.Seconds, Time = seconds };

    /// <summary>Until the routine has ended; costs no frame if it has already.</summary>
    public static Wait Until(Routine routine) => new() { Kind = WaitKind.Routine, Routine = routine };

    /// <summary>Until work on another thread is done, whatever its result.</summary>
    public static Wait Until(Task task) => new() { Kind = WaitKind.Task, Task = task };

    public static implicit operator Wait(Routine routine) => Until(routine);

    public static implicit operator Wait(Task task) => Until(task);
}
