using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>With few moves left, a hint ends by pointing at something that is still to be collected.</summary>
public partial class HintFinder
{
    /// <summary>The object stands a little in front of the others meanwhile.</summary>
    private const float PointingDepth = -0.26f;

    private const float TurnTime = 0.2f,
        PulseTime = 0.5f;

    private const int Passes = 2;

    /// <summary>The angles to which it turns in each pass, in degrees.</summary>
    private static readonly float[] Turns = [15, -15, 15, -15, 0];

    private readonly List<TweenHandle> pointingTweens = [];

    private SceneObject? pointedAt;

    /// <summary>Depth and angles of the object before, which it gets back.</summary>
    private float formerDepth;

    private Vector3 formerAngles;

    /// <summary>Points at the first thing, in board order, that an open objective asks for.</summary>
    private void PointAtRemaining()
    {
        var config = FirebaseController.Instance.Config;
        var areFewMovesLeft = LevelScreen.Instance!.MovesLeft <= config.MovesLeftForGoalHints;
        if (!config.AreGoalHintsOn || !areFewMovesLeft)
            return;
        EndPointing();
        if (FindRemaining() is { } target)
            StartRoutine(nameof(PointAt), target);
    }

    /// <summary>Two passes of turning to and fro while it grows and shrinks.</summary>
    private IEnumerator<Wait> PointAt(SceneObject target)
    {
        (pointedAt, formerDepth, formerAngles) = (target, target.LocalPosition.Z, target.LocalAngles);
        target.LocalPosition = target.LocalPosition with { Z = PointingDepth };
        for (var pass = 0; pass < Passes; pass++)
        {
            pointingTweens.Add(target.DoScale(1.2f, PulseTime));
            pointingTweens.Add(target.DoScale(1, PulseTime).SetDelay(PulseTime + 0.1f));
            foreach (var angle in Turns)
            {
                pointingTweens.Add(target.DoLocalRotate(angle, TurnTime).SetEase(Ease.Linear));
                yield return Wait.Seconds(TurnTime);
                if (target == null)
                    yield break;
            }
        }

        yield return Wait.Seconds(0.1f);
        RestorePointedAt();
    }

    private void EndPointing()
    {
        StopRoutine(nameof(PointAt));
        RestorePointedAt();
    }

    /// <summary>
    /// Gives back depth, angle and scale; the place belongs to the board, which may have moved the object.
    /// </summary>
    private void RestorePointedAt()
    {
        foreach (var tween in pointingTweens)
            tween.Kill();
        pointingTweens.Clear();
        if (pointedAt == null)
            return;
        pointedAt.LocalPosition = pointedAt.LocalPosition with { Z = formerDepth };
        (pointedAt.LocalAngles, pointedAt.LocalScale) = (formerAngles, Vector3.One);
        pointedAt = null;
    }
}
