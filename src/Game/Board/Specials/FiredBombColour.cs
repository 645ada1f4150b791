using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colour of a colour bomb that a power sets off. No swap has given it one, so it takes a colour that the
/// level asks for, from a free sweet on the board. If there is no such sweet, the bomb keeps its own.
/// </summary>
public sealed class FiredBombColour : BoardPart
{
    /// <summary>The colours of sweets that will do, with the first and the last one.</summary>
    private sealed record ColourRange(int First, int Last)
    {
        internal bool Contains(int colour) => colour >= First && colour <= Last;
    }

    internal void Choose(PieceHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        if (FindLowestSweet(wanted[0]) is { } sweet)
            CopyColour(hit.Piece, sweet);
    }

    /// <summary>
    /// The name of a bomb says what it blasts: "Candy_3,Chocolate" takes all sweets called "Candy_3".
    /// </summary>
    private static void CopyColour(SceneObject bomb, SceneObject sweet) =>
        bomb.Name = sweet.Name + PieceNames.BombMarker;

    /// <summary>The first free sweet of the lowest row that has one.</summary>
    private SceneObject? FindLowestSweet(ColourRange wanted)
    {
        var cellsByRow = Grid.Rows.Select(row =>
            row.Find(cell => IsFreeSweet(cell) && wanted.Contains(cell.Piece!.Colour()))
        );
        return cellsByRow.OfType<Cell>().LastOrDefault()?.Piece;
    }

    private static bool IsFreeSweet(Cell cell) => cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet);

    // ---- What the level asks for ----

    /// <summary>
    /// The first of these that the level has says what is wanted: cakes, bombs with slots, the boss, ice bags, orders.
    /// </summary>
    private List<ColourRange> WantedColours(int bombColour)
    {
        var (cakes, bombs) = (Board.Rings, Board.BigBombRings);
        if (cakes.ColoursInRings.Count > 0)
            return Around(ColoursOfRings(OrderId.Ring, cakes.ColoursInRings, cakes.AllRings, bombColour));
        if (bombs.ColoursInBombs.Count > 0)
            return Around(ColoursOfRings(OrderId.BigBombRing, bombs.ColoursInBombs, bombs.BombsWithSlots, bombColour));
        if (Board.Boss.Colours.Count > 0)
            return Around(Board.Boss.Colours);
        if (Board.IceBags.ColoursOnBoard.Count > 0)
            return Around(Board.IceBags.ColoursOnBoard);
        return [.. Board.Goals.Orders.Select(ColoursForOrder)];
    }

    /// <summary>In a level that has orders as well, the next colour will do for each of these.</summary>
    private List<ColourRange> Around(IEnumerable<int> colours)
    {
        var reach = Board.Goals.Orders.Count > 0 ? 1 : 0;
        return [.. colours.Select(colour => new ColourRange(colour, colour + reach))];
    }

    /// <summary>
    /// An order for colour 6 has the id 5. Sweets of colour 6 will do for it, and those of colour 5. Ids from 8 on ask
    /// for other things and fit no sweet, so the bomb keeps its own colour.
    /// </summary>
    private static ColourRange ColoursForOrder(int order) => new(order, order + 1);

    /// <summary>
    /// While a ring needs the bomb's own colour, any colour of the level's rings may come: each is in the list once for
    /// every such ring.
    /// </summary>
    /// <param name="order">With this order finished, rings need nothing.</param>
    private List<int> ColoursOfRings(int order, List<int> colours, List<Ring> rings, int bombColour)
    {
        if (!Board.OpenOrders.Has(order))
            return [];
        var ringsInNeed = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, ringsInNeed))];
    }
}
