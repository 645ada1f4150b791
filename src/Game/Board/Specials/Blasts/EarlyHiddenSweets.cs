using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A blast passes over the board faster than its cells are cleared. So its sweets leave as it passes: they burst, or
/// set out for a goal or the boss. The pieces themselves stay on their cells, switched off, until these are cleared.
/// </summary>
public sealed class EarlyHiddenSweets : BoardPart
{
    /// <summary>Lets the sweets of a blast leave, ring by ring, from where it begins.</summary>
    /// <param name="taken">The cells that the blast clears.</param>
    /// <param name="toClear">
    /// Those of them that are still to be cleared: whoever clears them takes each off this list. Then its sweet must
    /// stay in sight, for nothing would show it again.
    /// </param>
    internal IEnumerator<Wait> FollowBlast(Cell from, List<Cell> taken, IReadOnlyList<Cell> toClear)
    {
        // The pace of BlastRockets and BlastFlashes.
        const float timeOfRing = 0.05f;
        List<(Cell Cell, SceneObject? Sweet)> nearestFirst =
        [
            .. taken.OrderBy(cell => Distance(from, cell)).Select(cell => (cell, cell.Piece)),
        ];
        var passedRing = 0;
        foreach (var (cell, sweet) in nearestFirst)
        {
            var ring = Distance(from, cell);
            if (ring > passedRing)
                yield return Wait.Seconds((ring - passedRing) * timeOfRing);
            passedRing = ring;

            var hasChanged = cell.Piece != sweet;
            if (!hasChanged && toClear.Contains(cell))
                HideEarly(cell);
        }
    }

    /// <summary>How a sweet is seen to leave, before its cell is cleared.</summary>
    private enum Departure
    {
        /// <summary>It stays until its cell is cleared.</summary>
        None,
        ToGoal,
        Burst,
    }

    /// <summary>Lets a plain sweet leave that is about to be cleared. Others stay until their turn comes.</summary>
    internal void HideEarly(Cell cell)
    {
        if (!HoldsKind(cell, PieceKind.Sweet) || IsHidden(cell.Piece!))
            return;
        var sweet = cell.Piece!;
        switch (DepartureOf(cell, sweet))
        {
            case Departure.None:
                return;
            case Departure.ToGoal:
                Board.SweetFlights.Send(cell);
                break;
            case Departure.Burst:
                ShowSplash(sweet);
                break;
        }

        Hide(sweet);
    }

    private Departure DepartureOf(Cell cell, SceneObject sweet)
    {
        var colour = sweet.Colour();
        if (HasEffectOfItsOwn(cell, sweet))
            return Departure.None;
        if (Board.SweetBursts.IsColourWanted(colour))
            return Departure.ToGoal;
        // A sweet for a jar sets out when it is counted, and must not have burst before.
        return Board.SweetCollectors.HasCollector(colour) ? Departure.None : Departure.Burst;
    }

    private bool HasEffectOfItsOwn(Cell cell, SceneObject sweet)
    {
        // No plain sweet is hit before its cell is cleared. So this was a special that has gone off, or a full jar.
        var wasMoreThanSweet = Board.StepHits.Has(sweet) || Board.BurstJars.Contains(sweet);
        // It has flown into the special that its match makes.
        return wasMoreThanSweet || Board.GatheredSweets.WasGathered(cell);
    }

    // ---- Hidden: switched off, but still on its cell. Nothing else switches off a sweet there ----

    private static void Hide(SceneObject sweet) => sweet.SetActive(false);

    internal static bool IsHidden(SceneObject sweet) => !sweet.ActiveSelf;

    /// <summary>
    /// How many sweets of a colour have left, but are not yet counted by the goals, because their cells are still to be
    /// cleared.
    /// </summary>
    internal int CountUncounted(int colour) =>
        Grid.Where(cell => HoldsKind(cell, PieceKind.Sweet))
            .Select(cell => cell.Piece!)
            .Where(sweet => IsHidden(sweet) && sweet.Colour() == colour && !IsCounted(sweet))
            .Sum(SweetBadge.UnitsOf);

    /// <summary>
    /// Goals count a sweet as it is hit (<see cref="Board.HitPiece"/>), just before it leaves its cell.
    /// </summary>
    private bool IsCounted(SceneObject sweet) => Board.StepHits.Has(sweet);

    private static int Distance(Cell from, Cell to) =>
        Math.Max(Math.Abs(to.Row - from.Row), Math.Abs(to.Column - from.Column));
}
