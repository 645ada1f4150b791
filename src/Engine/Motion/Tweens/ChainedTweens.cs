/*
 * Starts tweens through extension methods on scene objects, visuals and group alphas, and returns
 * the handle so that further settings can be chained. Moves and scales go through Make, turns
 * through Turn on top of it, while paths and jolts hand over NoValue and put their points or Jolt
 * on the handle. Axes, path and turn mode are set right after the handle is made, because
 * PropertyValues needs them once it works out both ends. PreparedTween builds its tweens with
 * these methods too.
 */
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Tweens in one line: <c>star.DoMove(place, 0.4f).SetDelay(0.1f).OnComplete(Land)</c>. Default ease: quadratic out.
/// </summary>
public static class ChainedTweens
{
    /// <summary>For tweens along a path, and for punches and shakes: they go by that instead of a value.</summary>
    private static readonly Vector4 NoValue = default;

    // ---- Place ----

    public static TweenHandle DoMove(this SceneObject target, Vector3 to, float time) =>
        Make(target, TweenProperty.Position, to, time);

    /// <summary>Keeps the depth.</summary>
    public static TweenHandle DoMove(this SceneObject target, Vector2 to, float time) =>
        Make(target, TweenProperty.Position, to.Flat(), time, TweenAxes.InPlane);

    /// <summary>
    /// The number fills all three parts, but only X counts: from (1, 2, 3), a move to 5 ends at (5,
    /// 2, 3). PropertyValues reads Y and Z afresh at each write, so changes made to them meanwhile
    /// survive.
    /// </summary>
    public static TweenHandle DoMoveX(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Position, new Vector3(to), time, TweenAxes.X);

    public static TweenHandle DoMoveY(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Position, new Vector3(to), time, TweenAxes.Y);

    public static TweenHandle DoLocalMove(this SceneObject target, Vector3 to, float time) =>
        Make(target, TweenProperty.LocalPosition, to, time);

    public static TweenHandle DoLocalMove(this SceneObject target, Vector2 to, float time) =>
        Make(target, TweenProperty.LocalPosition, to.Flat(), time, TweenAxes.InPlane);

    public static TweenHandle DoLocalMoveY(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.LocalPosition, new Vector3(to), time, TweenAxes.Y);

    public static TweenHandle DoAnchorPos(this SceneObject target, Vector2 to, float time) =>
        Make(target, TweenProperty.Anchored, to.Flat(), time, TweenAxes.InPlane);

    public static TweenHandle DoAnchorPosX(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Anchored, new Vector3(to), time, TweenAxes.X);

    public static TweenHandle DoAnchorPosY(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Anchored, new Vector3(to), time, TweenAxes.Y);

    /// <summary>A smooth way from the present place through the points.</summary>
    public static TweenHandle DoPath(this SceneObject target, IReadOnlyList<Vector3> points, float time) =>
        FollowPath(target, TweenProperty.Position, points, time);

    /// <summary>
    /// Points count in the parent's space. The present local place is put in front of them, so two
    /// points give a spline through three.
    /// </summary>
    public static TweenHandle DoLocalPath(this SceneObject target, IReadOnlyList<Vector3> points, float time) =>
        FollowPath(target, TweenProperty.LocalPosition, points, time);

    // ---- Scale and turn ----

    public static TweenHandle DoScale(this SceneObject target, Vector3 to, float time) =>
        Make(target, TweenProperty.Scale, to, time);

    /// <summary>
    /// Sets all three axes alike, so an uneven scale of (1, 2, 1) taken to 2 ends at (2, 2, 2).
    /// </summary>
    public static TweenHandle DoScale(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Scale, new Vector3(to), time);

    public static TweenHandle DoScaleX(this SceneObject target, float to, float time) =>
        Make(target, TweenProperty.Scale, new Vector3(to), time, TweenAxes.X);

    /// <summary>To a world angle in degrees, the shortest way or through the whole difference.</summary>
    public static TweenHandle DoRotate(this SceneObject target, float angle, float time, bool wholeTurn = false) =>
        Turn(target, TweenProperty.Angles, angle, time, wholeTurn);

    public static TweenHandle DoLocalRotate(this SceneObject target, float angle, float time, bool wholeTurn = false) =>
        Turn(target, TweenProperty.LocalAngles, angle, time, wholeTurn);

    // ---- Looks ----

    public static TweenHandle DoFade(this Visual target, float alpha, float time) =>
        new(TweenService.Current, target, TweenProperty.Alpha, new Vector4(alpha), time);

