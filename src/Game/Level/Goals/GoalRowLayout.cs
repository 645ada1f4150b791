using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out one goal at the head of the screen: its picture, and below it the number that is left. The grid of the row
/// places both. Once the goal is met, a tick takes the place of the number, and some pictures get another place.
/// </summary>
/// <param name="panel">Holds all goals.</param>
internal sealed class GoalRowLayout(ObjectiveRowsLayout panel)
{
    /// <summary>Between the picture and its number. They overlap a little.</summary>
    private const float Spacing = -9;

    /// <summary>
    /// Room for the picture of a goal. It is wider than high, or wide pictures would look smaller than the others.
    /// </summary>
    private static readonly Vector2 IconSize = new(60, 50);

    /// <summary>In a wide window the grid of a row rests for so many seconds after the row has got its place.</summary>
    private const float GridRest = 0.1f;

    /// <summary>In a wide window, room above the picture.</summary>
    private const float WideTopPadding = 20;

    /// <summary>
    /// Where the picture of a met goal stands in its row. In an upright window it is higher, with the tick below it.
    /// </summary>
    private const float IconOfMetGoalX = 30,
        IconOfMetGoalY = 0,
        UprightIconOfMetGoalY = 15;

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
        // The grid, if it is still needed, places the picture once more.
        PlaceIconOfMetGoal(row, UprightIconOfMetGoalY);
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
    }

    private void LayOutWideRow(SceneObject row, GridLayout grid)
    {
        // While no level is shown, no routine can run here.
        if (panel.Object.ActiveInTree)
        {
            grid.Enabled = false;
            panel.StartRoutine(EnableAfterRest(grid));
        }

        // At once, too, or the row would look wrong until then.
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
        else
            PlaceIconOfMetGoal(row, IconOfMetGoalY);
    }

    /// <summary>
    /// Switches the grid on again, unless the goal has been met: then only a picture is left to place.
    /// </summary>
    private IEnumerator<Wait> EnableAfterRest(GridLayout grid)
    {
        yield return Wait.Seconds(GridRest);
        if (grid == null || !panel.Object.ActiveInTree)
            yield break;
        var row = grid.Object;
        if (HasNumber(row))
            grid.Enabled = true;
        else
            PlaceIconOfMetGoal(row, IconOfMetGoalY);
    }

    /// <summary>False once the goal is met: a tick has taken the place of the number.</summary>
    private static bool HasNumber(SceneObject row) => row.Find(ObjectiveRow.Count) is { ActiveSelf: true };

    /// <summary>
    /// Places the picture of a sweet or a good bug beside its tick. The pictures of other goals stay where the grid has
    /// put them.
    /// </summary>
    private static void PlaceIconOfMetGoal(SceneObject row, float height)
    {
        // The orders before that of the bug are for sweets. Rows of other goals have no order, and are left out.
        var isSweetOrGoodBug = ObjectiveRow.OrderOf(row.Name) is <= OrderId.GoodBug;
        if (isSweetOrGoodBug && row.Find(ObjectiveRow.Icon) is { } icon)
            icon.LocalPosition = new Vector3(IconOfMetGoalX, height, 0);
    }
}
