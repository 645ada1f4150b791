using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// With few moves left, and always in levels against the clock, a hint ends by pointing at something that is still to
/// be collected.
/// </summary>
public sealed class GoalPointer : BoardPart
{
    /// <summary>The object stands a little in front of the others meanwhile.</summary>
    private const float PointingDepth = -0.26f;

    private const float SwingTime = 0.2f,
        PulseTime = 0.5f,
        RestBetweenPulses = 0.1f;

    private const float LargestScale = 1.2f;

    private const int Passes = 2;

    /// <summary>The angles to which it turns in each pass, in degrees.</summary>
    private static readonly float[] SwingAngles = [15, -15, 15, -15, 0];

    /// <summary>What an object gets back when it was pointed at.</summary>
    private sealed record OriginalPose(SceneObject Object, float Depth, Vector3 Angles);

    private readonly List<TweenHandle> tweens = [];
    private OriginalPose? pointedAt;
    private Routine? pointing;

    internal void PointWhenMovesAreLow()
    {
        var config = FirebaseController.Instance.Config;
        var areFewMovesLeft = LevelScreen.Instance!.MovesLeft <= config.MovesLeftForGoalHints;
        if (!config.AreGoalHintsOn || !areFewMovesLeft)
            return;
        StopPointing();
        if (GoalPieceFinder.FindFirst(Board) is { } target)
            pointing = StartRoutine(PointAt(target));
    }

    /// <summary>Two passes of turning to and fro while it grows and shrinks.</summary>
    private IEnumerator<Wait> PointAt(SceneObject target)
    {
        pointedAt = new OriginalPose(target, target.LocalPosition.Z, target.LocalAngles);
        target.LocalPosition = target.LocalPosition with { Z = PointingDepth };
        for (var pass = 0; pass < Passes; pass++)
        {
            tweens.Add(target.DoScale(LargestScale, PulseTime));
            tweens.Add(target.DoScale(1, PulseTime).SetDelay(PulseTime + RestBetweenPulses));
            foreach (var angle in SwingAngles)
            {
                tweens.Add(target.DoLocalRotate(angle, SwingTime).SetEase(Ease.Linear));
                yield return Wait.Seconds(SwingTime);
                if (target == null)
                    yield break;
            }
        }

        yield return Wait.Seconds(RestBetweenPulses);
        Restore();
    }

    internal void StopPointing()
    {
        pointing?.Stop();
        Restore();
    }

    /// <summary>
    /// Gives back depth, angle and scale; the place belongs to the board, which may have moved the object.
    /// </summary>
    private void Restore()
    {
        foreach (var tween in tweens)
            tween.Kill();
        tweens.Clear();
        if (pointedAt is { } former && former.Object != null)
        {
            var target = former.Object;
            target.LocalPosition = target.LocalPosition with { Z = former.Depth };
            (target.LocalAngles, target.LocalScale) = (former.Angles, Vector3.One);
        }

        pointedAt = null;
    }
}
