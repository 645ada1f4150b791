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

    /// <summary>What else is set than the anchors; the rest stays as the template has it.</summary>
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
        if (hasBoss)
            PlaceWithBoss(Object.AddRect());
        else
            PlaceWithoutBoss(Object.AddRect());
    }

    private void PlaceWithBoss(RectLayout rect)
    {
        rect.AnchorMax = AnchorMaxWithBoss;
        rect.AnchorMin = AnchorMinWithBoss;
        if (SetsOffset)
            (rect.OffsetMax, rect.OffsetMin) = (OffsetMaxWithBoss, OffsetMinWithBoss);
        if (SetsPivot)
            rect.Pivot = PivotWithBoss;
        if (SetsPosition)
            rect.AnchoredPosition = PositionWithBoss;
        if (SetsSize)
            rect.SizeDelta = SizeWithBoss;
    }

    private void PlaceWithoutBoss(RectLayout rect)
    {
        rect.AnchorMax = AnchorMaxWithoutBoss;
        rect.AnchorMin = AnchorMinWithoutBoss;
        if (SetsOffset)
            (rect.OffsetMax, rect.OffsetMin) = (OffsetMaxWithoutBoss, OffsetMinWithoutBoss);
        if (SetsPivot)
            rect.Pivot = PivotWithoutBoss;
        if (SetsPosition)
            rect.AnchoredPosition = OrientationDetector.IsLandscape
                ? PositionWithoutBoss with
                {
                    Y = HeightInWideWindow,
                }
                : PositionWithoutBoss;
        if (SetsSize)
            rect.SizeDelta = SizeWithoutBoss;
    }
}
