/*
 * Puts the visible colour rows at fixed places, with one table for a wide window and one for an
 * upright one. SetObjectives picks the line for TotalObjectives, and runs again shortly after the
 * orientation changes while the component is enabled.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the colours that hurt the boss.</summary>
public partial class GamePlayObjevctiveUIBoss : Component
{
    /// <summary>
    /// The index is the number of rows, so the empty first line keeps one row at index 1.
    /// </summary>
    private static readonly Vector2[][] WidePlaces =
    [
        [],
        [new(50, -50)],
        [new(20, -50), new(85, -50)],
        [new(15, -30), new(85, -30), new(55, -100)],
        [new(15, -30), new(85, -30), new(55, -100), new(85, -100)],
    ];

    private static readonly Vector2[][] UprightPlaces =
    [
        [],
        [new(85, -50)],
        [new(50, -50), new(120, -50)],
        [new(15, -50), new(85, -50), new(155, -50)],
        [new(0, -50), new(58, -50), new(116, -50), new(174, -50)],
    ];

    public int TotalObjectives = -1;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void SetObjectives()
    {
        // Only 0 to 4 have a line in the tables; for -1 or 5 the rows stay where they are.
        if (TotalObjectives < 0 || TotalObjectives >= WidePlaces.Length) return;
        var isWide = OrientationDetector.IsWide;
        var places = (isWide ? WidePlaces : UprightPlaces)[TotalObjectives];
        // Zip ends with the shorter side, so a visible row beyond TotalObjectives is not moved.
        foreach (var (row, place) in Object.Children.Where(row => row.ActiveSelf).Zip(places)) row.AnchoredPosition = place;
    }

    private void OnOrientationChanged(int orientation) => CallLater(nameof(SetObjectives), 0.1f);
}
