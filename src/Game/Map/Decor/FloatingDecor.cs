using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets balloons and clouds of the map hang in the air. The name of the object, as its template gives it, decides how
/// it moves.
/// </summary>
public sealed class FloatingDecor : Component
{
    /// <summary>How far a cloud moves, in units of the scene.</summary>
    private const float Step = 0.15f;

    /// <summary>
    /// How many steps a cloud drifts to each side, and for how many seconds it waits before, if the number is above 0.
    /// </summary>
    private static readonly float[] Drifts = [-1.5f, -1, 0, -1, 1.5f];

    protected override void OnStart()
    {
        var place = Object.LocalPosition;
        if (Object.Name == "img-ballonBack")
        {
            Swing(Object.DoLocalRotate(3, 3));
            Swing(Object.DoLocalMoveY(place.Y + 0.1f, 5));
        }
        else if (Object.Name.Contains("img-cloud-", StringComparison.Ordinal))
            Swing(Object.DoLocalMoveY(place.Y + Sign() * Step, 5)).SetDelay(MathF.Max(Sign(), 0));
        else if (Object.Name.Contains("clouds", StringComparison.Ordinal))
        {
            var delay = MathF.Max(Chance.Pick(Drifts), 0);
            // One tween for both directions: a second one would end the first.
            var drift = new Vector2(Chance.Pick(Drifts), Chance.Pick(Drifts)) * Step;
            Swing(Object.DoLocalMove(new Vector2(place.X, place.Y) + drift, 4)).SetDelay(delay);
        }
    }

    /// <returns>-1 or 1, by chance.</returns>
    private static float Sign() => Chance.Range(0, 2) * 2 - 1;

    private static TweenHandle Swing(TweenHandle tween) => tween.SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}
