using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Turning, waving, beckoning.

/// <summary>Turns by so many degrees a frame, and can go up and down meanwhile.</summary>
public sealed class SpinningObject : Component
{
    public Vector3 RotationPerFrame;
    public bool MovesUpAndDown;
    public float MoveHeight, MoveTime;

    protected override void OnStart()
    {
        if (MovesUpAndDown) Object.DoLocalMoveY(MoveHeight, MoveTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    protected override void OnFrame() => Object.LocalAngles += RotationPerFrame;
}

/// <summary>A hand that waves a little.</summary>
public sealed class WavingHand : Component
{
    protected override void OnStart() => Object.DoLocalRotate(2, 1).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}

/// <summary>A thumb that beckons now and then.</summary>
public sealed class BeckoningThumb : Component
{
    private const float Way = -0.05f, MoveTime = 0.25f;

    public Vector3 StartPosition;

    protected override void OnStart() => StartPosition = Object.LocalPosition;

    protected override void OnEnable() => StartRoutine(nameof(Beckon));

    public IEnumerator<Wait> Beckon()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            Object.DoLocalMoveY(StartPosition.Y + Way, MoveTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
            yield return Wait.Seconds(1);
            Tween.Stop(Object);
            Object.LocalPosition = StartPosition;
            yield return Wait.Seconds(2);
        }
    }
}

/// <summary>A ball that turns now and then.</summary>
public sealed class DiscoBall : Component
{
    protected override void OnStart() => StartRoutine(nameof(StartAnimation));

    public IEnumerator<Wait> StartAnimation()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 10));
            if (Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("StartDiscoBallAnimation");
        }
    }
}
