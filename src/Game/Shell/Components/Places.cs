using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Where a part of a screen stands: upright, in a wide window, with a banner or a boss.

/// <summary>Place of an element, with others for very long and for nearly square windows.</summary>
public sealed class OrientedPosition : OrientationAdapter
{
    private const float ExtraTallRatio = 1.9f, SquareRatio = 1.65f, Delay = 0.2f;

    public bool SetsPosition;
    public Vector2 LandscapePosition, PortraitPosition;
    public bool SetsPositionExtraTall;
    public Vector2 LandscapePositionExtraTall, PortraitPositionExtraTall;
    public bool SetsPositionSquare;
    public Vector2 LandscapePositionSquare, PortraitPositionSquare;
    public bool IsDelayed;

    public override void OnOrientationChanged(int orientation) => StartRoutine(Apply(orientation, IsDelayed));

    protected override void OnShown() => StartRoutine(Apply(Current, false));

    private IEnumerator<Wait> Apply(int orientation, bool isDelayed)
    {
        if (isDelayed) yield return Wait.Seconds(Delay);
        var size = Stage.Current.View.Pixels;
        var ratio = MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        if (SetsPosition) Place(PortraitPosition, LandscapePosition);
        if (SetsPositionExtraTall && ratio > ExtraTallRatio) Place(PortraitPositionExtraTall, LandscapePositionExtraTall);
        if (SetsPositionSquare && ratio <= SquareRatio) Place(PortraitPositionSquare, LandscapePositionSquare);

        void Place(Vector2 upright, Vector2 wide)
        {
            if (Choose(orientation, upright, wide) is { } place) Object.AnchoredPosition = place;
        }
    }
}

/// <summary>Place of an object that is no interface element.</summary>
public sealed class OrientedObjectPosition : OrientationAdapter
{
    public bool SetsPosition;
    public Vector3 LandscapePosition, PortraitPosition;

    public override void OnOrientationChanged(int orientation)
    {
        if (SetsPosition && Choose(orientation, PortraitPosition, LandscapePosition) is { } place) Object.LocalPosition = place;
    }
}

/// <summary>Turn of an element, in degrees.</summary>
public sealed class OrientedRotation : OrientationAdapter
{
    public bool SetsRotation;
    public Vector3 LandscapeRotation, PortraitRotation;

    public override void OnOrientationChanged(int orientation)
    {
        if (SetsRotation && Choose(orientation, PortraitRotation, LandscapeRotation) is { } angles) Object.LocalAngles = angles;
    }
}

/// <summary>Where an element is held by its parent.</summary>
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

/// <summary>Anchors and pivot of an element.</summary>
public sealed class OrientedPivot : OrientationAdapter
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

    public AnchorPreset LandscapePivot, PortraitPivot;

    protected override void OnCreate()
    {
        if (Object.Rect is null) Destroy(this);
    }

    public override void OnOrientationChanged(int orientation)
    {
        if (Object.Rect is not { } rect || Choose(orientation, PortraitPivot, LandscapePivot) is not { } chosen) return;
        if ((int)chosen < 0 || (int)chosen >= Presets.Length) return;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = Presets[(int)chosen];
    }

    private static (Vector2 Min, Vector2 Max, Vector2 Pivot) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));
}

/// <summary>Holds an element of a help screen at its place for the window's shape.</summary>
public sealed class OrientedHelpRect : OrientedRect
{
    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(PlacePowerContainer), 0.6f);
    }

    /// <summary>The box of powers is put in its place once the screen has come in, and then turns with the window.</summary>
    public void PlacePowerContainer()
    {
        if (Object.Name != "Power-Container") return;
        Object.AnchoredPosition = IsLandscape ? new Vector2(200, -30) : new Vector2(30, -150);
        SetsPosition = true;
    }
}

/// <summary>Where the bar of a tournament stands beside the board: with a boss, whose health takes room, or without.</summary>
public sealed class TournamentBarPlace : Component
{
    /// <summary>By then it is known what the level has.</summary>
    private const float StartDelay = 0.6f;

    private const float TurnDelay = 0.05f, WideHeight = -10;

    public bool SetsPosition, SetsOffset, SetsPivot, SetsSize;

    public Vector2 AnchorMinWithBoss, AnchorMaxWithBoss, PivotWithBoss, PositionWithBoss, SizeWithBoss, OffsetMaxWithBoss, OffsetMinWithBoss;
    public Vector2 AnchorMinWithoutBoss, AnchorMaxWithoutBoss, PivotWithoutBoss, PositionWithoutBoss, SizeWithoutBoss, OffsetMaxWithoutBoss, OffsetMinWithoutBoss;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        CallLater(nameof(SetAnchors), StartDelay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) => CallLater(nameof(SetAnchors), TurnDelay);

    public void SetAnchors()
    {
        var hasBoss = Board.Instance != null && Board.Instance.Boss.IsInLevel;
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = hasBoss ? (AnchorMaxWithBoss, AnchorMinWithBoss) : (AnchorMaxWithoutBoss, AnchorMinWithoutBoss);
        if (SetsOffset) (rect.OffsetMax, rect.OffsetMin) = hasBoss ? (OffsetMaxWithBoss, OffsetMinWithBoss) : (OffsetMaxWithoutBoss, OffsetMinWithoutBoss);
        if (SetsPivot) rect.Pivot = hasBoss ? PivotWithBoss : PivotWithoutBoss;
        if (SetsPosition) rect.AnchoredPosition = hasBoss ? PositionWithBoss : OrientationDetector.IsLandscape ? PositionWithoutBoss with { Y = WideHeight } : PositionWithoutBoss;
        if (SetsSize) rect.SizeDelta = hasBoss ? SizeWithBoss : SizeWithoutBoss;
    }
}
