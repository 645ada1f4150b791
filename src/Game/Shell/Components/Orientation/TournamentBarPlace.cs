using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the bar of a tournament beside the board: in one place if the level has a boss, whose health takes room, or
/// else in another.
/// </summary>
public sealed class TournamentBarPlace : Component
{
    /// <summary>Seconds after which it is known whether the level has a boss.</summary>
    private const float StartDelay = 0.6f;

    private const float TurnDelay = 0.05f;

    /// <summary>Without a boss it stands at this height in a wide window, whatever its template says.</summary>
    private const float HeightInWideWindow = -10;

    public bool SetsPosition,
        SetsOffset,
        SetsPivot,
        SetsSize;

    public Vector2 AnchorMinWithBoss,
        AnchorMaxWithBoss,
        PivotWithBoss,
        PositionWithBoss,
        SizeWithBoss,
        OffsetMaxWithBoss,
        OffsetMinWithBoss;
    public Vector2 AnchorMinWithoutBoss,
        AnchorMaxWithoutBoss,
        PivotWithoutBoss,
        PositionWithoutBoss,
        SizeWithoutBoss,
        OffsetMaxWithoutBoss,
        OffsetMinWithoutBoss;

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
        (rect.AnchorMax, rect.AnchorMin) = hasBoss
            ? (AnchorMaxWithBoss, AnchorMinWithBoss)
            : (AnchorMaxWithoutBoss, AnchorMinWithoutBoss);
        if (SetsOffset)
            (rect.OffsetMax, rect.OffsetMin) = hasBoss
                ? (OffsetMaxWithBoss, OffsetMinWithBoss)
                : (OffsetMaxWithoutBoss, OffsetMinWithoutBoss);
        if (SetsPivot)
            rect.Pivot = hasBoss ? PivotWithBoss : PivotWithoutBoss;
        if (SetsPosition)
            rect.AnchoredPosition = hasBoss ? PositionWithBoss : PlaceWithoutBoss;
        if (SetsSize)
            rect.SizeDelta = hasBoss ? SizeWithBoss : SizeWithoutBoss;
    }

    private Vector2 PlaceWithoutBoss =>
        OrientationDetector.IsLandscape ? PositionWithoutBoss with { Y = HeightInWideWindow } : PositionWithoutBoss;
}
