using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a thumb beckon, rest, and begin again. It begins a moment after it is shown.</summary>
public sealed class BeckoningThumb : Component
{
    /// <summary>From its place to the end of its way; below 0 is down.</summary>
    private const float MoveHeight = -0.05f;

    private const float StartDelay = 1;

    private const float MoveTime = 0.25f,
        BeckonTime = 1,
        RestTime = 2;

    private Vector3 startPosition;

    protected override void OnStart() => startPosition = Object.LocalPosition;

    protected override void OnEnable() => StartRoutine(nameof(Beckon));

    public IEnumerator<Wait> Beckon()
    {
        yield return Wait.Seconds(StartDelay);
        while (true)
        {
            Object
                .DoLocalMoveY(startPosition.Y + MoveHeight, MoveTime)
                .SetEase(Ease.Linear)
                .LoopForever(LoopKind.PingPong);
            yield return Wait.Seconds(BeckonTime);
            Tween.Stop(Object);
            Object.LocalPosition = startPosition;
            yield return Wait.Seconds(RestTime);
        }
    }
}
