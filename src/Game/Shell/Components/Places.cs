using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Where a part of a screen stands, in an upright window and in a wide one. The scene "Components" shows them at work.

/// <summary>Puts an element in its place for an upright or a wide window, and in others if that is very long or nearly square.</summary>
public sealed class OrientedPosition : OrientationAdapter
{
    /// <summary>Longer side of the window by the shorter one: above the first it is very long, up to the second nearly square.</summary>
    private const float ExtraTallRatio = 1.9f, SquareRatio = 1.65f;

    private const float Delay = 0.2f;

    public bool SetsPosition;
    public Vector2 LandscapePosition, PortraitPosition;

    public bool SetsPositionExtraTall;
    public Vector2 LandscapePositionExtraTall, PortraitPositionExtraTall;

    public bool SetsPositionSquare;
    public Vector2 LandscapePositionSquare, PortraitPositionSquare;

    /// <summary>Follows a change of the window a moment later. When it is shown, it takes its place at once.</summary>
    public bool IsDelayed;

    public override void OnOrientationChanged(int orientation) => StartRoutine(Apply(orientation, IsDelayed));

    protected override void OnShown() => StartRoutine(Apply(Current, isDelayed: false));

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

/// <summary>Puts an object that is no interface element in its place for an upright or a wide window.</summary>
public sealed class OrientedObjectPosition : OrientationAdapter
{
    public bool SetsPosition;
    public Vector3 LandscapePosition, PortraitPosition;

    public override void OnOrientationChanged(int orientation)
    {
        if (SetsPosition && Choose(orientation, PortraitPosition, LandscapePosition) is { } place) Object.LocalPosition = place;
    }
}

/// <summary>Turns an element in one way for an upright window and in another for a wide one.</summary>
public sealed class OrientedRotation : OrientationAdapter
{
    /// <summary>In degrees. Off: it stays as its template has it.</summary>
    public bool SetsRotation;
    public Vector3 LandscapeRotation, PortraitRotation;

    public override void OnOrientationChanged(int orientation)
    {
        if (SetsRotation && Choose(orientation, PortraitRotation, LandscapeRotation) is { } angles) Object.LocalAngles = angles;
    }
}

/// <summary>Where an element is held by its parent: at a point, or stretched along one direction or both. Templates name these.</summary>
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
    /// <summary>Lower anchor, upper anchor and pivot of each preset, in the order of <see cref="AnchorPreset"/>.</summary>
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

/// <summary>Holds an element of a help screen in its place for an upright or a wide window. The box of powers has places of its own.</summary>
public sealed class OrientedHelpRect : OrientedRect
{
    private const float EntranceTime = 0.6f;

    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(PlacePowerContainer), EntranceTime);
    }

    /// <summary>Once the screen has come in, the box is put in its place for the first time. From then on it follows the window like all others.</summary>
    public void PlacePowerContainer()
    {
        if (Object.Name != "Power-Container") return;
        Object.AnchoredPosition = IsLandscape ? new Vector2(200, -30) : new Vector2(30, -150);
        SetsPosition = true;
    }
}

/// <summary>Puts the bar of a tournament beside the board: in one place if the level has a boss, whose health takes room, or else in another.</summary>
public sealed class TournamentBarPlace : Component
{
    /// <summary>Seconds after which it is known whether the level has a boss.</summary>
    private const float StartDelay = 0.6f;

    private const float TurnDelay = 0.05f;

    /// <summary>Without a boss it stands at this height in a wide window, whatever its template says.</summary>
    private const float HeightInWideWindow = -10;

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
        if (SetsPosition) rect.AnchoredPosition = hasBoss ? PositionWithBoss : PlaceWithoutBoss;
        if (SetsSize) rect.SizeDelta = hasBoss ? SizeWithBoss : SizeWithoutBoss;
    }

    private Vector2 PlaceWithoutBoss => OrientationDetector.IsLandscape ? PositionWithoutBoss with { Y = HeightInWideWindow } : PositionWithoutBoss;
}
