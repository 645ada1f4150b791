using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Balloons and clouds that hang in the air. Their name decides how they move.</summary>
public sealed class FloatingDecor : Component
{
    private const float Step = 0.15f;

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
            // One movement: a second one would end the first.
            var drift = new Vector2(Chance.Pick(Drifts), Chance.Pick(Drifts)) * Step;
            Swing(Object.DoLocalMove(new Vector2(place.X, place.Y) + drift, 4)).SetDelay(delay);
        }
    }

    private static float Sign() => Chance.Range(0, 2) * 2 - 1;

    private static TweenHandle Swing(TweenHandle tween) => tween.SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}
