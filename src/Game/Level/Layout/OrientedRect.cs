using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of components that place their object in one way in an upright window (portrait), and in another in a wide
/// one (landscape).
/// </summary>
public abstract class OrientedRect : Component
{
    /// <summary>
    /// The object gets the positions below. Without this it keeps its own, though the anchors are always set.
    /// </summary>
    public bool SetsPosition;

    /// <summary>The same for its size.</summary>
    public bool SetsSize;

    // ---- For an upright window. Templates set these by name ----

    public Vector2 PortraitAnchorMin,
        PortraitAnchorMax;

    public Vector2 PortraitPosition,
        PortraitSize;

    // ---- For a wide one ----

    public Vector2 LandscapeAnchorMin,
        LandscapeAnchorMax;

    public Vector2 LandscapePosition,
        LandscapeSize;

    protected static bool IsLandscape => OrientationDetector.IsLandscape;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Apply();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(Orientation orientation) => Apply();

    public virtual void Apply()
    {
        var rect = Object.GetOrAddRect();
        rect.AnchorMax = Choose(PortraitAnchorMax, LandscapeAnchorMax);
        rect.AnchorMin = Choose(PortraitAnchorMin, LandscapeAnchorMin);
        if (SetsPosition)
            rect.AnchoredPosition = Place;
        if (SetsSize)
            rect.SizeDelta = Choose(PortraitSize, LandscapeSize);
    }

    protected virtual Vector2 Place => Choose(PortraitPosition, LandscapePosition);

    private static Vector2 Choose(Vector2 portrait, Vector2 landscape) => IsLandscape ? landscape : portrait;
}
