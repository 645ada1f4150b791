/*
 * Starts one endless tween that turns the object by 2 degrees and back, one second each way.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets a hand wave a little.</summary>
public sealed class WavingHand : Component
{
    private const float Angle = 2,
        Time = 1;

    protected override void OnStart() =>
        Object.DoLocalRotate(Angle, Time).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
}
