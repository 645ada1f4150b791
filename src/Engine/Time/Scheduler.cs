namespace Pelloria.Engine;

/// <summary>Something that comes due in a later frame.</summary>
public abstract class Pending
{
    /// <summary>When its present wait began; the order in which things due in one frame are served.</summary>
    internal long Turn { get; set; }

    /// <summary>0 for a wait for the end of the present frame.</summary>
    internal long EarliestFrame { get; set; }

    /// <summary>The game time at which it comes due.</summary>
    internal double Due { get; set; }

    /// <summary>Work on another thread, whose end counts instead of the time; none for other waits.</summary>
    internal Task? Work { get; set; }

    /// <summary>Still to be served: neither ended, stopped nor cancelled, and its object is there.</summary>
    internal abstract bool Alive { get; }
}

/// <summary>
/// Serves routines, delayed calls and delayed removals. What is due in one frame is served in the order in which
/// the waits began; a routine whose awaited routine ends goes on in the same frame, through a queue, not by recursion.
/// </summary>
internal sealed class Scheduler(Stage stage)
{
    // Frame times are sums of 1/60: a wait of 0.15 s must end on the ninth frame, not on the tenth.
    private const double Tolerance = 1e-4;

    private const int EndlessLoop = 100_000;

    /// <summary>
    /// What waits for a time or a task, and what for the end of the frame. An entry holds for one wait: once the item
    /// has another turn than the entry, it waits for something else. Served entries are empty until the list is tidied.
    /// </summary>
    private readonly List<(Pending? Item, long Turn)> timed = [];
    private readonly List<(Pending? Item, long Turn)> frameEnds = [];

    /// <summary>Routines whose awaited routine has ended, by the turns of their waits.</summary>
    private readonly PriorityQueue<Routine, long> ready = new();

    /// <summary>Counts all waits.</summary>
    private long turn;

    internal IEnumerable<string> Names() =>
        timed
            .Concat(frameEnds)
            .Select(entry => entry.Item)
            .OfType<Pending>()
            .Where(item => item.Alive)
            .Select(item =>
                item switch
                {
                    Routine routine => $"{routine.Owner.GetType().Name}.{routine.Label}",
                    DelayedCall call => $"{call.On.GetType().Name}.{call.Method}",
                    _ => "",
                }
            )
            .Where(name => name.Length > 0);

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
            if (wait.What == Wait.Kind.Routine && (Routine)wait.For! is { Ended: true })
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
        routine.Work = null;
        switch (wait.What)
        {
            case Wait.Kind.Routine:
                // The waiter of a stopped routine stays where it is until its own end.
                ((Routine)wait.For!).Waiters = [.. ((Routine)wait.For!).Waiters ?? [], routine];
                return;
            case Wait.Kind.EndOfFrame:
                routine.EarliestFrame = 0;
                frameEnds.Add((routine, turn));
                return;
            case Wait.Kind.Task:
                routine.Work = (Task)wait.For!;
                break;
        }

        Schedule(routine, wait.Amount);
    }

    private void Schedule(Pending item, float seconds)
    {
        item.EarliestFrame = stage.Frame + 1;
        item.Due = stage.Time + Math.Max(seconds, 0);
        timed.Add((item, item.Turn));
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

    /// <param name="period">Seconds between repeated calls; below 0 for a single one.</param>
    private sealed class DelayedCall(Component on, string method, float period) : Pending
    {
        internal Component On => on;

        internal string Method => method;

        internal float Period => period;

        internal bool Cancelled { get; set; }

        internal override bool Alive => !Cancelled && !on.IsDestroyed;
    }

    private sealed class DelayedRemoval(EngineObject target) : Pending
    {
        internal EngineObject Target => target;

        internal override bool Alive => !target.IsDestroyed;
    }

    internal void CallLater(Component on, string method, float delay, float period)
    {
        if (MethodLookup.Find(on.GetType(), method, null) is null)
        {
            Log.Error($"{on.GetType().Name} on {on.Object.Path} has no method \"{method}\" without arguments");
            return;
        }

        Schedule(new DelayedCall(on, method, period) { Turn = ++turn }, delay);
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

    internal void DestroyLater(EngineObject target, float delay) =>
        Schedule(new DelayedRemoval(target) { Turn = ++turn }, delay);

    // ---- Phases of the frame ----

    internal void ServeTimed() => Serve(timed);

    internal void ServeFrameEnds() => Serve(frameEnds);

    private void Serve(List<(Pending? Item, long Turn)> list)
    {
        var count = list.Count;
        var index = 0;
        while (true)
        {
            while (index < count && !IsDue(list[index].Item, list[index].Turn))
                index++;
            // A woken waiter whose own wait is older than the next due one goes first.
            if (ready.TryPeek(out var woken, out var since) && (index >= count || since < list[index].Turn))
            {
                ready.Dequeue();
                if (woken.Alive && woken.Turn == since)
                    Advance(woken);
                continue;
            }

            if (index >= count)
                break;
            var item = list[index].Item!;
            list[index] = default;
            Run(item);
        }

        Tidy(list);
    }

    /// <summary>Takes out what has been served, and waits that no longer hold.</summary>
    private static void Tidy(List<(Pending? Item, long Turn)> list)
    {
        var kept = 0;
        for (var i = 0; i < list.Count; i++)
            if (list[i].Item is { Alive: true } item && item.Turn == list[i].Turn)
                list[kept++] = list[i];
        list.RemoveRange(kept, list.Count - kept);
    }

    private bool IsDue(Pending? item, long since)
    {
        if (item is null || !item.Alive || item.Turn != since || stage.Frame < item.EarliestFrame)
            return false;
        if (item.Work is not null)
            return item.Work.IsCompleted;
        return item.EarliestFrame == 0 || item.Due <= stage.Time + Tolerance;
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

    /// <summary>The next call is counted from the due time of this one, so that they do not drift.</summary>
    private void Repeat(DelayedCall call)
    {
        call.Turn = ++turn;
        call.EarliestFrame = stage.Frame + 1;
        call.Due += call.Period;
        timed.Add((call, turn));
    }
}
