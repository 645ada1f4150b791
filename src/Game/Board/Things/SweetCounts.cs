using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts cleared sweets for the orders of the level, and hands them to what collects sweets on the board. The numbers
/// that players see follow later (<see cref="LandedSweets"/>).
/// </summary>
public sealed class SweetCounts : ThingOnBoard
{
    /// <summary>
    /// By <see cref="OrderId"/>: sweets that were cleared, specials that went off, and pairs of specials that were
    /// swapped. Orders for other things have their place here, too, but these things count for themselves.
    /// </summary>
    private readonly OrderTally[] tallies = [.. Enumerable.Range(0, LastOrder + 1).Select(_ => new OrderTally())];

    /// <summary>The last of the orders that are counted here.</summary>
    private const int LastOrder = OrderId.Cherry;

    /// <summary>An order that is counted here. <see cref="Goals.Count"/> raises those for specials.</summary>
    internal static Order MakeOrder(int id, string icon) => new(id, icon, board => board.SweetCounts.tallies[id]);

    /// <summary>The orders for sweets of one colour come first, so colour 1 has the order 0.</summary>
    internal static int OrderIdOf(int colour) => colour - 1;

    /// <summary>The colour of the sweets that an order asks for; null for all other orders.</summary>
    internal static int? ColourOf(int order) => order is >= OrderId.Sweet1 and <= OrderId.Sweet7 ? order + 1 : null;

    internal static Order MakeOrderForColour(int colour) =>
        MakeOrder(OrderIdOf(colour), PieceNames.NamePrefix + Digits(colour));

    /// <summary>How many sweets of a colour were cleared so far.</summary>
    internal int ClearedOf(int colour) => tallies[OrderIdOf(colour)].Count;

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
    /// A special goes off, and is a plain sweet by now. It was counted when it became a special, and will be counted
    /// again when its cell is cleared. So the first time is taken back here. What collects sweets on the board gets one
    /// for the blast, though.
    /// </summary>
    internal void UncountSpecial(Cell cell)
    {
        if (cell.Piece == null)
            return;
        var piece = cell.Piece;
        if (CountsForOrders(piece))
            AddToColour(piece, -SweetBadge.UnitsOf(piece));
        FeedCollectors(piece);
        Board.LandedSweets.CountWithoutFlight(cell);
    }

    /// <summary>Its badge, which is mostly hidden, says for how many sweets it counts.</summary>
    private static bool CountsForOrders(SceneObject piece) => IsSweet(piece) && SweetBadge.HasPart(piece);

    private static bool IsSweet(SceneObject piece) => piece.Kind() is PieceKind.Sweet or PieceKind.Doughnut;

    private void AddToColour(SceneObject piece, int units)
    {
        var colour = piece.Colour();
        if (colour != 0)
            tallies[OrderIdOf(colour)].Count += units;
    }

    private void FeedCollectors(SceneObject piece)
    {
        if (piece.IsKind(PieceKind.Pretzel))
            Board.PretzelFlights.Feed(piece);
        else if (IsSweet(piece) && piece.Colour() != 0)
            Board.SweetCollectors.Feed(piece);
    }
}
