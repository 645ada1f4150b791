using System.Diagnostics;
using System.Numerics;

namespace Pelloria.Engine;

public enum LoopKind
{
    None,
    Restart,

    /// <summary>There and back; each way counts as one loop.</summary>
    PingPong,

    /// <summary>Each loop goes on from where the last one ended.</summary>
    Incremental,
}

/// <summary>
/// One running tween. Settings count until its first step; it starts within the step in which it was made, after the
/// routines. Times are in seconds.
/// </summary>
public sealed class TweenHandle
{
    // Sums of frame times fall a little short of round numbers.
    private const double Tolerance = 1e-4;

    private readonly TweenService service;

    /// <summary>What changes on the owner; none if each value goes to <see cref="write"/> instead.</summary>
    private readonly TweenProperty? property;
    private readonly Action<Vector4>? write;

    /// <summary>
    /// The object or component whose end also ends the tween; none for plain values that belong to nothing.
    /// </summary>
    private readonly EngineObject? owner;

    /// <summary>The parameters of a tween that was made by <see cref="Tween"/>; none for chained ones.</summary>
    private TweenArgs? args;

    /// <summary>
    /// The value that was asked for: where the tween ends, or by how much it changes if it is relative.
    /// </summary>
    private readonly Vector4 wanted;

    /// <summary>The values at both ends of the tween, once <see cref="hasRange"/> is set.</summary>
    private Vector4 start;
    private Vector4 end;

    /// <summary>
    /// Start and end are known: given from the beginning for plain values, else read from the owner at the first step
    /// or by <see cref="From"/>.
    /// </summary>
    private bool hasRange;

    /// <summary>The way through the points of <see cref="Path"/>; none without points.</summary>
    private Spline? spline;
    private Ease ease = Ease.OutQuad;
    private Curve? curve;
    private Action? onStart;
    private Action? onStep;
    private Action? onComplete;

    /// <summary>Seconds since the start, all loops together; below 0 while the delay lasts.</summary>
    private double elapsed;

    /// <summary>The frame in which the tween was made or started again; -1 from its next step on.</summary>
    private long firstFrame;
    private float delay;

    /// <summary>Units or degrees a second, from which the time follows at the start; 0 if the time was given.</summary>
    private float speed;

    /// <summary>-1 runs without end.</summary>
    private int loops = 1;
    private LoopKind loopKind;

    /// <summary>The value that was asked for is a difference from that at the start.</summary>
    private bool relative;

    /// <summary>The delay is over, and the value has begun to change.</summary>
    private bool begun;

    internal TweenHandle(TweenService service, EngineObject? owner, TweenProperty? property, Vector4 wanted, float time)
    {
        this.service = service;
        this.owner = owner;
        this.property = property;
        this.wanted = wanted;
        Time = time;
        Object = owner as SceneObject ?? (owner as Component)?.Object;
        firstFrame = service.Stage.Frame;
        if (IsLost)
            Log.Warn($"A tween of {Channel} has no target: {Caller()}");
        else
            service.Register(this);
    }

    internal TweenHandle(
        TweenService service,
        EngineObject? owner,
        float from,
        float to,
        float time,
        Action<Vector4> write
    )
        : this(service, owner, null, new Vector4(to), time)
    {
        this.write = write;
        start = new Vector4(from);
        end = new Vector4(to);
        hasRange = true;
    }

    public string Id { get; private set; } = "";

    /// <summary>Neither completed nor stopped; its object is still there.</summary>
    public bool IsActive { get; internal set; }

    public float Time { get; private set; }

    /// <summary>The object whose tweens are stopped together; none for plain values.</summary>
    internal SceneObject? Object { get; }

    internal TweenHandle? NextOnObject { get; set; }

    internal TweenHandle? PreviousOnObject { get; set; }

    internal bool IsListed { get; set; }

    internal bool IgnoresTimeScale { get; private set; }

    /// <summary>A newer position tween has the object; this one only counts its time down.</summary>
    internal bool IsOvertaken { get; private set; }

    internal TweenAxes Axes { get; init; } = TweenAxes.All;

    /// <summary>Angles go through the whole difference instead of the shortest way.</summary>
    internal bool WholeTurn { get; init; }

    internal IReadOnlyList<Vector3>? Path { get; init; }

    /// <summary>It was to move something that was never there: it has ended before it began.</summary>
    private bool IsLost => owner is null && property is not null;

