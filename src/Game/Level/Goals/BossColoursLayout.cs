using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the sweets on the level's screen that show which colours hurt the boss.</summary>
public sealed class BossColoursLayout : Component
{
    /// <summary>
    /// Places of the sweets in a wide window: the first line for no sweet, the next for one, and so on.
    /// </summary>
    private static readonly Vector2[][] LandscapePlaces =
    [
        [],
        [new(74, -50)],
        [new(42, -50), new(107, -50)],
        [new(12, -50), new(74, -50), new(137, -50)],
        [new(-13, -50), new(46, -50), new(105, -50), new(164, -50)],
    ];

    /// <summary>The same for an upright window.</summary>
    private static readonly Vector2[][] PortraitPlaces =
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
        // For more sweets there are no places: they stay where the template has them.
        if (rows.Length >= LandscapePlaces.Length)
            return;
        var places = (OrientationDetector.IsLandscape ? LandscapePlaces : PortraitPlaces)[rows.Length];
        foreach (var (row, place) in rows.Zip(places))
            row.AnchoredPosition = place;
    }

    private void OnOrientationChanged(Orientation orientation) => LayOutRows();
}
