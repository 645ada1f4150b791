using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Conveyor belts in the level editor: rows and columns of the board that move by a cell from time to time.
/// <para>This file has their settings in a level, how these are saved and read, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    private const int MostLanes = 9;

    // Each list has an entry for each row, or for each column. Lanes says what the entries mean.

    public bool HasMovingRows;
    public readonly List<bool> MovingRows = ListOf(MostLanes, false);
    public readonly List<string> MovingRowDirections = ListOf(MostLanes, Lanes.ToFirst);
    public readonly List<string> MovingRowIntervals = ListOf(MostLanes, "0");

    public bool HasMovingColumns;
    public readonly List<bool> MovingColumns = ListOf(MostLanes, false);
    public readonly List<string> MovingColumnDirections = ListOf(MostLanes, Lanes.ToFirst);
    public readonly List<string> MovingColumnIntervals = ListOf(MostLanes, "0");

    /// <summary>Whether intervals are moves; otherwise they are seconds.</summary>
    public bool IsMovingByMoves = true;

    internal Lanes RowLanes =>
        new(
            "SwipeRow",
            "RowId",
            (EditorLevel level) => ref level.HasMovingRows,
            MovingRows,
            MovingRowDirections,
            MovingRowIntervals
        );

    internal Lanes ColumnLanes =>
        new(
            "SwipeCol",
            "ColId",
            (EditorLevel level) => ref level.HasMovingColumns,
            MovingColumns,
            MovingColumnDirections,
            MovingColumnIntervals
        );

    private void CompleteLanes(SavedBoard board)
    {
        if (HasMovingRows)
            RowLanes.Complete(board.Rows);
        if (HasMovingColumns)
            ColumnLanes.Complete(board.Columns);
    }
}

/// <summary>The rows or the columns of a board, as far as they move. Each list has an entry for each of them.</summary>
/// <param name="Element">The element of the document.</param>
/// <param name="Ids">In it, the element with the numbers of those that move.</param>
/// <param name="Used">The switch of all rows, or of all columns.</param>
/// <param name="On">Which of them move.</param>
/// <param name="Directions"><see cref="ToFirst"/> or <see cref="ToLast"/>.</param>
/// <param name="Intervals">Moves or seconds from one step to the next.</param>
internal sealed record Lanes(
    string Element,
    string Ids,
    FlagOf Used,
    List<bool> On,
    List<string> Directions,
    List<string> Intervals
)
{
    /// <summary>Left or up, to the first cell of the lane.</summary>
    internal const string ToFirst = "0";

    /// <summary>Right or down, to its last cell.</summary>
    internal const string ToLast = "1";

    /// <summary>Numbers of the lanes that move.</summary>
    /// <param name="count">How many rows or columns the board has.</param>
    internal List<int> Moving(int count) => TypedText.Chosen(On).FindAll(lane => lane < count);

    internal void Complete(int count)
    {
        // A switch without a lane stands for the first one.
        if (Moving(count).Count == 0)
            On[0] = true;
        foreach (var lane in Moving(count))
            Intervals[lane] = TypedText.OrUsual(Intervals[lane], EditorLevel.UsualInterval);
    }
}

internal sealed partial class DocumentWriter
{
    private void WriteLanes()
    {
        if (level.HasMovingRows)
            Write(level.RowLanes, board.Rows);
        if (level.HasMovingColumns)
            Write(level.ColumnLanes, board.Columns);
        if (level.HasMovingRows || level.HasMovingColumns)
            Add("SwipeMode", level.IsMovingByMoves ? "0" : "1");
    }

    private void Write(Lanes lanes, int count)
    {
        var moving = lanes.Moving(count);
        root.Add(
            new XElement(
                lanes.Element,
                new XElement(lanes.Ids, string.Join(',', moving)),
                EntriesOf(lanes.Directions, "Direction", moving),
                EntriesOf(lanes.Intervals, "Interval", moving)
            )
        );
    }
}

internal sealed partial class DocumentReader
{
    private void Load(Lanes lanes)
    {
        if (document.ElementOrNull(lanes.Element) is not { } element)
            return;
        lanes.Used(level) = true;
        foreach (var (i, lane) in element.Ints(lanes.Ids).Index())
        {
            CheckPlace(lanes.Element, lane, lanes.On.Count);
            lanes.On[lane] = true;
            lanes.Directions[lane] = At(lanes.Element, element.Texts("Direction"), i);
            lanes.Intervals[lane] = At(lanes.Element, element.Texts("Interval"), i);
        }
    }
}

public sealed partial class GameEditor
{
    /// <summary>
    /// The angle of the belt on a cell of the board, null if there is none. Where two lanes cross, that of the column
    /// lies above, as in the game.
    /// </summary>
    private float? BeltOn(SceneObject cell)
    {
        var (row, column) = PlaceOf(cell);
        // A file may have more lines than there are lanes.
        if (HasMovingColumns && MovingColumns.ElementAtOrDefault(column))
            return MovingColumnDirections[column] == Lanes.ToFirst ? 180 : 0;
        if (HasMovingRows && MovingRows.ElementAtOrDefault(row))
            return MovingRowDirections[row] == Lanes.ToFirst ? -90 : 90;
        return null;
    }

    private void ConveyorWindow()
    {
        if (Toggle(0, 5, 100, ref HasMovingRows, "Move Row"))
            LaneList(0, RowLanes, "L", "R", ref leftScroll);
        if (Toggle(240, 5, 110, ref HasMovingColumns, "Move Column"))
            LaneList(240, ColumnLanes, "U", "D", ref rightScroll);
        if (HasMovingRows || HasMovingColumns)
        {
            Label(5, 260, 50, "Mode: ");
            if (Choice(60, 260, 60, IsMovingByMoves, "Move"))
                IsMovingByMoves = true;
            if (Choice(120, 260, 60, !IsMovingByMoves, "Time"))
                IsMovingByMoves = false;
        }

        if (Press(150, 285, 80, "Reset"))
            Leave(() => Restore(name => name.Contains("Moving", StringComparison.Ordinal)));
        if (Press(250, 285, 80, "Menu"))
            OpenPanel();
    }

    /// <param name="toFirst">What the direction to the first cell is called.</param>
    private static void LaneList(float x, Lanes lanes, string toFirst, string toLast, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 236, 225), new Vector2(232, MostLines * RowHeight), ref offset, () =>
        {
            for (var lane = 0; lane < MostLines; lane++)
            {
                var y = lane * RowHeight;
                if (!Toggle(0, y, 28, lanes.On, lane, Text(lane)))
                    continue;
                if (Choice(35, y, 35, lanes.Directions[lane] == Lanes.ToFirst, toFirst))
                    lanes.Directions[lane] = Lanes.ToFirst;
                if (Choice(75, y, 35, lanes.Directions[lane] == Lanes.ToLast, toLast))
                    lanes.Directions[lane] = Lanes.ToLast;
                Label(120, y, 60, "Interval:");
                Field(175, y, 30, lanes.Intervals, lane, 3);
            }
        });
}
