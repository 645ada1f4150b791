using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns its object a little to and fro, like a waving hand.</summary>
public sealed class SwayingObject : Component
{
    /// <summary>How far the object turns, in degrees, and the seconds for one way.</summary>
    private const float Angle = 2,
        TurnTime = 1;

    protected override void OnStart() =>
        Object.DoLocalRotate(Angle, TurnTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
}
