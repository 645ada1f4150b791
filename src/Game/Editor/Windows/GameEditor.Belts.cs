using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for conveyor belts, and where they run on the board.</summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// The angle of the belt on a cell of the board, null if there is none. Where two belts cross, that of the column
    /// lies above, as in the game.
    /// </summary>
    private float? BeltOn(SceneObject cell)
    {
        const float left = -90,
            right = 90,
            up = 180,
            down = 0;
        var (row, column) = PlaceOf(cell);
        // A file may have more lines than there are settings.
        if (HasMovingColumns && MovingColumns.ElementAtOrDefault(column) is { IsOn: true } movingColumn)
            return movingColumn.Direction == BeltSettings.ToFirst ? up : down;
        if (HasMovingRows && MovingRows.ElementAtOrDefault(row) is { IsOn: true } movingRow)
            return movingRow.Direction == BeltSettings.ToFirst ? left : right;
        return null;
    }

    private void ConveyorWindow()
    {
        if (Toggle(0, 5, "Move Row", ref HasMovingRows, width: 100))
            BeltList(0, MovingRows, "L", "R", ref leftScroll);
        if (Toggle(240, 5, "Move Column", ref HasMovingColumns, width: 110))
            BeltList(240, MovingColumns, "U", "D", ref rightScroll);
        if (HasMovingRows || HasMovingColumns)
        {
            Label(5, 260, "Mode: ", width: 50);
            Choice(60, 260, "Move", ref IsMovingByMoves, option: true, width: 60);
            Choice(120, 260, "Time", ref IsMovingByMoves, option: false, width: 60);
        }

        if (Button(150, 285, "Reset"))
            OfferSaveThen(ResetBelts);
        WindowButton(250, 285, "Menu", EditorScreen.Panel);
    }

    private void ResetBelts() =>
        Restore(
            nameof(HasMovingRows),
            nameof(MovingRows),
            nameof(HasMovingColumns),
            nameof(MovingColumns),
            nameof(IsMovingByMoves)
        );

    /// <param name="toFirst">What the direction to the first cell is called.</param>
    private static void BeltList(
        float x,
        List<BeltSettings> lines,
        string toFirst,
        string toLast,
        ref Vector2 offset
    ) => Scroll(new GuiArea(x, 30, 236, 225), new Vector2(232, lines.Count * RowHeight), ref offset, () =>
        {
            foreach (var (i, line) in lines.Index())
                BeltRow(i * RowHeight, Text(i), line, toFirst, toLast);
        });

    private static void BeltRow(float y, string number, BeltSettings line, string toFirst, string toLast)
    {
        if (!Toggle(0, y, number, ref line.IsOn, width: 28))
            return;
        Choice(35, y, toFirst, ref line.Direction, BeltSettings.ToFirst, width: 35);
        Choice(75, y, toLast, ref line.Direction, BeltSettings.ToLast, width: 35);
        LabelledField(120, y, "Interval:", labelWidth: 55, ref line.Interval, width: 30, most: 3);
    }
}
