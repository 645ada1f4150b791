using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An element with two places, one in an upright window (P) and one in a wide one (L).</summary>
public abstract class OrientedRect : Component
{
    public bool doUpdatePosition, doUpdateOffset, doUpdatePivot, doUpdateSizeDelta;

    public Vector2 Anchor_min_P, Anchor_max_P, Pivot_P, Position_P, size_P, offsetMax_P, offsetMin_P;
    public Vector2 Anchor_min_L, Anchor_max_L, Pivot_L, Position_L, size_L, offsetMax_L, offsetMin_L;

    protected static bool IsLandscape => OrientationDetector.IsLandscape;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OrientationDetector_OnOrientationChanged;
        OnOrientationChange();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OrientationDetector_OnOrientationChanged;
        if (Object.Name == "Power-Container") doUpdatePosition = false;
    }

    public void OrientationDetector_OnOrientationChanged(int orientation) => OnOrientationChange();

    public virtual void OnOrientationChange()
    {
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = IsLandscape ? (Anchor_max_L, Anchor_min_L) : (Anchor_max_P, Anchor_min_P);
        if (doUpdateOffset) (rect.OffsetMax, rect.OffsetMin) = IsLandscape ? (offsetMax_L, offsetMin_L) : (offsetMax_P, offsetMin_P);
        if (doUpdatePivot) rect.Pivot = IsLandscape ? Pivot_L : Pivot_P;
        if (doUpdatePosition) rect.AnchoredPosition = Place;
        if (doUpdateSizeDelta) rect.SizeDelta = IsLandscape ? size_L : size_P;
    }

    protected virtual Vector2 Place => IsLandscape ? Position_L : Position_P;
}
