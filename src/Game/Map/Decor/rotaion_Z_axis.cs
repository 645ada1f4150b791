/*
 * Turns its object by adding inRotate to its local angle each frame.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

public sealed class rotaion_Z_axis : Component
{
    /// <summary>Degrees a frame.</summary>
    public float inRotate;

    protected override void OnFrame() => Object.LocalAngle += inRotate;
}
