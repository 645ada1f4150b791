using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns a part of the map, such as the sails of a windmill, without end.</summary>
public sealed class TurningDecor : Component
{
    /// <summary>A frame is as long on every device: see <see cref="Clock.FrameTime"/>.</summary>
    public float DegreesPerFrame;

    protected override void OnFrame() => Object.LocalAngle += DegreesPerFrame;
}
