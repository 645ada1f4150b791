using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rows and columns that move.</summary>
public abstract partial class EditorLevel
{
    public bool swipeRow, swipeCol, MovingMode = true;
    public readonly List<bool> swipeRowId = Of(9, entry: false), swipeColId = Of(9, entry: false);
    public readonly List<string> swipeRowDirection = Of(9, "0"), swipeRowInterval = Of(9, "0"), swipeColDirection = Of(9, "0"), swipeColInterval = Of(9, "0");
}

internal sealed partial class DocumentWriter
{
    private void WriteLanes()
    {
        if (level.swipeRow) WriteLanes("SwipeRow", "RowId", Rows, level.swipeRowId, level.swipeRowDirection, level.swipeRowInterval);
        if (level.swipeCol) WriteLanes("SwipeCol", "ColId", Columns, level.swipeColId, level.swipeColDirection, level.swipeColInterval);
        if (level.swipeRow || level.swipeCol) Add("SwipeMode", level.MovingMode ? "0" : "1");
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
        var (row, column) = (parts[1].TryParseInt(0), parts[2].TryParseInt(0));
        // A file may have more lines than there are lanes.
        if (swipeCol && swipeColId.ElementAtOrDefault(column)) return swipeColDirection[column] == "0" ? 180 : 0;
        if (swipeRow && swipeRowId.ElementAtOrDefault(row)) return swipeRowDirection[row] == "0" ? -90 : 90;
        return null;
    }

    private void MoveCandyWindow()
    {
        if (Toggle(0, 5, 100, ref swipeRow, "Move Row")) Lanes(0, swipeRowId, swipeRowDirection, swipeRowInterval, "L", "R", ref leftScroll);
        if (Toggle(240, 5, 110, ref swipeCol, "Move Column")) Lanes(240, swipeColId, swipeColDirection, swipeColInterval, "U", "D", ref rightScroll);
        if (swipeRow || swipeCol)
        {
            Label(5, 260, 50, "Mode: ");
            if (Choice(60, 260, 60, MovingMode, "Move")) MovingMode = true;
            if (Choice(120, 260, 60, !MovingMode, "Time")) MovingMode = false;
        }

        if (Press(150, 285, 80, "Reset")) Leave(() => Restore(name => name.StartsWith("swipe", StringComparison.Ordinal) || name == nameof(MovingMode)));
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
