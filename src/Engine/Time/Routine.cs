namespace Pelloria.Engine;

/// <summary>Something that runs on over several frames. Others can wait for its end.</summary>
public sealed class Routine : Pending
{
    /// <summary>What a start that did nothing returns; waiting for it costs no frame.</summary>
    public static readonly Routine None = new(null!, Enumerable.Empty<Wait>().GetEnumerator(), null) { Ended = true };

    private readonly IEnumerator<Wait> body;

    internal Routine(Component owner, IEnumerator<Wait> body, string? startedAs)
    {
        Owner = owner;
        this.body = body;
        StartedAs = startedAs;
    }

    /// <summary>Ran to its end, or failed.</summary>
    public bool Ended { get; private set; }

    public bool Stopped { get; private set; }

    public bool IsRunning => !Ended && !Stopped;

    /// <summary>The error that ended it, for waiters that must know.</summary>
    public Exception? Error { get; private set; }

    internal Component Owner { get; }

    internal string? StartedAs { get; }

    internal List<Routine>? Waiters { get; set; }

    /// <summary>Inside one of its own steps right now.</summary>
    private bool Inside { get; set; }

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

    internal override bool Alive => IsRunning && !Owner.IsDestroyed;

    /// <summary>Ends it with its clean-up. Whoever waits for it never goes on.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        Stopped = true;
        Owner.Forget(this);
        if (!Inside)
            CleanUp();
    }

    /// <summary>Runs to the next wait.</summary>
    /// <returns>Whether it waits now; false when it has ended or was stopped meanwhile.</returns>
    internal bool Step()
    {
        var more = false;
        Inside = true;
        try
        {
            more = body.MoveNext();
        }
        catch (Exception e)
        {
            Error = e;
            Log.Fault(e, $"{Name} on {Owner.Object.Path}");
        }

        Inside = false;
        if (Stopped)
        {
            CleanUp();
            return false;
        }

        if (more)
            return true;
        Ended = true;
        Owner.Forget(this);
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
