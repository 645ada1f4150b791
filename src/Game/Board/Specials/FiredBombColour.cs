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
        var wanted = WantedColoursOrOrders(hit.Colour);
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
    /// The order for a colour has the number below it: order 5 asks for colour 6. In a level with orders, a 5 can be
    /// either, so sweets of both colours will do.
    /// </summary>
    private int[] ColoursFor(int colourOrOrder) =>
        Board.Goals.Orders.Count > 0 ? [colourOrOrder, colourOrOrder + 1] : [colourOrOrder];

    /// <summary>Colours that rings, the boss or ice bags ask for, or else the ids of the orders.</summary>
    private List<int> WantedColoursOrOrders(int bombColour)
    {
        if (Board.Rings.ColoursInRings is { Count: > 0 } inRings)
            return Board.OpenOrders.Has(OrderId.Ring) ? ColoursOfRings(inRings, Board.Rings.AllRings, bombColour) : [];
        if (Board.BigBombRings.ColoursInBigBombRings is { Count: > 0 } inBombRings)
            return Board.OpenOrders.Has(OrderId.BigBombRing)
                ? ColoursOfRings(inBombRings, Board.BigBombRings.AllBigBombRings, bombColour)
                : [];
        if (Board.Boss.Colours.Count > 0)
            return [.. Board.Boss.Colours];
        return Board.IceBags.ColoursOnBoard.Count > 0 ? [.. Board.IceBags.ColoursOnBoard] : [.. Board.Goals.Orders];
    }

    /// <summary>
    /// Each colour stands here once for every open ring that still needs the bomb's own colour. Without such a ring
    /// there is none, and the bomb keeps its colour.
    /// </summary>
    private static List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int bombColour)
    {
        var ringsForBomb = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, ringsForBomb))];
    }
}
