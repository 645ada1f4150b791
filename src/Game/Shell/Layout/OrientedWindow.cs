using System.Numerics;

namespace Pelloria.Game;

/// <summary>Gives a window one scale and place while the game is shown upright, and others while it is wide.</summary>
public sealed class OrientedWindow : OrientationAdapter
{
    public bool SetsScale;
    public Vector3 LandscapeScale = Vector3.One,
        PortraitScale = Vector3.One;

    public bool SetsPosition;
    public Vector3 LandscapePosition,
        PortraitPosition;

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (SetsScale)
            Object.LocalScale = Choose(orientation, PortraitScale, LandscapeScale);
        if (SetsPosition)
            Object.AnchoredPosition3 = Choose(orientation, PortraitPosition, LandscapePosition);
    }
}
