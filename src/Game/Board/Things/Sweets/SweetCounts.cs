using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts cleared sweets for the orders of the level, and hands them to what collects sweets on the board. The numbers
/// that players see follow later (<see cref="SweetRows"/>).
/// </summary>
public sealed class SweetCounts : BoardThing
{
    /// <summary>
    /// By <see cref="OrderId"/>: sweets that were cleared, specials that went off, and pairs of specials that were
    /// swapped. Orders for other things have their place here, too, but these things count for themselves.
    /// </summary>
    private readonly OrderTally[] tallies = [.. Enumerable.Range(0, LastOrder + 1).Select(_ => new OrderTally())];

    /// <summary>The last of the orders that are counted here.</summary>
    private const int LastOrder = OrderId.Cherry;

    /// <summary>An order that is counted here. <see cref="Goals.CountCollected"/> raises those for specials.</summary>
    internal static Order MakeOrder(int id, string icon) => new(id, icon, board => board.SweetCounts.tallies[id]);

    internal static Order MakeOrderForColour(int colour) =>
        MakeOrder(OrderId.OfSweet(colour), PieceNames.SweetName(colour));

    /// <summary>How many sweets of a colour were cleared so far.</summary>
    internal int ClearedOf(int colour) => tallies[OrderId.OfSweet(colour)].Count;

    /// <summary>The piece on a cell is cleared. Only sweets and doughnuts count for orders.</summary>
    internal void CountCleared(Cell? cell)
    {
        if (cell is null || cell.Piece == null)
            return;
        var piece = cell.Piece;
        if (CountsForOrders(piece))
        {
            AddToColour(piece, SweetBadge.UnitsOf(piece));
            if (Sweets.IsCherry(piece))
                tallies[OrderId.Cherry].Count++;
        }

        FeedCollectors(piece);
    }

    /// <summary>
    /// A swap has set off a special that counts for no order of its colour. It is a plain sweet by now, and will be
    /// counted when its cell is cleared. That is taken back here beforehand: -1 now, +1 then. What collects sweets on
    /// the board gets one each time.
    /// </summary>
    internal void CountForCollectorsOnly(Cell formerSpecial)
    {
        if (formerSpecial.Piece == null)
            return;
        var sweet = formerSpecial.Piece;
        if (CountsForOrders(sweet))
            AddToColour(sweet, -SweetBadge.UnitsOf(sweet));
        FeedCollectors(sweet);
        Board.SweetRows.CountWithoutFlight(formerSpecial);
    }

    /// <summary>Its badge, which is never seen, says for how many sweets it counts.</summary>
    private static bool CountsForOrders(SceneObject piece) => IsSweet(piece) && SweetBadge.HasPart(piece);

    private static bool IsSweet(SceneObject piece) => piece.Kind() is PieceKind.Sweet or PieceKind.Doughnut;

    private void AddToColour(SceneObject piece, int units)
    {
        var colour = piece.Colour();
        if (colour != 0)
            tallies[OrderId.OfSweet(colour)].Count += units;
    }

    private void FeedCollectors(SceneObject piece)
    {
        if (piece.IsKind(PieceKind.Pretzel))
            Board.PretzelFlights.Feed(piece);
        else if (IsSweet(piece) && piece.Colour() != 0)
            Board.SweetCollectors.Feed(piece);
    }
}
