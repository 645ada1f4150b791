using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts cleared sweets for the orders of the level. An order counts a sweet at once, while the number on the screen
/// waits until the sweet has flown there.
/// </summary>
public sealed partial class Sweets
{
    private const int Colours = 7;

    /// <summary>After the name of a sweet: the part that makes it a cherry.</summary>
    private const string CherryMark = "_Cherry";

    /// <summary>
    /// By <see cref="OrderId"/>: sweets that were cleared, specials that went off, and pairs of specials that were
    /// swapped. Orders for other things have their place here, too, but these things count for themselves.
    /// </summary>
    private readonly OrderTally[] tallies =
    [
        .. Enumerable.Range(0, OrderId.Cherry + 1).Select(_ => new OrderTally()),
    ];

    /// <summary>
    /// By the order of their colour: cleared sweets that have also landed in its row, which shows no others.
    /// </summary>
    private readonly int[] landedSweets = new int[Colours];

    /// <summary>An order that is counted here. <see cref="Goals.Count"/> raises those for specials.</summary>
    private static Order CountedOrder(int id, string icon) => new(id, icon, board => board.Sweets.tallies[id]);

    /// <summary>The orders for sweets of one colour come first, so colour 1 has the order 0.</summary>
    private static int OrderOf(int colour) => colour - 1;

    private static Order ColourOrder(int colour) =>
        CountedOrder(OrderOf(colour), PieceNames.NamePrefix + Digits(colour));

    /// <summary>Sweets of a colour that have landed in the row of its order.</summary>
    internal int LandedOf(int colour) => landedSweets[OrderOf(colour)];

    /// <summary>All sweets of a colour that were cleared until now have landed.</summary>
    /// <param name="uncounted">Sweets that have landed although their cells are cleared only later.</param>
    internal void NoteLanded(int colour, int uncounted = 0) =>
        landedSweets[OrderOf(colour)] = tallies[OrderOf(colour)].Count + uncounted;

    /// <summary>
    /// Most sweets tell their row as they land. What was counted without a flight, in a burst honey jar for one, shows
    /// as soon as the board rests and the last flight is over.
    /// </summary>
    internal IEnumerator<Wait> TrueUpColours()
    {
        const float longestFlight = 1.2f;
        yield return Wait.Seconds(longestFlight);
        if (!InputController.IsInputEnabled || Board.IsGameOver || IsWon)
            yield break;
        for (var colour = 1; colour <= Colours; colour++)
        {
            if (!Board.OpenOrders.Has(OrderOf(colour)))
                continue;
            NoteLanded(colour);
            Board.Goals.ShowLandedSweets(colour);
        }
    }

    /// <summary>The piece on a cell is cleared: orders count it, and collectors of its colour get it.</summary>
    /// <param name="increase">False when a special goes off: it was counted as it was made, and is counted again as
    /// its cell is cleared, so one is taken off here.</param>
    internal void CountCleared(Cell? cell, bool increase)
    {
        if (cell is null || cell.Piece == null)
            return;
        var piece = cell.Piece;
        if (piece.IsKind(PieceKind.Pretzel))
            Board.PretzelJars.Feed(piece);
        if (piece.Kind() is not (PieceKind.Sweet or PieceKind.Doughnut))
            return;

        CountColour(piece, increase);
        if (piece.Colour() != 0)
            FeedCollectors(piece);
    }

    /// <summary>The row of a cleared sweet's colour shows it without waiting for a flight.</summary>
    internal void CountLanded(Cell? cell)
    {
        if (cell is null || !HoldsKind(cell, PieceKind.Sweet))
            return;
        var colour = cell.Piece!.Colour();
        if (colour > 0)
            NoteLanded(colour);
    }

    private void CountColour(SceneObject piece, bool increase)
    {
        var badge = piece.Find(CountBadge);
        if (badge == null)
            return;
        var isCherry = piece.Find(piece.Name + CherryMark) != null;
        if (increase && isCherry)
            tallies[OrderId.Cherry].Count++;

        var colour = piece.Colour();
        if (colour == 0)
            return;
        // A doughnut counts only what its badge says.
        var own = piece.IsKind(PieceKind.Sweet) ? 1 : 0;
        var tally = tallies[OrderOf(colour)];
        if (increase)
            tally.Count += own + ExtraOf(badge);
        else
            tally.Count -= own + ShownExtraOf(badge);
    }
}
