using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Puts cakes in boxes (<see cref="CakeBoxes"/>) and bombs with slots (<see cref="SlottedBombs"/>) on the board. Both
/// are pictures over two by two or three by three cells, and levels call both rings.
/// </summary>
public sealed class SlottedThingMaker : BoardThing
{
    /// <summary>Cells at each side of a small one, and of a large one.</summary>
    private const int SmallSide = 2,
        LargeSide = 3;

    /// <summary>Places all cakes or all bombs of a level.</summary>
    /// <param name="element">The element of the level that is named when something is wrong with them.</param>
    /// <param name="place">Places one of them.</param>
    internal void PlaceAll(
        string element,
        Footprints places,
        SlotDefinitions slotsOfLevel,
        Action<List<Cell>, List<WantedSweets>> place
    )
    {
        for (var thing = 0; thing < places.Count; thing++)
        {
            var cells = places.CellsOf(thing);
            if (!HasAllowedSize(cells))
                throw new LevelException(element, "a ring is 2 x 2 or 3 x 3 cells large");
            var slots = slotsOfLevel.SlotsOf(thing)
                ?? throw new LevelException(element, "a ring lacks colours or counts");
            place(cells, slots);
        }
    }

    private bool HasAllowedSize(List<Cell> cells)
    {
        var (rows, columns) = SidesOf(cells);
        if (Math.Max(rows, columns) > LargeSide)
            return false;

        // At the last row or column the board may have cut off a part, and any size is left.
        var last = cells[^1];
        var isAtEdge = last.Row == Grid.RowCount - 1 || last.Column == Grid.ColumnCount - 1;
        var isSquare = rows == columns && rows >= SmallSide;
        return isSquare || isAtEdge;
    }

    /// <summary>How many rows and columns the cells take up. The upper left one comes first.</summary>
    private static (int Rows, int Columns) SidesOf(List<Cell> cells)
    {
        var upperLeft = cells[0];
        return (cells.Max(cell => cell.Row) - upperLeft.Row + 1, cells.Max(cell => cell.Column) - upperLeft.Column + 1);
    }

    /// <summary>Puts the figure of a cake or a bomb on its cells, and its slots on the figure.</summary>
    /// <param name="template">The name without its end, which is 1 for a small figure and 2 for a large one.</param>
    /// <param name="slotPicture">The picture of a slot by its place, without the colour at its end.</param>
    internal SceneObject? AddFigure(
        string template,
        List<Cell> cells,
        List<WantedSweets> slots,
        Func<int, string> slotPicture
    )
    {
        var (rows, columns) = SidesOf(cells);
        var isLarge = Math.Max(rows, columns) > SmallSide;
        var look = isLarge
            ? SpawnLargeThing(template + "2", SlottedFigure.FigureName, cells[0], CellShapes.ThreeByThree)
            : SpawnLargeThing(template + "1", SlottedFigure.FigureName, cells[0], CellShapes.TwoByTwo);
        if (look == null)
            return null;

        look.Require(SlottedFigure.Body).Tag = isLarge ? SlottedFigure.LargeTag : SlottedFigure.SmallTag;
        SlotLayout.Spread(look, slots.Count, width: isLarge ? LargeSide : SmallSide);
        for (var slot = 0; slot < slots.Count; slot++)
            SlottedFigure.ShowSlot(look.Find(SlottedFigure.SlotName(slot)), slots[slot], slotPicture(slot));
        return look;
    }
}
