using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A blast passes over the board faster than its cells are cleared. So its sweets leave as it passes: they burst, or set out for
/// whoever asks for them. Then they sleep on their cells, unseen, until these are cleared.
/// </summary>
public sealed class SleepingSweets : PartOfBoard
{
    /// <summary>Lets the sweets of a blast leave, ring by ring, from where it begins.</summary>
    /// <param name="taken">The cells that the blast clears.</param>
    internal IEnumerator<Wait> FollowBlast(Cell from, List<Cell> taken)
    {
        const float timeOfRing = 0.05f;
        var passed = 0;
        var rings = taken.Select(cell => (Cell: cell, Sweet: cell.Piece)).GroupBy(one => Distance(from, one.Cell)).OrderBy(ring => ring.Key).ToList();
        foreach (var ring in rings)
        {
            if (ring.Key > passed) yield return Wait.Seconds((ring.Key - passed) * timeOfRing);
            passed = ring.Key;
            foreach (var (cell, sweet) in ring)
                if (cell.Piece == sweet) PutToSleep(cell);
        }
    }

    /// <summary>Lets a plain sweet leave that is about to be cleared. Others stay until their turn comes.</summary>
    internal void PutToSleep(Cell cell)
    {
        // A cell that is not listed any more may hold the same sweet anew.
        if (!HoldsKind(cell, PieceKind.Sweet) || IsAsleep(cell.Piece!) || !Board.Unsettled.CellsToClear.Contains(cell)) return;
        var sweet = cell.Piece!;
        // A special that goes off is a plain sweet by now, and so is a burst jar. What was gathered in a special is not seen here.
        if (Board.StepHits.Has(sweet) || Board.Collectors.HaveTaken(sweet) || Board.MatchResolver.GatheredCells.Contains(cell)) return;
        if (Board.IsAskedFor(sweet.Colour())) Board.GoalFlights.SendSweet(cell);
        // It flies into its jar as it is counted, and must not have burst before.
        else if (Board.Sweets.HasCollector(sweet.Colour())) return;
        else ShowSplash(sweet);
        sweet.SetActive(false);
    }

    internal static bool IsAsleep(SceneObject sweet) => !sweet.ActiveSelf;

    /// <summary>Those of a colour that nobody has counted yet, though they may have landed in their row.</summary>
    internal int Uncounted(int colour) => Grid
        .Where(cell => HoldsKind(cell, PieceKind.Sweet)).Select(cell => cell.Piece!)
        .Where(sweet => IsAsleep(sweet) && sweet.Colour() == colour && !Board.StepHits.Has(sweet)).Sum(Sweets.UnitsOf);

    private static int Distance(Cell from, Cell to) =>
        Math.Max(Math.Abs(to.Row - from.Row), Math.Abs(to.Column - from.Column));
}
