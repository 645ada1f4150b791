using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out one goal on the level's screen. A grid places its picture, and below it the number that is left. Once the
/// goal is met, a tick takes the place of the number, and <see cref="TickedRow"/> switches the grid off, except for
/// trays.
/// </summary>
internal static class GoalRowLayout
{
    /// <summary>Between the picture and its number. They overlap a little.</summary>
    private const float Spacing = -9;

    /// <summary>
    /// Room for the picture of a goal. It is wider than high, or wide pictures would look smaller than the others.
    /// </summary>
    private static readonly Vector2 IconSize = new(60, 50);

    /// <summary>In a wide window, room above the picture.</summary>
    private const float LandscapeTopPadding = 10;

    /// <summary>
    /// Where the picture of a met goal stands in its row. In an upright window it is higher, with the tick below it.
    /// </summary>
    private static readonly Vector3 LandscapePlaceWhenMet = new(30, 0, 0),
        UprightPlaceWhenMet = new(30, 15, 0);

    internal static void LayOut(SceneObject row)
    {
        var grid = row.Get<GridLayout>();
        if (grid == null)
            return;
        var isNumberShown = row.Find(ObjectiveRow.Count) is { ActiveSelf: true };
        if (!isNumberShown)
        {
            PlaceIconOfMetGoal(row);
            return;
        }

        grid.Limit = GridLimit.Rows;
        grid.Count = 2;
        grid.CellSize = IconSize;
        grid.Spacing = grid.Spacing with { Y = Spacing };
        grid.Padding = grid.Padding with { Top = OrientationDetector.IsLandscape ? LandscapeTopPadding : 0 };
        grid.Enabled = true;
        grid.Rebuild();
    }

    /// <summary>
    /// Sweets and the good bug have a place for each shape of the window. Other pictures stay where they are.
    /// </summary>
    private static void PlaceIconOfMetGoal(SceneObject row)
    {
        var isSweetOrGoodBug =
            ObjectiveRow.OrderOf(row.Name) is { } order
            && (OrderId.SweetColour(order) is not null || order == OrderId.GoodBug);
        if (isSweetOrGoodBug && row.Find(ObjectiveRow.Icon) is { } icon)
            icon.LocalPosition = OrientationDetector.IsLandscape ? LandscapePlaceWhenMet : UprightPlaceWhenMet;
    }
}
