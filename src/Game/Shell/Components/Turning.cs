using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Turning, waving, beckoning.

/// <summary>Turns by so many degrees a frame, and can go up and down meanwhile.</summary>
public sealed class RotationSample : Component
{
    public Vector3 RotationValue;
    public bool DoAnimatePosition;
    public float maxUpValue, animationTime;

    protected override void OnStart()
    {
        if (DoAnimatePosition) Object.DoLocalMoveY(maxUpValue, animationTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
    }

    protected override void OnFrame() => Object.LocalAngles += RotationValue;
}

/// <summary>A hand that waves a little.</summary>
public sealed class shakeHandAnim : Component
{
    protected override void OnStart() => Object.DoLocalRotate(2, 1).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}

/// <summary>A thumb that beckons now and then.</summary>
public sealed class SantaThumbAnim : Component
{
    private const float Way = -0.05f, MoveTime = 0.25f;

    public Vector3 pos;

    protected override void OnStart() => pos = Object.LocalPosition;

    protected override void OnEnable() => StartRoutine(nameof(thumbAnim));

    public IEnumerator<Wait> thumbAnim()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            Object.DoLocalMoveY(pos.Y + Way, MoveTime).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
            yield return Wait.Seconds(1);
            Tween.Stop(Object);
            Object.LocalPosition = pos;
            yield return Wait.Seconds(2);
        }
    }
}

/// <summary>A ball that turns now and then.</summary>
public sealed class s_discoball : Component
{
    protected override void OnStart() => StartRoutine(nameof(StartAnim));

    public IEnumerator<Wait> StartAnim()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 10));
            if (Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("StartDiscoBallAnimation");
        }
    }
}
