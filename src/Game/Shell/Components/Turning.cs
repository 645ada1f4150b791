using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Things that turn, wave or beckon as long as they are seen. The scene "Components" shows them at work.

/// <summary>Turns its object without end, and can move it up and down meanwhile.</summary>
public sealed class SpinningObject : Component
{
    /// <summary>Degrees around each axis.</summary>
    public Vector3 RotationPerFrame;

    public bool MovesUpAndDown;

    /// <summary>It goes to this height and back to its own.</summary>
    public float MoveHeight;

    /// <summary>Seconds for one way.</summary>
    public float MoveTime;

    protected override void OnStart()
    {
        if (MovesUpAndDown)
            Object.DoLocalMoveY(MoveHeight, MoveTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    protected override void OnFrame() => Object.LocalAngles += RotationPerFrame;
}

/// <summary>Lets a hand wave a little.</summary>
public sealed class WavingHand : Component
{
    private const float Angle = 2,
        Time = 1;

    protected override void OnStart() =>
        Object.DoLocalRotate(Angle, Time).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}

/// <summary>Lets a thumb beckon for a second, rest for two, and begin again.</summary>
public sealed class BeckoningThumb : Component
{
    private const float Way = -0.05f,
        MoveTime = 0.25f;

    private Vector3 startPosition;

    protected override void OnStart() => startPosition = Object.LocalPosition;

    protected override void OnEnable() => StartRoutine(nameof(Beckon));

    public IEnumerator<Wait> Beckon()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            Object.DoLocalMoveY(startPosition.Y + Way, MoveTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
            yield return Wait.Seconds(1);
            Tween.Stop(Object);
            Object.LocalPosition = startPosition;
            yield return Wait.Seconds(2);
        }
    }
}

/// <summary>Starts the animation of a disco ball every few seconds.</summary>
public sealed class DiscoBall : Component
{
    private const int ShortestRest = 4,
        LongestRest = 9;

    protected override void OnStart() => StartRoutine(nameof(StartAnimation));

    public IEnumerator<Wait> StartAnimation()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(ShortestRest, LongestRest + 1));
            if (Object.Get<StateAnimator>() is { } animator)
                animator.SetTrigger("StartDiscoBallAnimation");
        }
    }
}
