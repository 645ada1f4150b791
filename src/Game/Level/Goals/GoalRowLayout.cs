using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out one goal at the head of the screen: its picture and its number.</summary>
/// <param name="panel">Holds all goals.</param>
internal sealed class GoalRowLayout(ObjectiveRowsLayout panel)
{
    /// <summary>Between the picture and its number. They overlap a little.</summary>
    private const float Spacing = -9;

    /// <summary>
    /// Room for the picture of a goal. It is wider than high, or wide pictures would look smaller than the others.
    /// </summary>
    private static readonly Vector2 IconSize = new(60, 50);

    /// <summary>Seconds until the grid of a row in a wide window is switched on again.</summary>
    private const float GridDelay = 0.1f;

    /// <summary>In a wide window, room above the picture.</summary>
    private const float WideTopPadding = 20;

    /// <summary>Where the picture of a met goal stands in its row. In an upright window its tick is below it.</summary>
    private const float IconMiddle = 30,
        UprightIconHeight = 15;

    internal void LayOut(SceneObject row)
    {
        var grid = row.Get<GridLayout>();
        if (grid == null)
            return;
        grid.Limit = GridLimit.Rows;
        grid.Count = 2;
        grid.CellSize = IconSize;
        grid.Spacing = grid.Spacing with { Y = Spacing };
        grid.Padding = grid.Padding with { Top = OrientationDetector.IsLandscape ? WideTopPadding : 0 };
        if (OrientationDetector.IsLandscape)
            LayOutWideRow(row, grid);
        else
            LayOutUprightRow(row, grid);
    }

    private static void LayOutUprightRow(SceneObject row, GridLayout grid)
    {
        if (HasPlacedIcon(row))
            PlaceIcon(row, UprightIconHeight);
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
    }

    private void LayOutWideRow(SceneObject row, GridLayout grid)
    {
        // While no level is shown, no routine can run here.
        if (panel.Object.ActiveInTree)
        {
            grid.Enabled = false;
            panel.StartRoutine(EnableLater(grid));
        }

        // At once, too, or the row would look wrong until then.
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
        else if (HasPlacedIcon(row))
            PlaceIcon(row, height: 0);
    }

    /// <summary>
    /// Lets the grid lay out its row again, a moment later. Without a number, the picture stands in the middle instead.
    /// </summary>
    private IEnumerator<Wait> EnableLater(GridLayout grid)
    {
        yield return Wait.Seconds(GridDelay);
        if (grid == null || !panel.Object.ActiveInTree)
            yield break;
        var row = grid.Object;
        if (HasNumber(row))
            grid.Enabled = true;
        else if (HasPlacedIcon(row))
            PlaceIcon(row, height: 0);
    }

    /// <summary>False once the goal is met: a tick has taken the place of the number.</summary>
    private static bool HasNumber(SceneObject row) => row.Find(ObjectiveRow.Count) is { ActiveSelf: true };

    /// <summary>
    /// True for sweets and the good bug. Once such a goal is met, its picture is placed here and not by the grid.
    /// </summary>
    private static bool HasPlacedIcon(SceneObject row) => ObjectiveRow.OrderOf(row.Name) <= OrderId.GoodBug;

    private static void PlaceIcon(SceneObject row, float height)
    {
        if (row.Find(ObjectiveRow.Icon) is { } icon)
            icon.LocalPosition = new Vector3(IconMiddle, height, 0);
    }
}
