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
    /// <summary>
    /// Lower anchor, upper anchor and pivot of each preset, in the order of <see cref="AnchorPreset"/>.
    /// </summary>
    private static readonly (Vector2 Min, Vector2 Max, Vector2 Pivot)[] Presets =
    [
        Point(0, 1), Point(0.5f, 1), Point(1, 1),
        Point(0, 0.5f), Point(0.5f, 0.5f), Point(1, 0.5f),
        Point(0, 0), Point(0.5f, 0), Point(1, 0),
        (new(0, 1), new(1, 1), new(0.5f, 1)),
        (new(0, 0.5f), new(1, 0.5f), new(0.5f, 0.5f)),
        (new(0, 0), new(1, 0), new(0.5f, 0)),
        (new(0, 0), new(0, 1), new(0, 0.5f)),
        (new(1, 0), new(1, 1), new(1, 0.5f)),
        (new(0.5f, 0), new(0.5f, 1), new(0.5f, 0.5f)),
        (new(0, 0), new(1, 1), new(0.5f, 0.5f)),
    ];

    public AnchorPreset LandscapePivot,
        PortraitPivot;

    protected override void OnCreate()
    {
        if (Object.Rect is null)
            Destroy(this);
    }

    public override void OnOrientationChanged(int orientation)
    {
        if (Object.Rect is not { } rect || Choose(orientation, PortraitPivot, LandscapePivot) is not { } chosen)
            return;
        if ((int)chosen < 0 || (int)chosen >= Presets.Length)
            return;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = Presets[(int)chosen];
    }

    private static (Vector2 Min, Vector2 Max, Vector2 Pivot) Point(float x, float y) =>
        (new(x, y), new(x, y), new(x, y));
}
