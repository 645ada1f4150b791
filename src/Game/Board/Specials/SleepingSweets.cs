using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A blast passes over the board faster than its cells are cleared. So its sweets leave as it passes: they burst, or
/// set out for whoever asks for them. Then they sleep on their cells, unseen, until these are cleared.
/// </summary>
public sealed class SleepingSweets : PartOfBoard
{
    /// <summary>Lets the sweets of a blast leave, ring by ring, from where it begins.</summary>
    /// <param name="taken">The cells that the blast clears.</param>
    internal IEnumerator<Wait> FollowBlast(Cell from, List<Cell> taken)
    {
        const float timeOfRing = 0.05f;
        var passed = 0;
        var rings = taken
            .Select(cell => (Cell: cell, Sweet: cell.Piece))
            .GroupBy(one => Distance(from, one.Cell))
            .OrderBy(ring => ring.Key)
            .ToList();
        foreach (var ring in rings)
        {
            if (ring.Key > passed)
                yield return Wait.Seconds((ring.Key - passed) * timeOfRing);
            passed = ring.Key;
            foreach (var (cell, sweet) in ring)
                if (cell.Piece == sweet)
                    PutToSleep(cell);
        }
    }

    /// <summary>Lets a plain sweet leave that is about to be cleared. Others stay until their turn comes.</summary>
    internal void PutToSleep(Cell cell)
    {
        if (!HoldsKind(cell, PieceKind.Sweet) || IsAsleep(cell.Piece!))
            return;
        // A sweet may have been cleared since, and have come back to the same cell as a new one.
        if (!Board.Unsettled.CellsToClear.Contains(cell))
            return;
        var sweet = cell.Piece!;
        // Specials and jars that go off are plain sweets by now, and have effects of their own.
        if (Board.StepHits.Has(sweet) || Board.Collectors.WasJar(sweet))
            return;
        // It has flown into the special that its match makes.
        if (Board.MatchResolver.GatheredCells.Contains(cell))
            return;

        var isAskedFor = Board.IsAskedFor(sweet.Colour());
        // For a jar, the sweet flies when it is counted, and must not have burst before.
        if (!isAskedFor && Board.Sweets.HasCollector(sweet.Colour()))
            return;
        if (isAskedFor)
            Board.GoalFlights.SendSweet(cell);
        else
            ShowSplash(sweet);
        sweet.SetActive(false);
    }

    internal static bool IsAsleep(SceneObject sweet) => !sweet.ActiveSelf;

    /// <summary>
    /// How many sweets of a colour have left, but are not yet counted by the goals, because their cells are still to be
    /// cleared.
    /// </summary>
    internal int Uncounted(int colour) =>
        Grid.Where(cell => HoldsKind(cell, PieceKind.Sweet))
            .Select(cell => cell.Piece!)
            .Where(sweet => IsAsleep(sweet) && sweet.Colour() == colour && !Board.StepHits.Has(sweet))
            .Sum(Sweets.UnitsOf);

    private static int Distance(Cell from, Cell to) =>
        Math.Max(Math.Abs(to.Row - from.Row), Math.Abs(to.Column - from.Column));
}
