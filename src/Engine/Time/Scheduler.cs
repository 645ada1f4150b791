namespace Pelloria.Engine;

/// <summary>
/// Lets routines, delayed calls and delayed removals go on when their waits are over. Each wait gets a number, its
/// turn. What is due in one frame is served by these numbers: what has waited longest comes first. A routine that waits
/// for another one goes on in the frame in which that ends.
/// </summary>
internal sealed class Scheduler(Stage stage)
{
    /// <summary>After so many waits that were over at once, a routine counts as one that never waits.</summary>
    private const int EndlessLoop = 100_000;

    /// <summary>
    /// What waits for a time or a task, and what for the end of the frame, in the order of turns. Null stands where
    /// something has been served.
    /// </summary>
    private readonly List<Pending?> timed = [];
    private readonly List<Pending?> frameEnds = [];

    /// <summary>
    /// Routines whose awaited routine has ended, by the turns of their waits. They are queued instead of called at
    /// once, so that long chains of them need no deep recursion.
    /// </summary>
    private readonly PriorityQueue<Routine, long> woken = new();

    /// <summary>The turn of the wait that has begun last.</summary>
    private long lastTurn;

    /// <summary>Routines and delayed calls that will go on by themselves.</summary>
    internal IEnumerable<string> PendingNames() =>
        timed
            .Concat(frameEnds)
            .Where(item => item is { IsAlive: true })
            .Select(item => item!.Name)
            .OfType<string>();

    // ---- Routines ----

    internal void Advance(Routine routine)
    {
        for (var round = 0; ; round++)
        {
            if (!routine.Step())
            {
                if (routine.HasEnded)
                    WakeWaiters(routine);
                return;
            }

            var wait = routine.Current;
            if (wait.Routine is { HasEnded: true })
            {
                if (round < EndlessLoop)
                    continue;
                Log.Error($"{routine.Label} on {routine.Owner.Object.Path} goes round without ever waiting");
                wait = Wait.Frame;
            }

            Suspend(routine, wait);
            return;
        }
    }

    /// <summary>Puts a routine where what it waits for will find it.</summary>
    private void Suspend(Routine routine, Wait wait)
    {
        routine.Turn = ++lastTurn;
        if (wait.Routine is { } awaited)
        {
            // The waiter of a stopped routine stays where it is until its own end.
            awaited.Waiters = [.. awaited.Waiters ?? [], routine];
            return;
        }

        if (wait.IsForFrameEnd)
        {
            routine.WaitForFrameEnd();
            frameEnds.Add(routine);
            return;
        }

        routine.WaitFor(wait.Time, stage, wait.Task);
        timed.Add(routine);
    }

    private void WakeWaiters(Routine ended)
    {
        if (ended.Waiters is null)
            return;
        foreach (var waiter in ended.Waiters)
            woken.Enqueue(waiter, waiter.Turn);
        ended.Waiters = null;
    }

    // ---- Delayed calls ----

    internal void CallLater(Component on, string method, float delay, float period)
    {
        if (MethodLookup.Find(on.GetType(), method, argument: null) is null)
        {
            Log.Error($"{on.GetType().Name} on {on.Object.Path} has no method \"{method}\" without arguments");
            return;
        }

        Schedule(new DelayedCall(on, method, period), delay);
    }

    internal void CancelCalls(Component on, string? method)
    {
        foreach (var item in timed)
            if (
                item is DelayedCall call
                && ReferenceEquals(call.Target, on)
                && (method is null || call.Method == method)
            )
                call.Cancelled = true;
    }

    internal bool IsCallPending(Component on, string method)
    {
        foreach (var item in timed)
            if (item is DelayedCall { IsAlive: true } call && ReferenceEquals(call.Target, on) && call.Method == method)
                return true;
        return false;
    }

    internal void DestroyLater(EngineObject target, float delay) => Schedule(new DelayedRemoval(target), delay);

    private void Schedule(Pending item, float seconds)
    {
        item.Turn = ++lastTurn;
        item.WaitFor(seconds, stage);
        timed.Add(item);
    }

    // ---- Phases of the frame ----

    internal void RunTimed() => RunDue(timed);

    internal void RunFrameEnds() => RunDue(frameEnds);

    private void RunDue(List<Pending?> list)
    {
        // What is added meanwhile waits for a later frame.
        var count = list.Count;
        for (var i = 0; i < count; i++)
            RunInTurn(list, i);

        while (TryWakeNext(before: long.MaxValue)) { }

        // Takes out what has been served, stopped or cancelled.
        list.RemoveAll(static item => item is not { IsAlive: true });
    }

    /// <summary>
    /// Serves one in a list if it is due. Routines that were woken meanwhile go first if they have waited longer.
    /// </summary>
    private void RunInTurn(List<Pending?> list, int index)
    {
        while (list[index] is { IsAlive: true } item && item.IsDue(stage))
        {
            // Whoever goes first may stop this one, so it is asked again.
            if (TryWakeNext(before: item.Turn))
                continue;

            list[index] = null;
            Run(item);
            return;
        }
    }

    /// <summary>Lets the woken routine go on that has waited longest.</summary>
    /// <param name="before">The turn of what comes next otherwise.</param>
    /// <returns>False if none has waited longer than that.</returns>
    private bool TryWakeNext(long before)
    {
        if (!woken.TryPeek(out var routine, out var turn) || turn >= before)
            return false;
        woken.Dequeue();
        // It may have been stopped since, or sent into another wait.
        if (routine.IsAlive && routine.Turn == turn)
            Advance(routine);
        return true;
    }

    private void Run(Pending item)
    {
        switch (item)
        {
            case Routine routine:
                Advance(routine);
                break;
            case DelayedRemoval removal:
                EngineObject.Destroy(removal.Target);
                break;
            case DelayedCall call:
                if (call.Repeats)
                    Repeat(call);
                call.Target.CallByName(call.Method, argument: null);
                break;
        }
    }

    private void Repeat(DelayedCall call)
    {
        call.Turn = ++lastTurn;
        call.WaitAgainFor(call.Period, stage);
        timed.Add(call);
    }
}
