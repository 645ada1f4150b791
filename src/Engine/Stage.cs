namespace Pelloria.Engine;

/// <summary>
/// Holds the running scene, its clocks and its services. A step runs: first-frame calls; input; per-frame calls; due
/// calls and routines; tweens and animations; layout; end-of-frame waits; removals. There is only one stage at a time.
/// </summary>
public sealed class Stage : IDisposable
{
    /// <summary>Seconds without steps after which the player counts as having been away.</summary>
    private const double MinAbsence = 60;

    private readonly ServiceList services;

    private readonly StageOptions options;

    /// <summary>None at usual speed; see <see cref="FastForward"/>.</summary>
    private Func<bool>? fastForwardWhile;

    public Stage(StageOptions? options = null)
    {
        if (CurrentOrNone is not null)
            throw new InvalidOperationException("A stage is already running");
        this.options = options ?? new StageOptions();
        Faults = new StageFaults(this.options.Strict);
        Random = this.options.Seed is { } seed ? new Random(seed) : new Random();
        CosmeticRandom = new Random(this.options.Seed ?? Environment.TickCount);
        Scheduler = new Scheduler(this);
        services = new ServiceList(this);
        Root = SceneObject.CreateDetached("", parent: null, active: true);
        CurrentOrNone = this;
        Root.MakeRoot();
        // Services have their turns in the order in which they were made. Behind the input, this one would open a scene
        // within the frame of the tap that asks for it.
        Service<SceneLoader>();
    }

    public static Stage Current => CurrentOrNone ?? throw new InvalidOperationException("No stage is running");

    public static Stage? CurrentOrNone { get; private set; }

    /// <summary>Everything in the scene hangs below it.</summary>
    public SceneObject Root { get; }

    /// <summary>Decides what happens in the game.</summary>
    public Random Random { get; set; }

    /// <summary>For what is only seen, so that it leaves the game's own draws alone.</summary>
    internal Random CosmeticRandom { get; }

    public DeviceClock DeviceClock => options.Clock;

    public string? DataFolder => options.DataFolder;

    internal bool DiscardsFiles => options.DiscardsFiles;

    // ---- Clocks ----

    /// <summary>Seconds that the game has run. They pass faster or slower with the <see cref="TimeScale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>
    /// Seconds on the player's own clock. They also pass while the game is paused, but not in a
    /// <see cref="FastForward"/>.
    /// </summary>
    public double RealTime { get; private set; }

    /// <summary>Seconds of game time in the present step.</summary>
    public float StepTime { get; private set; }

    /// <summary>Seconds of the present step, whatever the <see cref="TimeScale"/>.</summary>
    public float RealStepTime { get; private set; }

    /// <summary>1 for the usual speed of the game, 0 while it stands still.</summary>
    public float TimeScale { get; set; } = 1;

    public long Frame { get; private set; } = 1;

    /// <summary>The loop stands still because the window lost the focus.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Steps follow each other at once: nothing of them is seen or heard.</summary>
    internal bool IsFastForwarding => fastForwardWhile is not null;

    // ---- Its parts ----

    /// <summary>
    /// Routines and delayed calls that will go on by themselves, as "Component.Method". Tells why a game stands still.
    /// </summary>
    public IEnumerable<string> Waiting => Scheduler.PendingNames();

    /// <summary>What the player sees of the scene, and where pixels lie in it.</summary>
    public Viewport View { get; } = new();

    /// <summary>Room that texts need; the window puts its own here.</summary>
    public ITextMeasure TextMeasure { get; set; } = new EstimatedText();

    /// <summary>Groups of drawing by layer: a higher rank is drawn over a lower one, whatever the depth.</summary>
    public int[] LayerRanks { get; } = new int[32];

    internal Scheduler Scheduler { get; }

    /// <summary>What was destroyed in this step, and has not had its last steps yet.</summary>
    internal RemovalQueue Removals { get; } = new();

    /// <summary>Exceptions in game code, which are logged already.</summary>
    internal StageFaults Faults { get; }

    /// <summary>Components that take part in frames.</summary>
    internal ComponentFrames Frames { get; } = new();

    /// <summary>The service of a type, made at its first use.</summary>
    public T Service<T>()
        where T : StageService, new() => services.Get<T>();

