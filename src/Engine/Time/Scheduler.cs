namespace Pelloria.Engine;

/// <summary>
/// Serves routines, delayed calls and delayed removals. What is due in one frame is served in the order in which
/// the waits began; a routine whose awaited routine ends goes on in the same frame, through a queue, not by recursion.
/// </summary>
internal sealed class Scheduler(Stage stage)
{
    /// <summary>After so many waits that were over at once, a routine counts as one that never waits.</summary>
    private const int EndlessLoop = 100_000;

    /// <summary>What waits for a time or a task, and what for the end of the frame.</summary>
    private readonly List<Entry> timed = [];
    private readonly List<Entry> frameEnds = [];

    /// <summary>Routines whose awaited routine has ended, by the turns of their waits.</summary>
    private readonly PriorityQueue<Routine, long> ready = new();

    /// <summary>Counts all waits.</summary>
    private long turn;

    /// <summary>One wait in a list.</summary>
    /// <param name="Item">None once the wait has been served.</param>
    /// <param name="Turn">When the wait began. If the item has another turn by now, it waits for something
    /// else.</param>
    private readonly record struct Entry(Pending? Item, long Turn)
    {
        internal bool Holds => Item is { Alive: true } && Item.Turn == Turn;

        internal bool IsDue(Stage stage) => Holds && Item!.IsDue(stage);
    }

    /// <summary>Routines and delayed calls that will go on by themselves.</summary>
    internal IEnumerable<string> Names() =>
        timed
            .Concat(frameEnds)
            .Select(entry => entry.Item)
            .Where(item => item is { Alive: true })
            .Select(item => item!.Name)
            .OfType<string>();

    // ---- Routines ----

    internal void Advance(Routine routine)
    {
        for (var round = 0; ; round++)
        {
            if (!routine.Step())
            {
                if (routine.Ended)
                    WakeWaiters(routine);
                return;
            }

            var wait = routine.Current;
            if (wait.Routine is { Ended: true })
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
        routine.Turn = ++turn;
        if (wait.Routine is { } awaited)
        {
            // The waiter of a stopped routine stays where it is until its own end.
            awaited.Waiters = [.. awaited.Waiters ?? [], routine];
            return;
        }

        if (wait.Kind == WaitKind.EndOfFrame)
        {
            routine.WaitForFrameEnd();
            frameEnds.Add(new Entry(routine, turn));
            return;
        }

        routine.WaitFor(wait.Time, stage, wait.Task);
        timed.Add(new Entry(routine, turn));
    }

    private void WakeWaiters(Routine ended)
    {
        if (ended.Waiters is null)
            return;
        foreach (var waiter in ended.Waiters)
            ready.Enqueue(waiter, waiter.Turn);
        ended.Waiters = null;
    }

    // ---- Delayed calls ----

    internal void CallLater(Component on, string method, float delay, float period)
    {
        if (MethodLookup.Find(on.GetType(), method, null) is null)
        {
            Log.Error($"{on.GetType().Name} on {on.Object.Path} has no method \"{method}\" without arguments");
            return;
        }

        Schedule(new DelayedCall(on, method, period), delay);
    }

    internal void CancelCalls(Component on, string? method)
    {
        foreach (var (item, _) in timed)
            if (item is DelayedCall call && ReferenceEquals(call.On, on) && (method is null || call.Method == method))
                call.Cancelled = true;
    }

    internal bool IsCallPending(Component on, string method)
    {
        foreach (var (item, _) in timed)
            if (item is DelayedCall { Alive: true } call && ReferenceEquals(call.On, on) && call.Method == method)
                return true;
        return false;
    }

    internal void DestroyLater(EngineObject target, float delay) => Schedule(new DelayedRemoval(target), delay);

    private void Schedule(Pending item, float seconds)
    {
        item.Turn = ++turn;
        item.WaitFor(seconds, stage);
        timed.Add(new Entry(item, turn));
    }

    // ---- Phases of the frame ----

    internal void ServeTimed() => Serve(timed);

    internal void ServeFrameEnds() => Serve(frameEnds);

    private void Serve(List<Entry> list)
    {
        // What is added meanwhile waits for a later frame.
        var count = list.Count;
        var next = 0;
        while (true)
        {
            while (next < count && !list[next].IsDue(stage))
                next++;
            var turnOfNext = next < count ? list[next].Turn : long.MaxValue;
            // A woken waiter whose own wait is older goes first.
            if (ready.TryPeek(out _, out var turnOfWoken) && turnOfWoken < turnOfNext)
            {
                WakeNext();
                continue;
            }

            if (next == count)
                break;
            var item = list[next].Item!;
            list[next] = default;
            Run(item);
        }

        // Takes out what has been served, and waits that no longer hold.
        list.RemoveAll(static entry => !entry.Holds);
    }

    private void WakeNext()
    {
        ready.TryDequeue(out var routine, out var since);
        if (routine is { Alive: true } && routine.Turn == since)
            Advance(routine);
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
                if (call.Period >= 0)
                    Repeat(call);
                call.On.CallByName(call.Method, argument: null);
                break;
        }
    }

    private void Repeat(DelayedCall call)
    {
        call.Turn = ++turn;
        call.WaitAgainFor(call.Period, stage);
        timed.Add(new Entry(call, turn));
    }
}
