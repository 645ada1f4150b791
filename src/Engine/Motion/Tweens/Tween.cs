using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Moves, scales and turns objects in the course of time, with named parameters (<see cref="TweenArgs"/>); and stops or
/// finds tweens, also those of <see cref="ChainedTweens"/>. Default ease: exponential out.
/// </summary>
public static class Tween
{
    private const float DefaultTime = 1;

    /// <summary>How long a shake takes that has a speed and no time: there is no length to travel.</summary>
    private const float ShakeTimeBySpeed = 0.4f;

    /// <summary>Jumps a second.</summary>
    private const float ShakeVibrato = 25;

    // ---- Movement ----

    public static TweenHandle MoveTo(SceneObject target, TweenArgs args) => Move(target, args);

    public static TweenHandle MoveTo(SceneObject target, Vector3 position, float time) =>
        MoveTo(target, new TweenArgs { Position = position, Time = time });

    /// <summary>Jumps there and moves back to the present place.</summary>
    public static TweenHandle MoveFrom(SceneObject target, TweenArgs args) => Move(target, args).From();

    public static TweenHandle ScaleTo(SceneObject target, TweenArgs args) =>
        Change(target, TweenProperty.Scale, args.Scale, args);

    public static TweenHandle ScaleTo(SceneObject target, Vector3 scale, float time) =>
        ScaleTo(target, new TweenArgs { Scale = scale, Time = time });

    public static TweenHandle ScaleFrom(SceneObject target, TweenArgs args) => ScaleTo(target, args).From();

    public static TweenHandle RotateTo(SceneObject target, TweenArgs args) =>
        Change(target, args.IsLocal ? TweenProperty.LocalAngles : TweenProperty.Angles, whole: null, args);

    // ---- Punches and shakes: they end where they began and add to other tweens ----

    public static TweenHandle PunchScale(SceneObject target, TweenArgs args)
    {
        var jolt = new Jolt(TweenChannel.Scale, args.FindValue(args.Scale).Value);
        return Make(target, TweenProperty.Scale, default, args, jolt);
    }

    public static TweenHandle ShakePosition(SceneObject target, TweenArgs args)
    {
        var service = TweenService.Current;
        var jolt = new Jolt(TweenChannel.Position, args.FindValue(args.Position).Value)
        {
            IsShake = true,
            IsWorld = !args.IsLocal,
            Vibrato = ShakeVibrato,
            Seed = service.NextSeed++,
        };
        var time = args.Time ?? (args.Speed is null ? DefaultTime : ShakeTimeBySpeed);
        return Make(target, TweenProperty.LocalPosition, default, args with { Time = time }, jolt);
    }

    // ---- Plain values ----

    /// <summary>
    /// Runs from <see cref="TweenArgs.From"/> to <see cref="TweenArgs.To"/> and hands each value to the method
    /// OnUpdate.
    /// </summary>
    public static TweenHandle ValueTo(SceneObject target, TweenArgs args)
    {
        // Other tweens find out from the speed how long they take when they begin: only then they know how far they go.
        var time = args.Time ?? (args.Speed is > 0 ? Math.Abs(args.To - args.From) / args.Speed.Value : DefaultTime);
        var method = args.OnUpdate;
        var tween = new TweenHandle(TweenService.Current, target, args.From, args.To, time, value =>
        {
            if (method is not null && target != null)
                target.Call(method, value.X);
        });
        // The tween itself calls the method, with the value. ApplyArgs would have it called again, without one.
        return tween.ApplyArgs(args with { OnUpdate = null });
    }

    /// <summary>A chained tween of a number; with an owner it ends together with it.</summary>
    public static TweenHandle Value(float from, float to, float time, Action<float> step, SceneObject? owner = null) =>
        new(TweenService.Current, owner, from, to, time, value => step(value.X));

    // ---- For all tweens, also chained ones ----

    /// <summary>Ends all tweens on an object where they are, without callbacks.</summary>
    public static void Stop(SceneObject? target, bool withChildren = false)
    {
        if (target is null)
            return;
        TweenService.RemoveJolts(target);
        while (target.Tweens is [.., var newest])
            newest.Kill();
        if (!withChildren)
            return;
        foreach (var child in target.Children.Unguarded)
            Stop(child, withChildren: true);
    }

    /// <summary>Whether a tween moves the object or waits to do so.</summary>
    /// <param name="except">Tweens with this id don't count.</param>
    public static bool IsMoving(SceneObject? target, string? except = null)
    {
        if (target?.Tweens is not { } all)
            return false;
        foreach (var tween in all)
            if (tween.Channel == TweenChannel.Position && !tween.IsOverridden && tween.Id != except)
                return true;
        return false;
    }

    /// <summary>Whether any tween is at work on the object.</summary>
    public static bool IsRunning(SceneObject? target) => target is { Tweens.Count: > 0 };

    /// <summary>Runs the prepared tweens of an id on an object and below it again from their start.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool RestartAll(SceneObject target, string id)
    {
        var any = false;
        foreach (var prepared in target.GetAllInChildren<PreparedTween>(withInactive: true))
        {
            if (prepared.Id != id)
                continue;
            prepared.Restart();
            any = true;
        }

        return any;
    }

    // ---- From parameters to tweens ----

    private static TweenHandle Move(SceneObject target, TweenArgs args)
    {
        var property = args.IsLocal ? TweenProperty.LocalPosition : TweenProperty.Position;
        if (args.Path is not { Count: > 0 } path)
            return Change(target, property, args.Position, args);
        var tween = Make(target, property, default, args);
        tween.Property!.Path = path;
        return tween;
    }

    /// <param name="whole">The position or scale that was given; none if there are only single parts.</param>
    private static TweenHandle Change(SceneObject target, TweenProperty property, Vector3? whole, TweenArgs args)
    {
        var (value, axes) = args.FindValue(whole);
        var tween = Make(target, property, new Vector4(value, 0), args);
        tween.Property!.Axes = axes;
        return tween;
    }

    private static TweenHandle Make(
        SceneObject target,
        TweenProperty property,
        Vector4 value,
        TweenArgs args,
        Jolt? jolt = null
    )
    {
        var time = args.Time ?? DefaultTime;
        var tween = new TweenHandle(TweenService.Current, target, property, value, time) { Jolt = jolt };
        return tween.ApplyArgs(args);
    }
}