    // ---- Steps ----

    /// <summary>Runs one frame. Steps have one length, so that timings that count frames hold.</summary>
    public void Step(float length = Clock.FrameTime)
    {
        AdvanceRealTime(length);
        if (IsPaused)
            return;
        Advance(length);
        while (fastForwardWhile?.Invoke() == true)
            Advance(length);
        fastForwardWhile = null;
    }

    /// <summary>
    /// Game time runs through at once as long as the condition holds, with all that comes of it. Real clocks stand
    /// still meanwhile, and nothing enters from outside: no input, no answers.
    /// </summary>
    /// <param name="condition">Has to end by itself: the window stands still until it does.</param>
    public void FastForward(Func<bool> condition) => fastForwardWhile = condition;

    private void Advance(float length)
    {
        Frame++;
        RealStepTime = length;
        StepTime = length * TimeScale;
        Time += StepTime;

        Frames.RunFirstFrames();
        services.CallEach(static service => service.OnInput(), notInFastForward: true);
        Frames.RunFrameCalls();
        Scheduler.RunTimed();
        services.CallEach(static service => service.OnMotion());
        services.CallEach(static service => service.OnLayout());
        Scheduler.RunFrameEnds();
        Removals.Run();
        Faults.ThrowAll();
    }

    /// <summary>Steps through game time without a window.</summary>
    public void Run(float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / Clock.FrameTime); steps > 0; steps--)
            Step();
    }

    // ---- Absence ----

    /// <summary>
    /// Lets only the real clocks go on, with each step and for time in which none could run, such as the sleep of the
    /// machine. Whoever leaves the window open meanwhile was away all the same, so the components hear that the focus
    /// went and came back.
    /// </summary>
    public void AdvanceRealTime(double seconds)
    {
        var wasAway = seconds >= MinAbsence && !IsPaused;
        if (wasAway)
            SetFocus(false);
        RealTime += seconds;
        if (options.Clock is SteppedClock clock)
            clock.Advance(seconds);
        if (wasAway)
            SetFocus(true);
    }

    /// <summary>
    /// The window lost or got back the focus. Components hear of it once; while it is away nothing moves.
    /// </summary>
    public void SetFocus(bool focused)
    {
        if (IsPaused == !focused)
            return;
        IsPaused = !focused;
        // Services go on first and stop last: components may still use them, for example to save.
        if (focused)
        {
            NotifyServicesOfPause();
            NotifyComponentsOfPause();
        }
        else
        {
            NotifyComponentsOfPause();
            NotifyServicesOfPause();
        }

        Faults.ThrowAll();
    }

    private void NotifyServicesOfPause() =>
        services.CallEach(static service => service.OnPause(service.Stage.IsPaused));

    private void NotifyComponentsOfPause()
    {
        foreach (var component in Root.GetAllInChildren<Component>())
            if (component.IsActiveAndEnabled)
                component.RunGuarded(() => component.OnPause(IsPaused), nameof(Component.OnPause));
    }

    // ---- Look-ups over the whole scene: active objects only ----

    /// <summary>The first object of a name, parents first; "a/b" is the child "b" of the first "a".</summary>
    public SceneObject? Find(string name) => SceneSearch.Find(Root, name);

    public T? FindFirst<T>()
        where T : class => Root.GetInChildren<T>();

    public List<T> FindAll<T>()
        where T : class => Root.GetAllInChildren<T>();

    // ---- The end ----

    /// <summary>
    /// Ends the scene: everything in it is absent afterwards, and static state is as at the first start.
    /// </summary>
    public void Dispose()
    {
        if (CurrentOrNone != this)
            return;
        // Routines are cleaned up, but OnDisable and OnDestroy are not called. Services may still save what objects
        // know.
        foreach (var component in Root.GetAllInChildren<Component>(withInactive: true))
            component.StopAllRoutines();
        services.CallEach(static service => service.OnEnd());
        foreach (var item in Root.SelfAndDescendants())
        {
            item.IsDestroyed = true;
            foreach (var component in item.ComponentList)
                component.IsDestroyed = true;
        }

        CurrentOrNone = null;
        Log.ResetOnce();
        StaticState.Reset();
    }
}
