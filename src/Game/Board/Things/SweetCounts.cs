using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts cleared sweets for the orders of the level. An order counts a sweet at once, while the number on the screen
/// waits until the sweet has flown there.
/// </summary>
public sealed class SweetCounts : ThingOnBoard
{
    internal const int Colours = 7;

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
    internal static Order OrderFor(int id, string icon) => new(id, icon, board => board.SweetCounts.tallies[id]);

    /// <summary>The orders for sweets of one colour come first, so colour 1 has the order 0.</summary>
    internal static int OrderOf(int colour) => colour - 1;

    internal static Order OrderForColour(int colour) =>
        OrderFor(OrderOf(colour), PieceNames.NamePrefix + Digits(colour));

    /// <summary>Sweets of a colour that have landed in the row of its order.</summary>
    internal int LandedOf(int colour) => landedSweets[OrderOf(colour)];

    /// <summary>The row of the order shows what has landed there. Sweets that still fly come later.</summary>
    internal void ShowLanded(int colour) => Board.GoalPanel.ShowOrder(OrderOf(colour), LandedOf(colour));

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
            ShowLanded(colour);
        }
    }

    // ---- Cleared sweets ----

    /// <summary>The piece on a cell is cleared: orders count it, and collectors of its colour get it.</summary>
    internal void CountCleared(Cell? cell)
    {
        if (cell is not null && cell.Piece != null)
            Count(cell.Piece, isTakenOff: false);
    }

    /// <summary>
    /// A special goes off that has become a plain sweet. It was counted as it was made, and is counted again as its
    /// cell is cleared, so one is taken off here.
    /// </summary>
    internal void CountBlast(Cell cell)
    {
        if (cell.Piece != null)
            Count(cell.Piece, isTakenOff: true);
        CountLanded(cell);
    }

    private void Count(SceneObject piece, bool isTakenOff)
    {
        if (piece.IsKind(PieceKind.Pretzel))
            Board.PretzelFlights.Feed(piece);
        if (piece.Kind() is not (PieceKind.Sweet or PieceKind.Doughnut))
            return;

        if (piece.Find(SweetBadge.Part) is { } badge)
        {
            if (isTakenOff)
                AddToColour(piece, -SweetBadge.ShownExtraOf(badge) - OwnUnit(piece));
            else
                AddToColour(piece, SweetBadge.ExtraOf(badge) + OwnUnit(piece));
            if (!isTakenOff && Sweets.IsCherry(piece))
                tallies[OrderId.Cherry].Count++;
        }

        if (piece.Colour() != 0)
            Board.SweetCollectors.Feed(piece);
    }

    /// <summary>A doughnut counts only what its badge says.</summary>
    private static int OwnUnit(SceneObject piece) => piece.IsKind(PieceKind.Sweet) ? 1 : 0;

    private void AddToColour(SceneObject piece, int units)
    {
        var colour = piece.Colour();
        if (colour != 0)
            tallies[OrderOf(colour)].Count += units;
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
}
