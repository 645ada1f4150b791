using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Where a part of a screen stands: upright, in a wide window, with a banner or a boss.

/// <summary>Place of an element, with others for very long and for nearly square windows.</summary>
public sealed class UIPopup_Position : OrientationAdapter
{
    private const float ExtraTallRatio = 1.9f, SquareRatio = 1.65f, Delay = 0.2f;

    public bool doUpdatePosition;
    public Vector2 LandscapePosition, PortraitPostion;
    public bool doUpdatePositionExtraTall;
    public Vector2 LandscapePositionExtraTall, PortraitPostionExtraTall;
    public bool doUpdatePositionSquare;
    public Vector2 LandscapePositionSquare, PortraitPostionSquare;
    public bool shouldCallWithDelay;

    public override void OnOrientationChanged(int orientation) => StartRoutine(Apply(orientation, shouldCallWithDelay));

    protected override void OnShown() => StartRoutine(Apply(Current, false));

    private IEnumerator<Wait> Apply(int orientation, bool isDelayed)
    {
        if (isDelayed) yield return Wait.Seconds(Delay);
        var size = Stage.Current.View.Pixels;
        var ratio = MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        if (doUpdatePosition) Place(PortraitPostion, LandscapePosition);
        if (doUpdatePositionExtraTall && ratio > ExtraTallRatio) Place(PortraitPostionExtraTall, LandscapePositionExtraTall);
        if (doUpdatePositionSquare && ratio <= SquareRatio) Place(PortraitPostionSquare, LandscapePositionSquare);

        void Place(Vector2 upright, Vector2 wide)
        {
            if (Choose(orientation, upright, wide) is { } place) Object.AnchoredPosition = place;
        }
    }
}

/// <summary>Place of an object that is no interface element.</summary>
public sealed class UIPopup_Position_Transform : OrientationAdapter
{
    public bool doUpdatePosition;
    public Vector3 LandscapePosition, PortraitPostion;

    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdatePosition && Choose(orientation, PortraitPostion, LandscapePosition) is { } place) Object.LocalPosition = place;
    }
}

/// <summary>Turn of an element, in degrees.</summary>
public sealed class UIPopup_Rotation : OrientationAdapter
{
    public bool doUpdateRotation;
    public Vector3 LandscapeRotation, PortraitRotation;

    public override void OnOrientationChanged(int orientation)
    {
        if (doUpdateRotation && Choose(orientation, PortraitRotation, LandscapeRotation) is { } angles) Object.LocalAngles = angles;
    }
}

/// <summary>Where an element is held by its parent. "Verticle" is how templates write it.</summary>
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
        if ((int)chosen < 0 || (int)chosen >= Presets.Length) return;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = Presets[(int)chosen];
    }

    private static (Vector2 Min, Vector2 Max, Vector2 Pivot) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));
}

/// <summary>Holds an element of a help screen at its place for the window's shape.</summary>
public sealed class CustomAnchorSetterHelp : OrientedRect
{
    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(CheckForPowerPanel), 0.6f);
    }

    /// <summary>The box of powers is put in its place once the screen has come in, and then turns with the window.</summary>
    public void CheckForPowerPanel()
    {
        if (Object.Name != "Power-Container") return;
        Object.AnchoredPosition = IsLandscape ? new Vector2(200, -30) : new Vector2(30, -150);
        doUpdatePosition = true;
    }
}

/// <summary>Where the bar of a tournament stands beside the board: with a boss (B), whose health takes room, or without (R).</summary>
public sealed class TournamentBarAnchorSetter : Component
{
    /// <summary>By then it is known what the level has.</summary>
    private const float StartDelay = 0.6f;

    private const float TurnDelay = 0.05f, WideHeight = -10;

    public bool doUpdatePosition, doUpdateOffset, doUpdatePivot, doUpdateSizeDelta;

    public Vector2 Anchor_min_B, Anchor_max_B, Pivot_B, Position_B, size_B, offsetMax_B, offsetMin_B;
    public Vector2 Anchor_min_R, Anchor_max_R, Pivot_R, Position_R, size_R, offsetMax_R, offsetMin_R;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;
        CallLater(nameof(SetAnchors), StartDelay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation) => CallLater(nameof(SetAnchors), TurnDelay);

    public void SetAnchors()
    {
        var hasBoss = GamePlay.instance != null && GamePlay.instance.Boss.IsInLevel;
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = hasBoss ? (Anchor_max_B, Anchor_min_B) : (Anchor_max_R, Anchor_min_R);
        if (doUpdateOffset) (rect.OffsetMax, rect.OffsetMin) = hasBoss ? (offsetMax_B, offsetMin_B) : (offsetMax_R, offsetMin_R);
        if (doUpdatePivot) rect.Pivot = hasBoss ? Pivot_B : Pivot_R;
        if (doUpdatePosition) rect.AnchoredPosition = hasBoss ? Position_B : OrientationDetector.IsLandscape ? Position_R with { Y = WideHeight } : Position_R;
        if (doUpdateSizeDelta) rect.SizeDelta = hasBoss ? size_B : size_R;
    }
}
