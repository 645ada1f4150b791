using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colour of a colour bomb that goes off by a power, or after a win. No swap has given it one, so it takes
/// a colour that the level asks for, from a free sweet on the board. If there is no such sweet, the bomb keeps its own.
/// </summary>
public sealed class FiredBombColour : BoardPart
{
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
    private SceneObject? FindLowestSweet(int wanted)
    {
        var cellsByRow = Grid.Rows.Select(row =>
            row.Find(cell => IsFreeSweet(cell) && WillDo(cell.Piece!.Colour(), wanted))
        );
        return cellsByRow.OfType<Cell>().LastOrDefault()?.Piece;
    }

    private static bool IsFreeSweet(Cell cell) => cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet);

    /// <summary>
    /// Orders count the colours from 0, all others from 1. Nobody tells these numbers apart: in a level with orders,
    /// a 5 stands for colour 5 and for colour 6. Players know the bomb so, and it stays.
    /// </summary>
    private bool WillDo(int colour, int wanted)
    {
        var hasOrders = Board.Goals.Orders.Count > 0;
        return colour == wanted || (hasOrders && colour == wanted + 1);
    }

    // ---- What the level asks for ----

    /// <summary>
    /// The first of these that the level has says what is wanted: cakes, bombs with slots, the boss, ice bags, orders.
    /// </summary>
    /// <returns>Colours, or ids of orders: see <see cref="WillDo"/>.</returns>
    private List<int> WantedColours(int bombColour)
    {
        var (cakes, bombs) = (Board.CakeBoxes, Board.SlottedBombs);
        if (cakes.ColoursInBoxes.Count > 0)
            return ColoursOfSlots(OrderId.CakeBox, cakes.ColoursInBoxes, cakes.AllBoxes, bombColour);
        if (bombs.ColoursInBombs.Count > 0)
            return ColoursOfSlots(OrderId.SlottedBomb, bombs.ColoursInBombs, bombs.BombsWithSlots, bombColour);
        if (Board.Boss.Colours.Count > 0)
            return [.. Board.Boss.Colours];
        if (Board.IceBags.ColoursOnBoard.Count > 0)
            return [.. Board.IceBags.ColoursOnBoard];
        // Ids from 8 on fit no sweet. If one of these is drawn, the bomb keeps its own colour.
        return [.. Board.Goals.Orders];
    }

    /// <summary>
    /// While one of the cakes or bombs needs the bomb's own colour, any colour that their slots ask for may come: each
    /// is in the list once for every cake or bomb in need.
    /// </summary>
    /// <param name="order">Once this order is finished, they need nothing.</param>
    private List<int> ColoursOfSlots(int order, List<int> colours, List<SlottedThing> things, int bombColour)
    {
        if (!Board.OpenOrders.Has(order))
            return [];
        var thingsInNeed = things.Count(thing => !thing.IsCompleted && thing.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, thingsInNeed))];
    }
}
