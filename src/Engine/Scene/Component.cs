namespace Pelloria.Engine;

/// <summary>
/// A part of a scene object's behaviour. The steps run in this order: <see cref="OnCreate"/> once, when first active;
/// <see cref="OnEnable"/> at every showing; <see cref="OnStart"/> once, before the first <see cref="OnFrame"/>;
/// <see cref="OnDisable"/> on hiding and on destruction; <see cref="OnDestroy"/> at the end of the frame in which it
/// was destroyed, or before that if another scene opens. When the game is closed, neither of the last two is called.
/// </summary>
public abstract partial class Component : EngineObject
{
    private bool enabled = true;

    private Life life;

    private enum Life
    {
        /// <summary>Has not had its <see cref="OnCreate"/>.</summary>
        New,
        Created,

        /// <summary>It was destroyed, and its last steps have begun. Until then it may still start routines.</summary>
        Finished,
    }

    /// <summary>The scene object this belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>
    /// It has had its <see cref="OnEnable"/>, and not its <see cref="OnDisable"/> since. It is so while it is
    /// <see cref="Enabled"/> and its object is active.
    /// </summary>
    internal bool IsShown { get; private set; }

    /// <summary>Its own switch, whether or not its object is active.</summary>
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

    /// <summary>
    /// On an active object: <see cref="Show"/> has something to do. That also gives a new component its
    /// <see cref="OnCreate"/> if it is not <see cref="Enabled"/>.
    /// </summary>
    internal bool AwaitsShowing => !IsDestroyed && (life == Life.New || (enabled && !IsShown));

    public bool IsActiveAndEnabled => IsShown && !IsDestroyed;

    // ---- Its part in frames ----

    /// <summary>Its first frame has come; only from then on is <see cref="OnFrame"/> called.</summary>
    internal bool HasStarted { get; private set; }

    /// <summary>It waits for its first frame. Set by <see cref="ComponentFrames"/>.</summary>
    internal bool AwaitsStart { get; set; }

    /// <summary>Its <see cref="OnFrame"/> is called. Set by <see cref="ComponentFrames"/>.</summary>
    internal bool HasFrameCalls { get; set; }

    // ---- What components do at each step of their life ----

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>The first frame: openers have set their fields by now.</summary>
    protected virtual void OnStart() { }

    protected internal virtual void OnFrame() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>
    /// True when the player leaves: the window lost the focus or is being closed, or the machine slept. False when the
    /// player is back.
    /// </summary>
    protected internal virtual void OnPause(bool paused) { }

    // ---- Life cycle, driven by the object and the stage ----

    internal void Show()
    {
        if (IsShown || IsDestroyed || !Object.ActiveInTree)
            return;
        if (life == Life.New)
        {
            life = Life.Created;
            RunGuarded(OnCreate, nameof(OnCreate));
            // Game code runs there, which may have destroyed, hidden or even shown it.
            if (IsDestroyed || !Object.ActiveInTree)
                return;
        }

        if (!enabled || IsShown)
            return;
        IsShown = true;
        Stage.Current.Frames.Add(this);
        RunGuarded(OnEnable, nameof(OnEnable));
    }

    internal void Hide(bool stopRoutines = true)
    {
        if (IsShown)
        {
            IsShown = false;
            RunGuarded(OnDisable, nameof(OnDisable));
        }

        if (stopRoutines)
            StopAllRoutines();
    }

    internal void RunStart()
    {
        HasStarted = true;
        RunGuarded(OnStart, nameof(OnStart));
    }

    internal override void Remove()
    {
        IsDestroyed = true;
        Object.Detach(this);
        Stage.Current.Removals.Add(this);
    }

    /// <summary>The last steps of a destroyed component.</summary>
    internal void CleanUp()
    {
        IsDestroyed = true;
        var wasCreated = life == Life.Created;
        life = Life.Finished;
        Hide();
        if (wasCreated)
            RunGuarded(OnDestroy, nameof(OnDestroy));
    }

    internal void RunGuarded(Action step, string name)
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
