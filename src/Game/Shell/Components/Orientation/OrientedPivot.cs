using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where an element is held by its parent: at a point, or stretched along one direction or both. Templates name these.
/// </summary>
public enum AnchorPreset
{
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    BottomLeft = 6,
    BottomCenter = 7,
    BottomRight = 8,
    TopStretch = 9,
    CenterHorizontalStretch = 10,
    BottomStretch = 11,
    LeftStretch = 12,
    RightStretch = 13,
    CenterVerticalStretch = 14,
    FullStretch = 15,
}

/// <summary>Lets the parent hold an element at one point in an upright window and at another in a wide one.</summary>
public sealed class OrientedPivot : OrientationAdapter
{
    private static readonly Dictionary<AnchorPreset, Anchoring> Presets = new()
    {
        [AnchorPreset.TopLeft] = Point(0, 1),
        [AnchorPreset.TopCenter] = Point(0.5f, 1),
        [AnchorPreset.TopRight] = Point(1, 1),
        [AnchorPreset.MiddleLeft] = Point(0, 0.5f),
        [AnchorPreset.MiddleCenter] = Point(0.5f, 0.5f),
        [AnchorPreset.MiddleRight] = Point(1, 0.5f),
        [AnchorPreset.BottomLeft] = Point(0, 0),
        [AnchorPreset.BottomCenter] = Point(0.5f, 0),
        [AnchorPreset.BottomRight] = Point(1, 0),
        [AnchorPreset.TopStretch] = new(new(0, 1), new(1, 1), new(0.5f, 1)),
        [AnchorPreset.CenterHorizontalStretch] = new(new(0, 0.5f), new(1, 0.5f), new(0.5f, 0.5f)),
        [AnchorPreset.BottomStretch] = new(new(0, 0), new(1, 0), new(0.5f, 0)),
        [AnchorPreset.LeftStretch] = new(new(0, 0), new(0, 1), new(0, 0.5f)),
        [AnchorPreset.RightStretch] = new(new(1, 0), new(1, 1), new(1, 0.5f)),
        [AnchorPreset.CenterVerticalStretch] = new(new(0.5f, 0), new(0.5f, 1), new(0.5f, 0.5f)),
        [AnchorPreset.FullStretch] = new(new(0, 0), new(1, 1), new(0.5f, 0.5f)),
    };

    public AnchorPreset LandscapePivot,
        PortraitPivot;

    protected override void OnCreate()
    {
        if (Object.Rect is null)
            Destroy(this);
    }

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (Object.Rect is not { } rect)
            return;
        var anchoring = Presets[Choose(orientation, PortraitPivot, LandscapePivot)];
        rect.AnchorMin = anchoring.LowerAnchor;
        rect.AnchorMax = anchoring.UpperAnchor;
        rect.Pivot = anchoring.Pivot;
    }

    private static Anchoring Point(float x, float y) => new(new(x, y), new(x, y), new(x, y));

    /// <summary>All in shares of the size, from the lower left corner.</summary>
    private sealed record Anchoring(Vector2 LowerAnchor, Vector2 UpperAnchor, Vector2 Pivot);
}
