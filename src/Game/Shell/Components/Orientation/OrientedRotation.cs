using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns an element in one way for an upright window and in another for a wide one.</summary>
public sealed class OrientedRotation : OrientationAdapter
{
    /// <summary>Off: the element stays as its template has it.</summary>
    public bool SetsRotation;

    /// <summary>Degrees around each axis.</summary>
    public Vector3 LandscapeRotation,
        PortraitRotation;

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (SetsRotation)
            Object.LocalAngles = Choose(orientation, PortraitRotation, LandscapeRotation);
    }
}
