using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns its object without end, and can move it up and down meanwhile.</summary>
public sealed class SpinningObject : Component
{
    /// <summary>Degrees around each axis. A frame is always a sixtieth of a second.</summary>
    public Vector3 RotationPerFrame;

    public bool MovesUpAndDown;

    /// <summary>It goes to this height and back to its own.</summary>
    public float MoveHeight;

    /// <summary>Seconds for one way.</summary>
    public float MoveTime;

    protected override void OnStart()
    {
        if (MovesUpAndDown)
            Object.DoLocalMoveY(MoveHeight, MoveTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
    }

    protected override void OnFrame() => Object.LocalAngles += RotationPerFrame;
}
