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
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        if (FindSweetOf(wanted[0]) is { } sweet)
            // The bomb blasts the colour that is in its name.
            hit.Piece.Name = sweet.Piece!.Name + PieceNames.BombMarker;
    }

    /// <summary>The first free sweet of the lowest row that has one.</summary>
    private Cell? FindSweetOf(int[] colours) =>
        Grid.Rows.Select(row => row.Find(cell => IsFreeSweetOf(colours, cell))).OfType<Cell>().LastOrDefault();

    private static bool IsFreeSweetOf(int[] colours, Cell cell) =>
        cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet) && colours.Contains(cell.Piece!.Colour());

    /// <summary>
    /// The colours that the level asks for. In a level with orders, each comes with the next one, and a sweet of either
    /// will do: an order has the number below its colour, so 5 can be colour 5, or the order for colour 6.
    /// </summary>
    private List<int[]> WantedColours(int bombColour)
    {
        var orders = Board.Goals.Orders;
        var numbers = ColoursOfThings(bombColour) ?? orders;
        return [.. numbers.Select(number => orders.Count > 0 ? (int[])[number, number + 1] : [number])];
    }

    /// <summary>What rings, the boss or ice bags ask for. If that is nothing, the bomb keeps its own colour.</summary>
    /// <returns>Null in a level without any of these.</returns>
    private IReadOnlyList<int>? ColoursOfThings(int bombColour)
    {
        var (rings, bombs) = (Board.Rings, Board.BigBombRings);
        if (rings.ColoursInRings.Count > 0)
            return ColoursOfRings(OrderId.Ring, rings.ColoursInRings, rings.AllRings, bombColour);
        if (bombs.ColoursInBombs.Count > 0)
            return ColoursOfRings(OrderId.BigBombRing, bombs.ColoursInBombs, bombs.BombsWithSlots, bombColour);
        if (Board.Boss.Colours.Count > 0)
            return Board.Boss.Colours;
        return Board.IceBags.ColoursOnBoard is { Count: > 0 } inBags ? inBags : null;
    }

    /// <summary>Each open ring that needs the bomb's own colour asks for all colours of the rings.</summary>
    private List<int> ColoursOfRings(int order, List<int> colours, List<Ring> rings, int bombColour)
    {
        if (!Board.OpenOrders.Has(order))
            return [];
        var asking = rings.FindAll(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => asking.Select(_ => colour))];
    }
}
