using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rows and columns that move.</summary>
public abstract partial class EditorLevel
{
    public bool HasMovingRows, HasMovingColumns, IsMovingByMoves = true;
    public readonly List<bool> MovingRows = Of(9, entry: false), MovingColumns = Of(9, entry: false);
    public readonly List<string> MovingRowDirections = Of(9, "0"), MovingRowIntervals = Of(9, "0"), MovingColumnDirections = Of(9, "0"), MovingColumnIntervals = Of(9, "0");
}

internal sealed partial class DocumentWriter
{
    private void WriteLanes()
    {
        if (level.HasMovingRows) WriteLanes("SwipeRow", "RowId", Rows, level.MovingRows, level.MovingRowDirections, level.MovingRowIntervals);
        if (level.HasMovingColumns) WriteLanes("SwipeCol", "ColId", Columns, level.MovingColumns, level.MovingColumnDirections, level.MovingColumnIntervals);
        if (level.HasMovingRows || level.HasMovingColumns) Add("SwipeMode", level.IsMovingByMoves ? "0" : "1");
    }

    private void WriteLanes(string name, string idName, int count, List<bool> on, List<string> directions, List<string> intervals)
    {
        // A switch without a lane stands for the first one.
        if (!on.Take(count).Contains(true)) on[0] = true;
        var lanes = Enumerable.Range(0, Math.Min(count, on.Count)).Where(lane => on[lane]).ToArray();
        foreach (var lane in lanes) Usual(intervals, lane, "10");
        root.Add(new XElement(name, new XElement(idName, string.Join(',', lanes)), Column("Direction", lanes, directions), Column("Interval", lanes, intervals)));
    }
}

internal sealed partial class DocumentReader
{
    private void LoadLanes(string name, string idName, ref bool isUsed, List<bool> on, List<string> directions, List<string> intervals)
    {
        if (document.ElementOrNull(name) is not { } lanes) return;
        isUsed = true;
        foreach (var (i, lane) in lanes.Ints(idName).Index())
        {
            CheckPlace(name, lane, on.Count);
            on[lane] = true;
            directions[lane] = At(name, lanes.Texts("Direction"), i);
            intervals[lane] = At(name, lanes.Texts("Interval"), i);
        }
    }
}

public sealed partial class GameEditor
{
    /// <summary>The angle of the belt on a cell of the board. Where two lanes cross, that of the column lies above, as in the game.</summary>
    private float? BeltOn(SceneObject cell)
    {
        var parts = cell.Name.Split('_');
        var (row, column) = (parts[1].ToIntOrDefault(0), parts[2].ToIntOrDefault(0));
        // A file may have more lines than there are lanes.
        if (HasMovingColumns && MovingColumns.ElementAtOrDefault(column)) return MovingColumnDirections[column] == "0" ? 180 : 0;
        if (HasMovingRows && MovingRows.ElementAtOrDefault(row)) return MovingRowDirections[row] == "0" ? -90 : 90;
        return null;
    }

    private void ConveyorWindow()
    {
        if (Toggle(0, 5, 100, ref HasMovingRows, "Move Row")) Lanes(0, MovingRows, MovingRowDirections, MovingRowIntervals, "L", "R", ref leftScroll);
        if (Toggle(240, 5, 110, ref HasMovingColumns, "Move Column")) Lanes(240, MovingColumns, MovingColumnDirections, MovingColumnIntervals, "U", "D", ref rightScroll);
        if (HasMovingRows || HasMovingColumns)
        {
            Label(5, 260, 50, "Mode: ");
            if (Choice(60, 260, 60, IsMovingByMoves, "Move")) IsMovingByMoves = true;
            if (Choice(120, 260, 60, !IsMovingByMoves, "Time")) IsMovingByMoves = false;
        }

        if (Press(150, 285, 80, "Reset")) Leave(() => Restore(name => name.Contains("Moving", StringComparison.Ordinal)));
        if (Press(250, 285, 80, "Menu")) OpenPanel();
    }

    private static void Lanes(float x, List<bool> lanes, List<string> directions, List<string> intervals, string forward, string back, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 236, 225), new Vector2(232, MostLines * RowHeight), ref offset, () =>
        {
            for (var lane = 0; lane < MostLines; lane++)
            {
                var y = lane * RowHeight;
                if (!Toggle(0, y, 28, lanes, lane, Text(lane))) continue;
                if (Choice(35, y, 35, directions[lane] == "0", forward)) directions[lane] = "0";
                if (Choice(75, y, 35, directions[lane] == "1", back)) directions[lane] = "1";
                Label(120, y, 60, "Interval:");
                Field(175, y, 30, intervals, lane, 3);
            }
        });
}
