using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts cleared sweets for the orders of the level, and hands them to the jars, bags and cakes on the board that
/// collect their colour. An order counts a sweet at once, while the number on the screen waits until the sweet has
/// flown there.
/// </summary>
public sealed partial class Sweets
{
    private const int Colours = 7;

    /// <summary>After the name of a sweet: the part that makes it a cherry.</summary>
    private const string CherryMark = "_Cherry";

    /// <summary>
    /// By colour, from 1 on: sweets that have been cleared, and those of them that have landed in the row of their
    /// order.
    /// </summary>
    private readonly int[] clearedByColour = new int[Colours],
        landedByColour = new int[Colours];

    /// <summary>By colour: the number in the row of its order.</summary>
    private readonly TextView?[] textsByColour = new TextView?[Colours];

    private int clearedCherries;
    private TextView? cherryText;

    /// <summary>
    /// Specials that have gone off, and pairs of specials that were swapped. <see cref="Goals.Count"/> raises them.
    /// </summary>
    private int stripeCount,
        wrapperCount,
        colourBombCount,
        stripeWithWrapperCount,
        stripeWithColourBombCount,
        stripeWithSpecialCount,
        wrapperWithWrapperCount,
        wrapperWithColourBombCount,
        wrapperWithSpecialCount,
        colourBombWithColourBombCount,
        colourBombWithSpecialCount,
        specialWithSpecialCount;

    private TextView? stripeText,
        wrapperText,
        colourBombText,
        stripeWithWrapperText,
        stripeWithColourBombText,
        stripeWithSpecialText,
        wrapperWithWrapperText,
        wrapperWithColourBombText,
        wrapperWithSpecialText,
        colourBombWithColourBombText,
        colourBombWithSpecialText,
        specialWithSpecialText;

    /// <summary>The order for sweets of a colour. Its id is one below the colour.</summary>
    private static Order ColourOrder(int id) =>
        new(
            id,
            PieceNames.NamePrefix + Digits(id + 1),
            board => ref board.Sweets.clearedByColour[id],
            board => ref board.Sweets.textsByColour[id]
        );

    /// <summary>Sweets of a colour that have landed in the row of its order.</summary>
    internal int LandedOf(int colour) => landedByColour[colour - 1];

    /// <summary>All sweets of a colour that were cleared until now have landed.</summary>
    /// <param name="uncounted">Sweets that have landed although their cells are cleared only later.</param>
    internal void NoteLanded(int colour, int uncounted = 0) =>
        landedByColour[colour - 1] = clearedByColour[colour - 1] + uncounted;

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
        foreach (var order in Board.Goals.Orders.Where(order => order <= OrderId.Sweet7))
        {
            var colour = order + 1;
            NoteLanded(colour);
            Board.Goals.ShowLandedSweets(colour);
        }
    }

    /// <summary>The piece on a cell is cleared: orders count it, and collectors of its colour get it.</summary>
    /// <param name="increase"> False when a special goes off: it was counted as it was made, and is counted again as
    /// its cell is cleared, so one is taken off here. </param>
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
        if (piece.Colour() == 0)
            return;
        Board.HoneyJars.Feed(piece);
        Board.Honeycombs.Feed(piece);
        Board.IceBags.Feed(piece);
        Board.Rings.Feed(piece, Board.Rings.AllRings);
        Board.Rings.Feed(piece, Board.BigBombRings.AllBigBombRings);
    }

    /// <summary>Whether something on the board collects sweets of this colour.</summary>
    internal bool HasCollector(int colour)
    {
        return Board.HoneyJars.HoneyJarsOnBoard.Exists(IsOfColour)
            || Board.IceBags.IceBagsOnBoard.Exists(IsOfColour)
            || Board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.Colour == colour && comb.SweetsLeft > 0)
            || Board
                .Rings.AllRings.Concat(Board.BigBombRings.AllBigBombRings)
                .Any(ring => ring.CountNeeded(colour) > 0);

        bool IsOfColour(SceneObject collector) => collector != null && collector.Colour() == colour;
    }

    /// <summary>The row of a cleared sweet's colour shows it without waiting for a flight.</summary>
    internal void CountLanded(Cell? cell)
    {
        if (cell is not null && HoldsKind(cell, PieceKind.Sweet) && cell.Piece!.Colour() is > 0 and var colour)
            NoteLanded(colour);
    }

    private void CountColour(SceneObject piece, bool increase)
    {
        var badge = piece.Find(CountBadge);
        if (badge == null)
            return;
        var own = piece.IsKind(PieceKind.Sweet) ? 1 : 0;
        if (increase && piece.Find(piece.Name + CherryMark) != null)
            clearedCherries++;
        if (piece.Colour() is not (> 0 and var colour))
            return;
        if (increase)
            clearedByColour[colour - 1] += ExtraOf(badge) + own;
        else
            clearedByColour[colour - 1] -= (badge.ActiveSelf ? ExtraOf(badge) : 0) + own;
    }

    /// <summary>
    /// What a collector gets from an object: one, and what its badge adds. A doughnut does not count itself.
    /// </summary>
    internal static int UnitsOf(SceneObject piece)
    {
        var badge = piece.Find(CountBadge);
        var extra = badge != null && badge.ActiveSelf ? ExtraOf(badge) : 0;
        return extra + (piece.IsKind(PieceKind.Doughnut) ? 0 : 1);
    }

    /// <summary>The number of a badge such as "+2".</summary>
    internal static int ExtraOf(SceneObject badge)
    {
        var text = badge.Get<TextView>();
        return
            text != null
            && text.Text.Length > 1
            && int.TryParse(text.Text.AsSpan(1), CultureInfo.InvariantCulture, out var extra)
            ? extra
            : 0;
    }
}
