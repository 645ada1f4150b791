namespace Pelloria.Engine;

/// <summary>What a component does later, or over several frames: routines, and calls after a time.</summary>
public abstract partial class Component
{
    /// <summary>Those that run; none before the first.</summary>
    private List<Routine>? routines;

    /// <summary>
    /// Runs a routine up to its first wait inside this call. It belongs to this component:
    /// it ends when the component is destroyed or its object hidden.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> body) => RunRoutine(body, startedAs: null);

    /// <summary>Starts a routine by its method name, with no or one argument.</summary>
    public Routine StartRoutine(string method, object? argument = null)
    {
        var call = MethodLookup.Find(GetType(), method, argument);
        if (call is null)
        {
            Log.Error($"{GetType().Name} on {Object.Path} has no method \"{method}\"");
            return Routine.None;
        }

        if (!CanRun(method))
            return Routine.None;
        return call.Invoke(this, argument) is IEnumerator<Wait> body ? RunRoutine(body, method) : Routine.None;
    }

    private bool CanRun(string what)
    {
        // Not IsDestroyed: code that has destroyed its own object runs on, and so does what it starts, up to the first
        // wait.
        if (life != Life.Finished && Object.ActiveInTree)
            return true;
        Log.Warn($"{GetType().Name}.{what} not started: {Object.Path} is {(IsDestroyed ? "destroyed" : "inactive")}");
        return false;
    }

    /// <param name="startedAs">The name by which <see cref="StopRoutine(string)"/> finds it; none if it was started by
    /// reference.</param>
    private Routine RunRoutine(IEnumerator<Wait> body, string? startedAs)
    {
        var routine = new Routine(this, body, startedAs);
        if (!CanRun(routine.Label))
        {
            body.Dispose();
            return Routine.None;
        }

        (routines ??= []).Add(routine);
        Stage.Current.Scheduler.Advance(routine);
        return routine;
    }

    /// <summary>Ends every routine of this component that was started by this name, the newest first.</summary>
    public void StopRoutine(string method)
    {
        if (routines is null)
            return;
        // Each of them leaves the list as it ends, and its clean-up may stop others.
        var started = routines.FindAll(routine => routine.StartedAs == method);
        for (var i = started.Count - 1; i >= 0; i--)
            started[i].Stop();
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines()
    {
        if (routines is null)
            return;
        foreach (var routine in routines.ToArray())
            routine.Stop();
    }

    internal void RemoveRoutine(Routine routine) => routines?.Remove(routine);

    // ---- Delayed calls ----

    /// <summary>
    /// Calls a method by name after game seconds. Unlike a routine it outlives hiding, and ends only with a cancel or
    /// destruction.
    /// </summary>
    public void CallLater(string method, float delay) =>
        Stage.Current.Scheduler.CallLater(this, method, delay, DelayedCall.Once);

    /// <summary>Calls a method by name again and again, also while the object is hidden.</summary>
    public void CallRepeating(string method, float firstDelay, float period) =>
        Stage.Current.Scheduler.CallLater(this, method, firstDelay, Math.Max(period, 0));

    public void CancelCalls(string method) => Stage.Current.Scheduler.CancelCalls(this, method);

    public void CancelCalls() => Stage.Current.Scheduler.CancelCalls(this, method: null);

    public bool IsCallPending(string method) => Stage.Current.Scheduler.IsCallPending(this, method);

    /// <summary>Calls one of this component's methods by name; if it is a routine, it is started.</summary>
    internal bool CallByName(string method, object? argument)
    {
        var call = MethodLookup.Find(GetType(), method, argument);
        if (call is null)
            return false;
        try
        {
            if (call.Invoke(this, argument) is IEnumerator<Wait> body)
                RunRoutine(body, method);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{GetType().Name}.{method} on {Object.Path}");
        }

        return true;
    }
}
