using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Measures how much there is on a board that is still: to swap, to collect, and to clear out of the way.
/// </summary>
internal sealed class BoardMeasure(Board board)
{
    internal IEnumerable<Cell> Cells => board.Grid.Where(cell => !cell.IsHole);

    internal int CountFreeSweets() =>
        Cells.Count(cell => cell.IsPlayable && cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet));

    /// <summary>
    /// How many things, layers and hits the open goals still ask for, all together. Points and the boss don't count.
    /// </summary>
    internal int CountLeftToDo()
    {
        return CountOrdered()
            + LeftOf(Objective.Jelly, board.Jelly.LayersLeft)
            + LeftOf(Objective.Stone, board.Stones.HitsLeft)
            + LeftOf(Objective.Ingredients, board.Ingredients.IngredientsLeft)
            + LeftOf(Objective.Flowers, board.CookieDolls.DollsLeft)
            + LeftOf(Objective.Birds, board.Birds.BirdsLeft)
            + LeftOf(Objective.Tray, board.Trays.TraysLeft);

        int LeftOf(int goal, int left) => board.Goals.IsOpen(goal) ? left : 0;
    }

    private int CountOrdered() =>
        board.Goals.IsOpen(Objective.Orders)
            ? board.OpenOrders.All.Sum(order => Math.Max(order.Wanted - order.Definition.TallyOn(board).Count, 0))
            : 0;

    // ---- Has a move changed anything? ----

    /// <summary>
    /// A number that is the same after a move that has changed nothing that was asked for or in the way. It stands for
    /// what is left to do, the layers of all covers, and the numbers on things, wherever these are by now.
    /// </summary>
    internal int Fingerprint()
    {
        var things = Cells.Where(HasThing).Select(cell => cell.Piece!).ToList();
        var cellsWithoutSweet = Cells.Where(cell => !cell.IsPlayable || cell.Piece == null);

        HashCode all = new();
        all.Add(CountLeftToDo());
        foreach (var cell in Cells)
            all.Add(CellCode.Filled(cell.Code));
        all.Add(things.Sum(NumbersOn) + cellsWithoutSweet.Sum(cell => NumbersOn(cell.Tile)));
        // A bud that has become a doll is a step, too.
        all.Add(things.Count(thing => thing.IsKind(PieceKind.CookieDoll)));
        all.Add(CountSweetsToCollect());
        all.Add(board.Trays.TraysToFill.Sum(tray => tray == null ? 0 : NumbersOn(tray)));
        return all.ToHashCode();
    }

    private static bool HasThing(Cell cell) =>
        cell.Piece != null && !cell.Piece.IsKind(PieceKind.Sweet) && !Trait.Special.Has(cell.Piece.Kind());

    /// <summary>For cake boxes, bombs with slots, and honeycombs.</summary>
    private int CountSweetsToCollect()
    {
        var withSlots = board.CakeBoxes.AllBoxes.Concat(board.SlottedBombs.BombsWithSlots);
        return withSlots.Sum(thing => thing.Slots.Sum(slot => slot.Need))
            + board.Honeycombs.HoneycombsOnBoard.Sum(comb => comb.SweetsLeft);
    }

    private static int NumbersOn(SceneObject thing) =>
        thing
            .GetAllInChildren<TextView>(withInactive: true)
            .Sum(text => int.TryParse(text.Text, CultureInfo.InvariantCulture, out var number) ? number : 0);
}
