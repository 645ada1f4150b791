using System.Diagnostics;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// One running tween. Settings count until its first step; it starts when the tweens have their next turn, which comes
/// after the routines of each step. Times are in seconds.
/// <para>First it waits for its delay, then it begins to change the value, and at last it ends by itself or is stopped.
/// <see cref="Restart"/> leads back to the delay, also from the end.</para>
/// </summary>
public sealed partial class TweenHandle
{
    private readonly TweenService service;
    private readonly TweenTime time;
    private readonly TweenValues values;
    private readonly TweenEasing easing = new();
    private readonly TweenCallbacks callbacks;

    /// <summary>
    /// The object or component whose end also ends the tween; none for plain values that belong to nothing.
    /// </summary>
    private readonly EngineObject? owner;

    /// <summary>Units or degrees a second, from which the time follows at the start; 0 if the time was given.</summary>
    private float speed;

    /// <summary>The delay is over, and the value has begun to change.</summary>
    private bool hasStarted;

    /// <summary>A tween of an object's property.</summary>
    internal TweenHandle(TweenService service, EngineObject? owner, TweenProperty property, Vector4 wanted, float time)
        : this(service, owner, new PropertyValues(owner, property, wanted), time) { }

    /// <summary>A tween of a plain number, for a method of the game.</summary>
    internal TweenHandle(
        TweenService service,
        EngineObject? owner,
        float from,
        float to,
        float time,
        Action<Vector4> write
    )
        : this(service, owner, new NumberValues(owner, from, to, write), time) { }

    /// <summary>Makes the tween, and starts it unless it was given no target.</summary>
    private TweenHandle(TweenService service, EngineObject? owner, TweenValues values, float time)
    {
        this.service = service;
        this.owner = owner;
        this.values = values;
        this.time = new TweenTime(time, service.Stage.Frame);
        callbacks = new TweenCallbacks(this);
        Object = owner as SceneObject ?? (owner as Component)?.Object;
        if (HasNoTarget)
            Log.Warn($"A tween of {Channel} has no target: {Caller()}");
        else
            service.Start(this);
    }

    public string Id { get; private set; } = "";

    /// <summary>
    /// Neither completed nor stopped. If its object is destroyed, it ends with the next step. The service sets this.
    /// </summary>
    public bool IsActive { get; internal set; }

    /// <summary>Seconds of one loop.</summary>
    public float Time => time.Length;

    /// <summary>The object whose tweens are stopped together; none for plain values that belong to nothing.</summary>
    internal SceneObject? Object { get; }

    internal bool IgnoresTimeScale { get; private set; }

    /// <summary>A newer position tween has the object; this one only counts its time down.</summary>
    internal bool IsOverridden { get; private set; }

    /// <summary>What can be set for a tween of a property; none for plain values.</summary>
    internal PropertyValues? Property => values as PropertyValues;

    /// <summary>For punches and shakes, which add to whatever else moves the object.</summary>
    internal Jolt? Jolt { get; init; }

    internal TweenChannel Channel => values.Channel;

    /// <summary>It was to move something that was never there: it has ended before it began.</summary>
    private bool HasNoTarget => owner is null && Property is not null;

    private bool MovesObject => Channel == TweenChannel.Position && Jolt is null;

    // ---- Control ----

    /// <summary>Ends the tween where it is, without its callbacks.</summary>
    public void Kill()
    {
        if (!IsActive)
            return;
        RemoveJolt();
        service.End(this);
    }

    /// <summary>
    /// Puts the value back to the start and runs again, delay included; also after the end. It leads between the same
    /// values as the first time.
    /// </summary>
    public void Restart()
    {
        if (HasNoTarget || owner is { IsDestroyed: true })
            return;
        IsOverridden = false;
        RemoveJolt();
        if (hasStarted && Jolt is null)
            values.WriteStart();
        hasStarted = false;
        time.Restart(service.Stage.Frame);
        service.Start(this);
    }

    /// <summary>Goes to its end at once, callbacks included. One without end stays as it is.</summary>
    internal void JumpToEnd()
    {
        if (!IsActive || time.Loops < 0)
            return;
        RemoveJolt();
        time.GoToEnd();
        Advance(0);
    }

    /// <summary>
    /// Takes a punch or shake off its object. Others may lie over it: they come off, too, for this step.
    /// </summary>
    private void RemoveJolt()
    {
        if (Jolt is not null)
            TweenService.RemoveJolts(Object);
    }

    // ---- Steps ----

    internal void Advance(double step)
    {
        // A target that is gone ends its tweens silently.
        if (owner is { IsDestroyed: true })
        {
            service.End(this);
            return;
        }

        time.Advance(step, service.Stage.Frame);
        if (time.IsDelayed)
            return;
        if (!hasStarted)
            Start();
        // Callbacks may stop the tween, here and below.
        if (!IsActive)
            return;

        var hasEnded = time.HasEnded;
        ShowProgress();
        callbacks.RaiseStep();
        if (hasEnded && IsActive)
            Complete();
    }

    private void Start()
    {
        hasStarted = true;
        if (MovesObject)
            OverrideOthers();
        if (Jolt is null && !values.AreEndsKnown)
        {
            values.FindEnds();
            if (speed > 0)
                time.Length = values.Distance / speed;
        }

        callbacks.RaiseStart();
    }

    /// <summary>Only the tween that has begun last moves the object.</summary>
    private void OverrideOthers()
    {
        foreach (var other in Object!.Tweens!)
            if (other != this && other.hasStarted && other.MovesObject)
                other.IsOverridden = true;
    }

    /// <summary>Moves the object to where it belongs at the present time.</summary>
    private void ShowProgress()
    {
        var progress = time.Progress;
        if (Jolt is not null)
        {
            Jolt.SetProgress(progress, Time);
            return;
        }

        if (IsOverridden)
            return;
        values.WriteAt(easing.EasedProgress(progress, time.LoopsDone));
    }

    private void Complete()
    {
        service.End(this);
        // A callback of this very step may have destroyed the target.
        if (owner is not { IsDestroyed: true })
            callbacks.RaiseComplete();
    }

    /// <summary>The first method outside the engine: a tween without a target has no path to name.</summary>
    private static string Caller()
    {
        var method = new StackTrace()
            .GetFrames()
            .Select(frame => frame.GetMethod())
            .FirstOrDefault(m => m?.DeclaringType?.Assembly != typeof(TweenHandle).Assembly);
        return $"{method?.DeclaringType?.FullName}.{method?.Name}";
    }
}