    /// <summary>For punches and shakes, which add to whatever else moves the object.</summary>
    internal Jolt? Jolt { get; init; }

    internal TweenChannel Channel => property?.Channel ?? TweenChannel.Value;

    // ---- Settings ----

    public TweenHandle SetDelay(float seconds)
    {
        delay = Math.Max(seconds, 0);
        elapsed = -delay;
        return this;
    }

    public TweenHandle SetEase(Ease value)
    {
        ease = value;
        curve = null;
        return this;
    }

    public TweenHandle SetEase(Curve value)
    {
        curve = value;
        return this;
    }

    /// <summary>Runs several times; -1 without end.</summary>
    public TweenHandle SetLoops(int count, LoopKind kind = LoopKind.Restart)
    {
        loops =
            count < 0 ? -1
            : kind == LoopKind.None ? 1
            : Math.Max(count, 1);
        loopKind = kind;
        return this;
    }

    public TweenHandle SetId(string id)
    {
        Id = id;
        return this;
    }

    public TweenHandle SetUpdate(bool ignoreTimeScale)
    {
        IgnoresTimeScale = ignoreTimeScale;
        return this;
    }

    /// <summary>The given value is a difference from the value at the start.</summary>
    public TweenHandle SetRelative(bool value = true)
    {
        relative = value;
        return this;
    }

    /// <summary>
    /// Jumps to the given value now and runs back to the present one. Comes after <see cref="SetRelative"/>.
    /// </summary>
    public TweenHandle From()
    {
        if (property is null || Jolt is not null || owner is null or { IsDestroyed: true })
            return this;
        end = property.Read(owner);
        start = relative ? end + wanted : Masked(wanted, end);
        hasRange = true;
        Write(start);
        return this;
    }

    // Each setter replaces what was set before, so that restarted tweens do not collect listeners.

    public TweenHandle OnStart(Action action)
    {
        onStart = action;
        return this;
    }

    /// <summary>After every step that moved it.</summary>
    public TweenHandle OnStep(Action action)
    {
        onStep = action;
        return this;
    }

    public TweenHandle OnComplete(Action action)
    {
        onComplete = action;
        return this;
    }

    internal TweenHandle Use(TweenArgs value)
    {
        args = value;
        ease = value.Ease;
        curve = value.Curve;
        if (value.Delay > 0)
            SetDelay(value.Delay);
        if (value.Loop != LoopKind.None)
            SetLoops(-1, value.Loop);
        if (value.Speed is { } units && value.Time is null)
            speed = units;
        IgnoresTimeScale = value.IgnoreTimeScale;
        Id = value.Name;
        return this;
    }

    // ---- Control ----

    /// <summary>Ends the tween where it is, without its callbacks.</summary>
    public void Kill()
    {
        if (!IsActive)
            return;
        if (Jolt is not null)
            TweenService.LiftJolts(Object);
        service.Release(this);
    }

    /// <summary>Puts the value back to the start and runs again, delay included; also after the end.</summary>
    public void Restart()
    {
        if (IsLost || owner is { IsDestroyed: true })
            return;
        IsOvertaken = false;
        if (Jolt is not null)
            TweenService.LiftJolts(Object);
        else if (begun)
            Write(start);
        begun = false;
        elapsed = -delay;
        firstFrame = service.Stage.Frame;
        service.Register(this);
    }

    /// <summary>Goes to its end at once, callbacks included. One without end stays as it is.</summary>
    internal void Finish()
    {
        if (!IsActive || loops < 0)
            return;
        if (Jolt is not null)
            TweenService.LiftJolts(Object);
        elapsed = (double)Time * loops;
        firstFrame = -1;
        Advance(0);
    }

    internal void Advance(double step)
    {
        // A target that is gone ends its tweens silently.
        if (owner is { IsDestroyed: true })
        {
            service.Release(this);
            return;
        }

        // Made after the tweens had their turn: that step counts too, so that a wait of the same length always ends
        // later.
        if (firstFrame >= 0 && firstFrame < service.Stage.Frame)
            elapsed += step;
        firstFrame = -1;
        elapsed += step;
        if (elapsed < -Tolerance)
            return;
        if (!begun)
            Begin();
        if (!IsActive)
            return;

        var done = Time <= 0 || (loops > 0 && elapsed >= (double)Time * loops - Tolerance);
        var loop = done ? Math.Max(loops, 1) - 1 : (int)((elapsed + Tolerance) / Time);
        Apply(done ? 1 : (float)Math.Clamp(elapsed / Time - loop, 0, 1), loop);
        Raise(onStep, args?.OnUpdate, "step");
        if (!done || !IsActive)
            return;
        service.Release(this);
        // A callback of this very step may have destroyed the target.
        if (owner is { IsDestroyed: true })
            return;
        Raise(onComplete, args?.OnComplete, "completion", args?.OnCompleteTarget, args?.OnCompleteArgument);
    }

