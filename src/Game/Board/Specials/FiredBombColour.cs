using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colour of a colour bomb that a power sets off. No swap has given it one, so it takes a colour that the
/// level asks for. If the board has no sweet of it, the bomb keeps its own.
/// </summary>
public sealed class FiredBombColour : PartOfBoard
{
    /// <summary>A colour that the level asks for, and one that will do as well.</summary>
    private sealed record WantedColour(int Colour, int Substitute)
    {
        internal bool IsMetBy(int colour) => colour == Colour || colour == Substitute;
    }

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
    private Cell? FindSweetOf(WantedColour wanted) =>
        Grid.Rows.Select(row => row.Find(cell => IsFreeSweetOf(wanted, cell))).OfType<Cell>().LastOrDefault();

    private static bool IsFreeSweetOf(WantedColour wanted, Cell cell) =>
        cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet) && wanted.IsMetBy(cell.Piece!.Colour());

    /// <summary>Rings, the boss and ice bags come first. Only a level without them looks at its orders.</summary>
    private List<WantedColour> WantedColours(int bombColour)
    {
        var orders = Board.Goals.Orders;
        if (ColoursOfThings(bombColour) is not { } colours)
            return [.. orders.Select(ColourOfOrder)];
        // If the level has orders as well, the next colour is as good.
        var hasSubstitutes = orders.Count > 0;
        return [.. colours.Select(colour => new WantedColour(colour, hasSubstitutes ? colour + 1 : colour))];
    }

    /// <summary>
    /// The order for colour 6 has the id 5, and a sweet of colour 5 is as good. Orders for other things have higher
    /// ids: they ask for colours that no sweet has, and the bomb keeps its own.
    /// </summary>
    private static WantedColour ColourOfOrder(int order) => new(Colour: order + 1, Substitute: order);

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

    /// <summary>All colours of the rings, as long as one of these still needs the bomb's own; else none.</summary>
    private List<int> ColoursOfRings(int order, List<int> colours, List<Ring> rings, int bombColour)
    {
        if (!Board.OpenOrders.Has(order))
            return [];
        var ringsInNeed = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        // Each colour once for every such ring. All are equally likely even so, but the longer list takes more random
        // numbers to shuffle, and recorded play counts on these.
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, ringsInNeed))];
    }
}
