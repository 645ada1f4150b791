namespace Pelloria.Engine;

/// <summary>
/// A part of a scene object's behaviour. The steps run in this order: <see cref="OnCreate"/> once, when first active;
/// <see cref="OnEnable"/> at every showing; <see cref="OnStart"/> once, before the first <see cref="OnFrame"/>;
/// <see cref="OnDisable"/> on hiding and on destruction; <see cref="OnDestroy"/> at the end of the last frame.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;

    /// <summary>Has had its <see cref="OnCreate"/>, and not yet its <see cref="OnDestroy"/>.</summary>
    private bool created;

    /// <summary>Between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    private bool shown;

    /// <summary>The frame in which it was destroyed is over. Until then it may still start routines.</summary>
    private bool finished;

    /// <summary>Those that run; none before the first.</summary>
    private List<Routine>? routines;

    /// <summary>The scene object this belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>Its first frame has come; only from then on is <see cref="OnFrame"/> called.</summary>
    internal bool Started { get; private set; }

    /// <summary>
    /// It waits for its first frame. Set by <see cref="ComponentFrames"/> alone, like the next one.
    /// </summary>
    internal bool AwaitsStart { get; set; }

    /// <summary>Its <see cref="OnFrame"/> is called.</summary>
    internal bool HasFrameCalls { get; set; }

    internal bool Shown => shown;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (IsDestroyed || !Object.ActiveInTree)
                return;
            if (value)
                Show();
            else
                Hide(stopRoutines: false);
        }
    }

    public bool IsActiveAndEnabled => shown && !IsDestroyed;

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>The first frame: openers have set their fields by now.</summary>
    protected virtual void OnStart() { }

    protected internal virtual void OnFrame() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The window lost the focus (true) or got it back (false).</summary>
    protected internal virtual void OnPause(bool paused) { }

    // ---- Routines ----

    /// <summary>
    /// Runs a routine up to its first wait inside this call. It belongs to this component:
    /// it ends when the component is destroyed or its object hidden.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> body) => Begin(body, startedAs: null);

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
        return call.Invoke(this, argument) is IEnumerator<Wait> body ? Begin(body, method) : Routine.None;
    }

    private bool CanRun(string what)
    {
        // Code that has destroyed its own object runs on, and so does what it starts, up to the first wait.
        if (!finished && Object.ActiveInTree)
            return true;
        Log.Warn($"{GetType().Name}.{what} not started: {Object.Path} is {(IsDestroyed ? "destroyed" : "inactive")}");
        return false;
    }

    /// <param name="startedAs">The name by which <see cref="StopRoutine(string)"/> finds it; none if it was started by
    /// reference.</param>
    private Routine Begin(IEnumerator<Wait> body, string? startedAs)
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

    /// <summary>Ends every routine of this component that was started by this name; others go on.</summary>
    public void StopRoutine(string method)
    {
        if (routines is null)
            return;
        for (var i = routines.Count - 1; i >= 0; i--)
            if (i < routines.Count && routines[i].StartedAs == method)
                routines[i].Stop();
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines()
    {
        if (routines is null)
            return;
        foreach (var routine in routines.ToArray())
            routine.Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    // ---- Delayed calls ----

    /// <summary>
    /// Calls a method by name after game seconds. Outlives hiding; ends with a cancel or destruction.
    /// </summary>
    public void CallLater(string method, float delay) => Stage.Current.Scheduler.CallLater(this, method, delay, -1);

    /// <summary>Calls a method by name again and again.</summary>
    public void CallRepeating(string method, float firstDelay, float period) =>
        Stage.Current.Scheduler.CallLater(this, method, firstDelay, Math.Max(period, 0));

    public void CancelCalls(string method) => Stage.Current.Scheduler.CancelCalls(this, method);

    public void CancelCalls() => Stage.Current.Scheduler.CancelCalls(this, null);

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
                Begin(body, method);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{GetType().Name}.{method} on {Object.Path}");
        }

        return true;
    }

    // ---- Life cycle, driven by the object and the stage ----

    internal void Show()
    {
        if (shown || IsDestroyed || !Object.ActiveInTree)
            return;
        if (!created)
        {
            created = true;
            Guarded(OnCreate, nameof(OnCreate));
            if (IsDestroyed || !Object.ActiveInTree)
                return;
        }

        if (!enabled || shown)
            return;
        shown = true;
        Stage.Current.Frames.Add(this);
        Guarded(OnEnable, nameof(OnEnable));
    }

    internal void Hide(bool stopRoutines = true)
    {
        if (shown)
        {
            shown = false;
            Guarded(OnDisable, nameof(OnDisable));
        }

        if (stopRoutines)
            StopAllRoutines();
    }

    internal void RunStart()
    {
        Started = true;
        Guarded(OnStart, nameof(OnStart));
    }

    internal override void Remove()
    {
        IsDestroyed = true;
        Object.Detach(this);
        Stage.Current.QueueRemoval(this);
    }

    /// <summary>The last steps, at the end of the frame in which it was destroyed.</summary>
    /// <param name="wasActive">Its object was active until then.</param>
    internal void Finish(bool wasActive)
    {
        IsDestroyed = finished = true;
        if (wasActive || shown)
            Hide();
        else
            StopAllRoutines();
        if (created)
            Guarded(OnDestroy, nameof(OnDestroy));
        created = false;
    }

    internal void Guarded(Action step, string name)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{GetType().Name}.{name} on {Object.Path}");
        }
    }
}
