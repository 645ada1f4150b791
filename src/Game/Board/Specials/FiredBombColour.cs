using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that no swap sets off, but a power, has no sweet to take its colour from. It takes a colour that the
/// level asks for, if there is one on the board.
/// </summary>
public sealed class FiredBombColour : PartOfBoard
{
    internal void Choose(PieceHit hit)
    {
        var wanted = WantedColours(hit.Colour);
        if (wanted.Count == 0)
            return;
        ShuffleList(wanted);
        var firstOfEachRow = Grid.Rows.Select(row => row.Find(cell => IsPlainSweetOf(wanted[0], cell)));
        var sweet = firstOfEachRow.OfType<Cell>().LastOrDefault();
        // The bomb blasts the colour that is in its name.
        if (sweet is not null)
            hit.Piece.Name = sweet.Piece!.Name + PieceNames.BombMarker;
    }

    /// <param name="wanted">A colour, or the id of the order for it, which is one below the colour.</param>
    private bool IsPlainSweetOf(int wanted, Cell cell)
    {
        if (cell.Code != CellCode.Plain || !HoldsKind(cell, PieceKind.Sweet))
            return false;
        var colour = cell.Piece!.Colour();
        var mayBeOrder = Board.Goals.Orders.Count > 0;
        return colour == wanted || (mayBeOrder && colour == wanted + 1);
    }

    /// <summary>Colours that rings, the boss or ice bags ask for, or else the ids of the orders.</summary>
    private List<int> WantedColours(int bombColour)
    {
        var rings = Board.Rings;
        if (rings.ColoursInRings.Count > 0)
            return ColoursOfRings(rings.ColoursInRings, rings.AllRings, OrderId.Ring, bombColour);
        var bombRings = Board.BigBombRings;
        if (bombRings.ColoursInBigBombRings.Count > 0)
            return ColoursOfRings(
                bombRings.ColoursInBigBombRings,
                bombRings.AllBigBombRings,
                OrderId.BigBombRing,
                bombColour
            );
        if (Board.Boss.Colours.Count > 0)
            return [.. Board.Boss.Colours];
        return Board.IceBags.ColoursOnBoard.Count > 0 ? [.. Board.IceBags.ColoursOnBoard] : [.. Board.Goals.Orders];
    }

    /// <summary>
    /// Each colour as often as there are open rings for the bomb's own colour, if the level asks for rings.
    /// </summary>
    private List<int> ColoursOfRings(List<int> colours, List<Ring> rings, int order, int bombColour)
    {
        if (!Board.OpenOrders.Has(order))
            return [];
        var openRings = rings.Count(ring => !ring.IsCompleted && ring.CountNeeded(bombColour) > 0);
        return [.. colours.SelectMany(colour => Enumerable.Repeat(colour, openRings))];
    }
}
