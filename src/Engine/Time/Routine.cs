namespace Pelloria.Engine;

/// <summary>Something that runs on over several frames. Others can wait for its end.</summary>
public sealed class Routine : Pending
{
    /// <summary>What a start that did nothing returns; waiting for it costs no frame.</summary>
    public static readonly Routine None = new(owner: null!, Enumerable.Empty<Wait>().GetEnumerator(), startedAs: null)
    {
        // So nobody asks for its owner.
        HasEnded = true,
    };

    private readonly IEnumerator<Wait> body;

    internal Routine(Component owner, IEnumerator<Wait> body, string? startedAs)
    {
        Owner = owner;
        this.body = body;
        StartedAs = startedAs;
    }

    /// <summary>Ran to its end, or failed.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Somebody has called <see cref="Stop"/> before its end.</summary>
    public bool WasStopped { get; private set; }

    public bool IsRunning => !HasEnded && !WasStopped;

    /// <summary>The error that ended it; null if none did.</summary>
    public Exception? Error { get; private set; }

    internal Component Owner { get; }

    internal string? StartedAs { get; }

    internal List<Routine>? Waiters { get; set; }

    /// <summary>One of its steps runs right now. If that stops the routine, the clean-up comes after it.</summary>
    private bool isStepping;

    internal Wait Current => body.Current;

    internal string Label
    {
        get
        {
            // Compilers name the class of a routine "<Method>d__7".
            var name = body.GetType().Name;
            var end = name.IndexOf('>');
            return name.StartsWith('<') && end > 1 ? name[1..end] : StartedAs ?? name;
        }
    }

    internal override string Name => $"{Owner.GetType().Name}.{Label}";

    internal override bool IsAlive => IsRunning && !Owner.IsDestroyed;

    /// <summary>Ends it with its clean-up. Whoever waits for it never goes on.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        WasStopped = true;
        Owner.RemoveRoutine(this);
        if (!isStepping)
            CleanUp();
    }

    /// <summary>Runs to the next wait.</summary>
    /// <returns>Whether it waits now; false when it has ended or was stopped meanwhile.</returns>
    internal bool Step()
    {
        var hasNextWait = false;
        isStepping = true;
        try
        {
            hasNextWait = body.MoveNext();
        }
        catch (Exception e)
        {
            Error = e;
            Log.Fault(e, $"{Name} on {Owner.Object.Path}");
        }

        isStepping = false;
        if (hasNextWait && !WasStopped)
            return true;
        // Its own step may have called Stop, which leaves only the clean-up.
        if (!WasStopped)
        {
            HasEnded = true;
            Owner.RemoveRoutine(this);
        }

        CleanUp();
        return false;
    }

    private void CleanUp()
    {
        try
        {
            body.Dispose();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"clean-up of {Name} on {Owner.Object.Path}");
        }
    }
}
