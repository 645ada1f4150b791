namespace Pelloria.Engine;

/// <summary>What a routine yields: how long it stands still. The default value waits for the next frame.</summary>
public readonly struct Wait
{
    internal enum Kind : byte
    {
        Frame,
        Seconds,
        EndOfFrame,
        Routine,
        Task,
    }

    internal Kind What { get; private init; }

    internal float Amount { get; private init; }

    internal object? For { get; private init; }

    public static Wait Frame => default;

    /// <summary>After drawing has been prepared, before destroyed objects are removed.</summary>
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>Game seconds; 0 means the next frame.</summary>
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Amount = seconds };

    /// <summary>Until the routine has ended; costs no frame if it has already.</summary>
    public static Wait Until(Routine routine) => new() { What = Kind.Routine, For = routine };

    /// <summary>Until work on another thread is done, whatever its result.</summary>
    public static Wait Until(Task task) => new() { What = Kind.Task, For = task };

    public static implicit operator Wait(Routine routine) => Until(routine);

    public static implicit operator Wait(Task task) => Until(task);
}
