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

    /// <summary>Seconds from a change of the layout until the bar follows.</summary>
    private const float TurnDelay = 0.05f;

    /// <summary>Without a boss the bar stands at this height in a wide window, whatever its template says.</summary>
    private const float HeightInWideWindow = -10;

    /// <summary>Off: only the anchors are set, and the position stays as it is.</summary>
    public bool SetsPosition;

    public Vector2 AnchorMinWithBoss,
        AnchorMaxWithBoss,
        PositionWithBoss;

    public Vector2 AnchorMinWithoutBoss,
        AnchorMaxWithoutBoss,
        PositionWithoutBoss;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        CallLater(nameof(PlaceBar), StartDelay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(Orientation orientation) => CallLater(nameof(PlaceBar), TurnDelay);

    public void PlaceBar()
    {
        var hasBoss = Board.Instance != null && Board.Instance.Boss.IsInLevel;
        if (hasBoss)
        {
            Put(AnchorMinWithBoss, AnchorMaxWithBoss, PositionWithBoss);
            return;
        }

        var height = OrientationDetector.IsLandscape ? HeightInWideWindow : PositionWithoutBoss.Y;
        Put(AnchorMinWithoutBoss, AnchorMaxWithoutBoss, PositionWithoutBoss with { Y = height });
    }

    private void Put(Vector2 anchorMin, Vector2 anchorMax, Vector2 position)
    {
        var rect = Object.GetOrAddRect();
        (rect.AnchorMax, rect.AnchorMin) = (anchorMax, anchorMin);
        if (SetsPosition)
            rect.AnchoredPosition = position;
    }
}
