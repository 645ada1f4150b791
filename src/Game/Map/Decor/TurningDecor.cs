using Pelloria.Engine;

namespace Pelloria.Game;

public sealed class TurningDecor : Component
{
    /// <summary>Degrees a frame.</summary>
    public float DegreesPerFrame;

    protected override void OnFrame() => Object.LocalAngle += DegreesPerFrame;
}
