using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colour of a colour bomb that a power sets off. No swap has given it one, so it takes a colour that the
/// level asks for. If the board has no sweet of it, the bomb keeps its own.
/// </summary>
public sealed class FiredBombColour : PartOfBoard
{
    internal void Choose(PieceHit hit)
    {
        var wanted = WantedNumbers(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        var colours = ColoursFor(wanted[0]);
        var firstOfEachRow = Grid.Rows.Select(row => row.Find(cell => IsFreeSweetOf(colours, cell)));
        var sweet = firstOfEachRow.OfType<Cell>().LastOrDefault();
        // The bomb blasts the colour that is in its name.
        if (sweet is not null)
            hit.Piece.Name = sweet.Piece!.Name + PieceNames.BombMarker;
    }

    private static bool IsFreeSweetOf(int[] colours, Cell cell) =>
        cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet) && colours.Contains(cell.Piece!.Colour());

    /// <summary>
    /// Orders are counted from 0, and colours from 1: order 5 (<see cref="OrderId.Sweet6"/>) asks for colour 6. So
    /// where a level has orders, a drawn 5 stands for colours 5 and 6, even if it is no order.
    /// </summary>
    private int[] ColoursFor(int wantedNumber) =>
        Board.Goals.Orders.Count > 0 ? [wantedNumber, wantedNumber + 1] : [wantedNumber];

    /// <summary>
    /// The numbers of the colours that rings, the boss or ice bags ask for. In a level without these, the ids of its
    /// orders.
    /// </summary>
    private List<int> WantedNumbers(int bombColour)
    {
        if (Board.Rings.ColoursInRings is { Count: > 0 } inRings)
            return Board.OpenOrders.Has(OrderId.Ring) ? ColoursOfRings(inRings, Board.Rings.AllRings, bombColour) : [];
        if (Board.BigBombRings.ColoursInBombs is { Count: > 0 } inBombRings)
            return Board.OpenOrders.Has(OrderId.BigBombRing)
                ? ColoursOfRings(inBombRings, Board.BigBombRings.BombsWithSlots, bombColour)
                : [];
        if (Board.Boss.Colours.Count > 0)
            return [.. Board.Boss.Colours];
        return Board.IceBags.ColoursOnBoard.Count > 0 ? [.. Board.IceBags.ColoursOnBoard] : [.. Board.Goals.Orders];
    }

    /// <summary>
    /// All colours of the rings, or none if no open ring needs the bomb's own colour: then the bomb keeps it. For each
    /// ring that does, the colours are listed once more. That changes no chances, but the shuffle takes a random number
    /// for each entry, and recorded play relies on how many it takes.
    /// </summary>
    private static List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int bombColour)
    {
        var ringsForBomb = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, ringsForBomb))];
    }
}
