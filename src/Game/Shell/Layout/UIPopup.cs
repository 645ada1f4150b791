/*
 * Sets a window's local scale and anchored position to the upright or wide values when the
 * orientation changes. Each has its own switch, and stays untouched while that is off or Choose
 * gives no value.
 */
using System.Numerics;

namespace Pelloria.Game;

/// <summary>Scale and place of a window.</summary>
public sealed class UIPopup : OrientationAdapter
{
    public bool doUpdateScale;
    public Vector3 LandscapeScale = Vector3.One, PortraitScale = Vector3.One;
    public bool doUpdatePosition;
    public Vector3 LandscapePosition = Vector3.One, PortraitPosition = Vector3.One;

    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdateScale && Choose(orientation, PortraitScale, LandscapeScale) is { } scale) Object.LocalScale = scale;
        if (doUpdatePosition && Choose(orientation, PortraitPosition, LandscapePosition) is { } place) Object.AnchoredPosition3 = place;
    }
}
