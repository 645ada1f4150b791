using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of components that place their object in one way in an upright window (portrait), and in another in a wide
/// one (landscape).
/// </summary>
public abstract class OrientedRect : Component
{
    /// <summary>Which of the values below are used. The anchors always are.</summary>
    public bool SetsPosition,
        SetsOffset,
        SetsPivot,
        SetsSize;

    public Vector2 PortraitAnchorMin,
        PortraitAnchorMax,
        PortraitPivot,
        PortraitPosition,
        PortraitSize,
        PortraitOffsetMax,
        PortraitOffsetMin;
    public Vector2 LandscapeAnchorMin,
        LandscapeAnchorMax,
        LandscapePivot,
        LandscapePosition,
        LandscapeSize,
        LandscapeOffsetMax,
        LandscapeOffsetMin;

    protected static bool IsLandscape => OrientationDetector.IsLandscape;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Apply();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) => Apply();

    public virtual void Apply()
    {
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = IsLandscape
            ? (LandscapeAnchorMax, LandscapeAnchorMin)
            : (PortraitAnchorMax, PortraitAnchorMin);
        if (SetsOffset)
            (rect.OffsetMax, rect.OffsetMin) = IsLandscape
                ? (LandscapeOffsetMax, LandscapeOffsetMin)
                : (PortraitOffsetMax, PortraitOffsetMin);
        if (SetsPivot)
            rect.Pivot = IsLandscape ? LandscapePivot : PortraitPivot;
        if (SetsPosition)
            rect.AnchoredPosition = Place;
        if (SetsSize)
            rect.SizeDelta = IsLandscape ? LandscapeSize : PortraitSize;
    }

    protected virtual Vector2 Place => IsLandscape ? LandscapePosition : PortraitPosition;
}
