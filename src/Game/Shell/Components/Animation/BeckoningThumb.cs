using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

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
