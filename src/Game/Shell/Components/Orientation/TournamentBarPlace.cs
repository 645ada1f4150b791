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
        Put(hasBoss ? PlaceWithBoss : PlaceWithoutBoss);
    }

    private Place PlaceWithBoss =>
        new()
        {
            Anchors = (AnchorMaxWithBoss, AnchorMinWithBoss),
            Offsets = (OffsetMaxWithBoss, OffsetMinWithBoss),
            Pivot = PivotWithBoss,
            Position = PositionWithBoss,
            Size = SizeWithBoss,
        };

    private Place PlaceWithoutBoss =>
        new()
        {
            Anchors = (AnchorMaxWithoutBoss, AnchorMinWithoutBoss),
            Offsets = (OffsetMaxWithoutBoss, OffsetMinWithoutBoss),
            Pivot = PivotWithoutBoss,
            Position = PositionWithoutBoss with
            {
                Y = OrientationDetector.IsLandscape ? HeightInWideWindow : PositionWithoutBoss.Y,
            },
            Size = SizeWithoutBoss,
        };

    private void Put(Place place)
    {
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = place.Anchors;
        if (SetsOffset)
            (rect.OffsetMax, rect.OffsetMin) = place.Offsets;
        if (SetsPivot)
            rect.Pivot = place.Pivot;
        if (SetsPosition)
            rect.AnchoredPosition = place.Position;
        if (SetsSize)
            rect.SizeDelta = place.Size;
    }

    private sealed class Place
    {
        internal required (Vector2 Max, Vector2 Min) Anchors { get; init; }

        internal required (Vector2 Max, Vector2 Min) Offsets { get; init; }

        internal required Vector2 Pivot { get; init; }

        internal required Vector2 Position { get; init; }

        internal required Vector2 Size { get; init; }
    }
}