    public static TweenHandle DoFade(this GroupAlpha target, float alpha, float time) =>
        new(TweenService.Current, target, TweenProperty.GroupAlpha, new Vector4(alpha), time);

    /// <summary>
    /// Opacity is part of the colour here: the present one moves to that of the given colour along
    /// with the rest.
    /// </summary>
    public static TweenHandle DoColor(this Visual target, Color to, float time) =>
        new(TweenService.Current, target, TweenProperty.Color, new Vector4(to.R, to.G, to.B, to.A), time);

    public static TweenHandle DoFill(this ImageView target, float amount, float time) =>
        new(TweenService.Current, target, TweenProperty.Fill, new Vector4(amount), time);

    // ---- Punches and shakes; vibrato is the number of jolts a second ----

    public static TweenHandle DoPunchScale(this SceneObject target, Vector3 punch, float time, int vibrato = 10) =>
        Punch(target, TweenProperty.Scale, new Jolt(TweenChannel.Scale, punch) { Vibrato = vibrato }, time);

    /// <summary>
    /// Runs at the Jolt's default vibrato of 10. In 0.3 seconds that makes 10 * 0.3 / 2 = 1.5,
    /// rounded to 2 full swings, which fade out by the square of the time left.
    /// </summary>
    public static TweenHandle DoPunchRotation(this SceneObject target, Vector3 punch, float time) =>
        Punch(target, TweenProperty.LocalAngles, new Jolt(TweenChannel.Rotation, punch), time);

    /// <summary>Shakes with a strength for each axis.</summary>
    /// <param name="randomness">Degrees by which the directions of the jolts vary.</param>
    public static TweenHandle DoShakePosition(
        this SceneObject target,
        float time,
        Vector3 strength,
        int vibrato = 10,
        float randomness = 90
    )
    {
        var service = TweenService.Current;
        // Where a shake jumps depends on its seed and the number of the jump, so a new seed for
        // each shake keeps two of them from moving in step. At least two jumps are made: 0.1
        // seconds at vibrato 10 would give one, and both its ends are at rest.
        var jolt = new Jolt(TweenChannel.Position, strength)
        {
            IsShake = true,
            Vibrato = vibrato,
            Randomness = randomness,
            Seed = service.NextSeed++,
        };
        // IsWorld stays false, so the strength counts in the parent's units, unlike in
        // Tween.ShakePosition without IsLocal.
        return new TweenHandle(service, target, TweenProperty.LocalPosition, NoValue, time) { Jolt = jolt };
    }

    // ---- Plain values ----

    /// <summary>Hands each value to the action; ends together with the object.</summary>
    public static TweenHandle DoValue(this SceneObject target, float from, float to, float time, Action<float> step) =>
        Tween.Value(from, to, time, step, target);

    /// <summary>
    /// The depth of 0 is only a filler: every caller passes TweenAxes.InPlane with it.
    /// </summary>
    private static Vector3 Flat(this Vector2 value) => new(value, 0);

    /// <param name="to">Has a value for each axis; only those of <paramref name="axes"/> are used.</param>
    private static TweenHandle Make(
        SceneObject target,
        TweenProperty property,
        Vector3 to,
        float time,
        TweenAxes axes = TweenAxes.All
    )
    {
        var tween = new TweenHandle(TweenService.Current, target, property, new Vector4(to, 0), time);
        // Has to happen before the tween finds its ends, as the axes left out take their end value
        // from the start.
        tween.Property!.Axes = axes;
        return tween;
    }

    private static TweenHandle Turn(SceneObject target, TweenProperty property, float angle, float time, bool whole)
    {
        var tween = Make(target, property, new Vector3(0, 0, angle), time, TweenAxes.Z);
        // From 350 to 10 degrees the shortest way adds 20 and ends at 370; a whole turn goes back
        // through 340 and ends at 10.
        tween.Property!.WholeTurn = whole;
        return tween;
    }

    private static TweenHandle FollowPath(
        SceneObject target,
        TweenProperty property,
        IReadOnlyList<Vector3> points,
        float time
    )
    {
        var tween = new TweenHandle(TweenService.Current, target, property, NoValue, time);
        // The list is kept, not copied, until the tween finds its ends and builds the spline;
        // changing it before then changes the way.
        tween.Property!.Path = points;
        return tween;
    }

    /// <summary>
    /// The Jolt chooses the value it moves by its own channel, not by the property, so both must
    /// name the same one, as Rotation and LocalAngles do.
    /// </summary>
    private static TweenHandle Punch(SceneObject target, TweenProperty property, Jolt jolt, float time) =>
        new(TweenService.Current, target, property, NoValue, time) { Jolt = jolt };
}
