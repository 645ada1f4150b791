using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a rocket square does when it is swapped with another special: it fires rockets that turn sweets into specials
/// of the partner's kind. Two rocket squares fire plain rockets.
/// </summary>
public sealed class RocketCombinations : Combination
{
    /// <summary>Each new stripe draws its own direction, whatever that of the swapped one was.</summary>
    internal IEnumerator<Wait> WithStripe(Swap swap) =>
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        FireAfterShow(swap, score: 3000, RocketVolley.MakingStripes, ShuffledSweets);

    internal IEnumerator<Wait> WithWrapper(Swap swap) =>
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        FireAfterShow(swap, score: 4500, RocketVolley.MakingWrappers, ShuffledSweets);

    /// <summary>Nothing swells here: the rockets fly at once, and the pair is cleared after them.</summary>
    internal IEnumerator<Wait> WithWrapperPlus(Swap swap)
    {
        BeginCombination(swap);
        var cell = swap.CellOf(PieceKind.RocketSquare);
        yield return StartRoutine(
            Board.Rockets.FireVolley(cell, cell.Piece!.Colour(), ShuffledSweets(), RocketVolley.MakingWrapperPluses)
        );
        yield return StartRoutine(ClearPair(swap));
    }

    internal IEnumerator<Wait> WithRockets(Swap swap) =>
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        FireAfterShow(swap, score: 2500, RocketVolley.FromTwoSquares, () => ShuffledRocketTargets(swap));

    /// <summary>The rocket square swells, both specials are cleared, and then the rockets fly.</summary>
    /// <param name="pickTargets">Asked before the two are cleared, so that neither of their cells is among the
    /// targets.</param>
    private IEnumerator<Wait> FireAfterShow(Swap swap, int score, RocketVolley volley, Func<List<Cell>> pickTargets)
    {
        const float timeToSeeSwelling = 0.4f;

        BeginCombination(swap, score);
        var cell = swap.CellOf(PieceKind.RocketSquare);
        var rockets = cell.Piece!;
        var colour = rockets.Colour();
        var targets = pickTargets();

        rockets.Position -= Vector3.UnitZ;
        SwellUp(rockets);
        yield return Wait.Seconds(timeToSeeSwelling);
        yield return StartRoutine(ClearPair(swap));
        yield return StartRoutine(Board.Rockets.FireVolley(cell, colour, targets, volley));
        if (volley.PauseAfterStrikes > 0)
            yield return Wait.Seconds(volley.PauseAfterStrikes);
        yield return StartRoutine(ClearQueuedCells());
    }

    private IEnumerator<Wait> ClearPair(Swap swap)
    {
        DefuseBoth(swap);
        return Blast(swap.Cells);
    }

    private List<Cell> ShuffledSweets()
    {
        var cells = Grid.GetPlainSweetCells();
        ShuffleList(cells);
        return cells;
    }

    private List<Cell> ShuffledRocketTargets(Swap swap)
    {
        var targets = Board.RocketTargets.Pick(RocketVolley.RocketsOfTwoSquares, swap.Cells);
        ShuffleList(targets);
        return targets;
    }
}
