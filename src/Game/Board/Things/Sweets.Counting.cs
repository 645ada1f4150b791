using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts what is cleared: for the orders at once, for the numbers on the screen when it lands. The collectors on
/// the board that wait for its colour are served in Board.Collectors.cs.
/// </summary>
public sealed partial class Sweets
{
    internal int Sweet1Count, Sweet2Count, Sweet3Count, Sweet4Count, Sweet5Count,
        Sweet6Count, Sweet7Count, CherryCount;
    internal TextView? Sweet1Text, Sweet2Text, Sweet3Text, Sweet4Text, Sweet5Text, Sweet6Text, Sweet7Text, CherryText;

    internal int StripeCount, WrapperCount, ColourBombCount;
    private TextView? stripeText, wrapperText, colourBombText;

    /// <summary>After the name of a sweet: the part that makes it a cherry.</summary>
    private const string CherryMark = "_Cherry";

    /// <summary>Pairs of specials swapped together.</summary>
    internal int StripeWithWrapperCount, StripeWithColourBombCount, StripeWithSpecialCount, WrapperWithWrapperCount, WrapperWithColourBombCount, WrapperWithSpecialCount, ColourBombWithColourBombCount, ColourBombWithSpecialCount, SpecialWithSpecialCount;

    private TextView? stripeWithWrapperText, stripeWithColourBombText, stripeWithSpecialText, wrapperWithWrapperText, wrapperWithColourBombText, wrapperWithSpecialText, colourBombWithColourBombText,
        colourBombWithSpecialText, specialWithSpecialText;

    /// <summary>The values of the colour orders while a count animation runs.</summary>
    internal int Sweet1Landed, Sweet2Landed, Sweet3Landed, Sweet4Landed, Sweet5Landed, Sweet6Landed, Sweet7Landed;

    /// <summary>By colour: what has arrived in the row. The counters of the orders are ahead of it while sweets fly.</summary>
    internal static readonly BoardCounter[] Landed =
    [
        board => ref board.Sweets.Sweet1Landed, board => ref board.Sweets.Sweet2Landed, board => ref board.Sweets.Sweet3Landed,
        board => ref board.Sweets.Sweet4Landed, board => ref board.Sweets.Sweet5Landed, board => ref board.Sweets.Sweet6Landed,
        board => ref board.Sweets.Sweet7Landed,
    ];

    /// <summary>
    /// Most sweets tell their row as they land. What was counted without a flight, in a burst honey jar for one, shows as soon as the
    /// board rests and the last flight is over.
    /// </summary>
    internal IEnumerator<Wait> TrueUpColours()
    {
        const float longestFlight = 1.2f;
        yield return Wait.Seconds(longestFlight);
        if (!InputController.IsInputEnabled || Board.IsGameOver || IsWon) yield break;
        foreach (var order in Board.Goals.Orders.Where(order => order <= OrderId.Sweet7))
        {
            Landed[order](Board) = Order.All[order].Counter(Board);
            Board.Goals.ShowLandedCount(PieceNames.SweetName(order + 1));
        }
    }

    /// <param name="increase">False when a special goes off: it was counted when it was made.</param>
    internal void CountCleared(Cell? cell, bool increase)
    {
        if (cell is null || cell.Piece == null) return;
        var piece = cell.Piece;
        if (piece.IsKind(PieceKind.Pretzel)) Board.PretzelJars.Feed(piece);
        if (piece.Kind() is not (PieceKind.Sweet or PieceKind.Doughnut)) return;

        CountColour(piece, increase);
        if (piece.Colour() == 0) return;
        Board.HoneyJars.Feed(piece);
        Board.Honeycombs.Feed(piece);
        Board.IceBags.Feed(piece);
        Board.Rings.Feed(piece, Board.Rings.AllRings);
        Board.Rings.Feed(piece, Board.BigBombRings.AllBigBombRings);
    }

    /// <summary>Something on the board takes sweets of this colour.</summary>
    internal bool HasCollector(int colour)
    {
        return Board.HoneyJars.HoneyJarsOnBoard.Exists(IsOfColour) || Board.IceBags.IceBagsOnBoard.Exists(IsOfColour)
        || Board.Honeycombs.HoneycombsOnBoard.Exists(comb => comb.Colour == colour && comb.SweetsLeft > 0)
        || Board.Rings.AllRings.Concat(Board.BigBombRings.AllBigBombRings).Any(ring => !ring.IsCompleted && ring.CountNeeded(colour) > 0);

        bool IsOfColour(SceneObject collector) => collector != null && collector.Colour() == colour;
    }

    /// <summary>A sweet has landed in its row: the number there may show it.</summary>
    internal void CountLanded(Cell? cell)
    {
        if (cell is null || !HoldsKind(cell, PieceKind.Sweet) || cell.Piece!.Colour() is not (> 0 and var colour)) return;
        Landed[colour - 1](Board) = Order.All[colour - 1].Counter(Board);
    }

    private void CountColour(SceneObject piece, bool increase)
    {
        var badge = piece.Find(CountBadge);
        if (badge == null) return;
        var own = piece.IsKind(PieceKind.Sweet) ? 1 : 0;
        if (increase && piece.Find(piece.Name + CherryMark) != null) CherryCount++;
        if (piece.Colour() is not (> 0 and var colour)) return;
        ref var counter = ref Order.All[colour - 1].Counter(Board);
        if (increase) counter += ExtraOf(badge) + own;
        else counter -= (badge.ActiveSelf ? ExtraOf(badge) : 0) + own;
    }

    /// <summary>What a collector gets from an object: one, and what its badge adds. A doughnut does not count itself.</summary>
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
        return text != null && text.Text.Length > 1
            && int.TryParse(text.Text.AsSpan(1), CultureInfo.InvariantCulture, out var extra) ? extra : 0;
    }
}
