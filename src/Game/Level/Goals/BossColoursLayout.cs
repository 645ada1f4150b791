using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the colours that hurt the boss.</summary>
public partial class BossColoursLayout : Component
{
    private static readonly Vector2[][] WidePlaces =
    [
        [],
        [new(74, -50)],
        [new(42, -50), new(107, -50)],
        [new(12, -50), new(74, -50), new(137, -50)],
        [new(-13, -50), new(46, -50), new(105, -50), new(164, -50)],
    ];

    private static readonly Vector2[][] UprightPlaces =
    [
        [],
        [new(85, -50)],
        [new(50, -50), new(120, -50)],
        [new(52, -22), new(112, -22), new(82, -78)],
        [new(52, -22), new(112, -22), new(52, -78), new(112, -78)],
    ];

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void LayOutRows()
    {
        var rows = Object.Children.Where(row => row.ActiveSelf).ToArray();
        if (rows.Length >= WidePlaces.Length) return;
        var places = (OrientationDetector.IsLandscape ? WidePlaces : UprightPlaces)[rows.Length];
        foreach (var (row, place) in rows.Zip(places)) row.AnchoredPosition = place;
    }

    private void OnOrientationChanged(int orientation) => LayOutRows();
}
