/*
 * Fits elements to an upright or a wide window through their rect: place, size, anchors with
 * pivot, or edges. Each adapter holds one value per shape and writes the matching one after
 * OnOrientationChanged. Where Choose picks the value and gives none, the element stays as it is.
 * The size adapter also applies its value at start, while the edge adapter reads its values from
 * the rect on creation and applies them after a delay.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Place of an element.</summary>
public sealed class UIRectPosition : OrientationAdapter
{
    public Vector2 PortraitAnchoredPosition, LandScapeAnchoredPosition;

    protected override void OnCreate()
    {
        if (Object.Rect is null) Destroy(this);
    }

    public override void OnOrientationChanged(int orientation)
    {
        if (Object.Rect is not null && Choose(orientation, PortraitAnchoredPosition, LandScapeAnchoredPosition) is { } place)
            Object.AnchoredPosition = place;
    }
}

/// <summary>Width and height of an element: set once at its first frame, and by every change.</summary>
public sealed class SetOrientationPosition : OrientationAdapter
{
    public Vector2 LandscapeWidth_Height, PortraitWidth_Height;

    /// <summary>
    /// LandscapeLeft alone gives the wide size; any other number gives the upright one.
    /// </summary>
    public override void OnOrientationChanged(int orientation) =>
        Object.AddRect().SizeDelta = orientation == OrientationDetector.LandscapeLeft ? LandscapeWidth_Height : PortraitWidth_Height;

    /// <summary>
    /// Empty, so that showing the element sets no size here: the first one comes from OnStart.
    /// </summary>
    protected override void OnShown()
    {
    }

    protected override void OnStart() => OnOrientationChanged(Current);
}

/// <summary>Where an element is held by its parent. "Verticle" is how templates write it.</summary>
public enum AnchorPreset
{
    /// <summary>
    /// These numbers are indexes into the Presets of UIPivotHandler, so both lists must keep the
    /// same order.
    /// </summary>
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
    CenterVerticleStretch = 14,
    FullStretch = 15,
}

/// <summary>Anchors and pivot of an element.</summary>
public sealed class UIPivotHandler : OrientationAdapter
{
    /// <summary>Lower anchor, upper anchor and pivot of each preset.</summary>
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

    public AnchorPreset landscapePivot, portraitPivot;

    protected override void OnCreate()
    {
        if (Object.Rect is null) Destroy(this);
    }

    public override void OnOrientationChanged(int orientation)
    {
        if (Object.Rect is not { } rect || Choose(orientation, portraitPivot, landscapePivot) is not { } chosen) return;
        // An enum can hold a number that has no name. One such as 16 would run past the 16 presets
        // and throw, so the element keeps its anchors instead.
        if ((int)chosen < 0 || (int)chosen >= Presets.Length) return;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = Presets[(int)chosen];
    }

    /// <summary>
    /// Both anchors and the pivot share one point, so TopRight (1, 1) holds the element's upper
    /// right corner at that of its parent.
    /// </summary>
    private static (Vector2 Min, Vector2 Max, Vector2 Pivot) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));
}

/// <summary>Keeps the edges of a stretched element, and makes it larger in a wide window.</summary>
public sealed class UIPopUp_OffsetSetter : OrientationAdapter
{
    /// <summary>The layout is drawn for this width, and for phones of this shape.</summary>
    private const float BaseWidth = 1136, BaseRatio = 1.775f;

    /// <summary>
    /// OnCreate overwrites all four with the rect's own offsets. Later layouts start from these and
    /// not from the present rect, so factors don't pile up.
    /// </summary>
    public Vector2 PortraitOffsetMax, PortraitOffsetMin, LanscapeOffsetMax, LanscapeOffsetMin;
    public float delay;

    protected override void OnCreate()
    {
        var rect = Object.AddRect();
        var screen = ScreenTest.instance;
        // At a height by width of 2.13 the factor is 2.13 / 1.775 = 1.2, and an upright offset of
        // -100 becomes -120. The wide offsets stay unscaled here.
        var factor = screen.isDeviceExtraTall ? screen.AspectRatio / BaseRatio : 1;
        (PortraitOffsetMax, PortraitOffsetMin) = (rect.OffsetMax * factor, rect.OffsetMin * factor);
        (LanscapeOffsetMax, LanscapeOffsetMin) = (rect.OffsetMax, rect.OffsetMin);
    }

    /// <summary>
    /// The orientation passed in isn't used: the delayed method asks IsWide when it runs.
    /// </summary>
    public override void OnOrientationChanged(int orientation) => CallLater(nameof(OnOrientationChangeeventCalled), delay);

    public void OnOrientationChangeeventCalled()
    {
        var rect = Object.AddRect();
        if (!IsWide)
        {
            // Takes back the scale that a wide layout has left.
            Object.LocalScale = Vector3.One;
            (rect.OffsetMax, rect.OffsetMin) = (PortraitOffsetMax, PortraitOffsetMin);
            return;
        }

        var size = Stage.Current.View.Pixels;
        // A window of 2000 by 1000 gives 2272, which is 2 after the division by BaseWidth. Scale
        // and offsets both grow by that factor.
        var width = (int)(size.X / size.Y * BaseWidth);
        Object.LocalScale = new Vector3(getCalculatedValue(width, 1));
        rect.OffsetMax = LanscapeOffsetMax * getCalculatedValue(width, 1);
        rect.OffsetMin = LanscapeOffsetMin * getCalculatedValue(width, 1);
    }

    public float getCalculatedValue(float width, float value) => width * value / BaseWidth;
}
