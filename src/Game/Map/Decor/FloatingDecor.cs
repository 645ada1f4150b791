using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets balloons and clouds of the map hang in the air. The name of the object, as its template gives it, decides how
/// it moves.
/// </summary>
public sealed class FloatingDecor : Component
{
    /// <summary>
    /// How far a single cloud rises or sinks, and one step of a group's drift, in units of the scene.
    /// </summary>
    private const float CloudStep = 0.15f;

    /// <summary>
    /// Seconds in which a balloon tilts, in which a balloon or a single cloud rises or sinks, and in which a group of
    /// clouds drifts.
    /// </summary>
    private const float TurnTime = 3,
        RiseTime = 5,
        DriftTime = 4;

    /// <summary>
    /// How many steps a group of clouds drifts: one of the five is drawn for its way to the right, and one for its way
    /// up. Below 0 it drifts left, or down; a single step always goes there.
    /// </summary>
    private static readonly float[] Drifts = [-1.5f, -1, 0, -1, 1.5f];

    /// <summary>Seconds that a group of clouds waits before it drifts: only one group in five waits at all.</summary>
    private static readonly float[] DriftDelays = [0, 0, 0, 0, 1.5f];

    protected override void OnStart()
    {
        if (Object.Name == "img-ballonBack")
            FloatAsBalloon();
        else if (Object.Name.Contains("img-cloud-", StringComparison.Ordinal))
            FloatAsCloud();
        else if (Object.Name.Contains("clouds", StringComparison.Ordinal))
            FloatAsGroupOfClouds();
    }

    private void FloatAsBalloon()
    {
        const float angle = 3,
            height = 0.1f;
        Swing(Object.DoLocalRotate(angle, TurnTime));
        Swing(Object.DoLocalMoveY(Object.LocalPosition.Y + height, RiseTime));
    }

    private void FloatAsCloud()
    {
        var isRising = Chance.Range(0, 2) == 1;
        var height = Object.LocalPosition.Y + (isRising ? CloudStep : -CloudStep);
        // At once or a second later, so that not all clouds move alike.
        float delay = Chance.Range(0, 2);
        Swing(Object.DoLocalMoveY(height, RiseTime)).SetDelay(delay);
    }

    private void FloatAsGroupOfClouds()
    {
        var delay = Chance.Pick(DriftDelays);
        var drift = new Vector2(Chance.Pick(Drifts), Chance.Pick(Drifts)) * CloudStep;
        var place = new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);
        // One tween for both directions: a second one would end the first.
        Swing(Object.DoLocalMove(place + drift, DriftTime)).SetDelay(delay);
    }

    private static TweenHandle Swing(TweenHandle tween) => tween.SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
}