    private void Begin()
    {
        begun = true;
        if (MovesObject)
            OvertakeOthers();
        if (!hasRange && Jolt is null)
            ReadRange();
        Raise(onStart, args?.OnStart, "start");
    }

    private bool MovesObject => Channel == TweenChannel.Position && Jolt is null;

    /// <summary>Only the tween that has begun last moves the object.</summary>
    private void OvertakeOthers()
    {
        for (var other = Object!.FirstTween; other is not null; other = other.NextOnObject)
            if (other != this && other.begun && other.MovesObject)
                other.IsOvertaken = true;
    }

    private void ReadRange()
    {
        hasRange = true;
        start = property!.Read(owner!);
        if (Path is not null)
        {
            var first = new Vector3(start.X, start.Y, start.Z);
            spline = new Spline([first, .. relative ? Path.Select(p => p + first) : Path]);
        }
        else if (relative)
            end = start + Masked(wanted, default);
        else
        {
            end = Masked(wanted, start);
            if (Channel == TweenChannel.Rotation && !WholeTurn)
                end =
                    start
                    + new Vector4(
                        Angles.Shortest(start.X, end.X),
                        Angles.Shortest(start.Y, end.Y),
                        Angles.Shortest(start.Z, end.Z),
                        0
                    );
        }

        if (speed > 0)
            Time = (spline?.Length ?? Vector4.Distance(start, end)) / speed;
    }

    private void Apply(float progress, int loop)
    {
        if (Jolt is not null)
        {
            Jolt.SwingTo(progress, Time);
            return;
        }

        if (loopKind == LoopKind.PingPong && (loop & 1) == 1)
            progress = 1 - progress;
        var share = curve is null ? Eases.At(ease, progress) : curve.At(progress);
        if (spline is not null)
            Write(new Vector4(spline.At(share), 0));
        else
        {
            // Ends exactly on the value that was asked for.
            var value = share == 1 ? end : start + (end - start) * share;
            Write(loopKind == LoopKind.Incremental ? value + (end - start) * loop : value);
        }
    }

    private void Write(Vector4 value)
    {
        if (IsOvertaken)
            return;
        if (property is null)
            Guarded(write!, value);
        else
            property.Write(owner!, Axes == TweenAxes.All ? value : Masked(value, property.Read(owner!)));
    }

    private Vector4 Masked(Vector4 value, Vector4 others) =>
        Axes == TweenAxes.All
            ? value
            : new Vector4(
                (Axes & TweenAxes.X) != 0 ? value.X : others.X,
                (Axes & TweenAxes.Y) != 0 ? value.Y : others.Y,
                (Axes & TweenAxes.Z) != 0 ? value.Z : others.Z,
                (Axes & TweenAxes.W) != 0 ? value.W : others.W
            );

    /// <summary>The first method outside the engine: a tween without a target has no path to name.</summary>
    private static string Caller()
    {
        var method = new StackTrace()
            .GetFrames()
            .Select(frame => frame.GetMethod())
            .FirstOrDefault(m => m?.DeclaringType?.Assembly != typeof(TweenHandle).Assembly);
        return $"{method?.DeclaringType?.FullName}.{method?.Name}";
    }

    private void Guarded(Action<Vector4> action, Vector4 value)
    {
        try
        {
            action(value);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"Tween value on {Object?.Path ?? Id}");
        }
    }

    private void Raise(Action? action, string? method, string what, SceneObject? target = null, object? argument = null)
    {
        if (action is not null)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Fault(e, $"Tween {what} on {Object?.Path ?? Id}");
            }
        }

        if (method is null)
            return;
        // A named target that is gone is not replaced by the moved object.
        var on = target is null ? Object : target;
        if (on == null)
            return;
        if (!on!.Call(method, argument))
            Log.WarnOnce($"No component of {on.Path} has the method \"{method}\" for the {what} of a tween");
    }
}
