using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts an object that is no interface element in its place for an upright or a wide window.</summary>
public sealed class OrientedObjectPosition : OrientationAdapter
{
    public bool SetsPosition;
    public Vector3 LandscapePosition,
        PortraitPosition;

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (SetsPosition)
            Object.LocalPosition = Choose(orientation, PortraitPosition, LandscapePosition);
    }
}
