using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A rocket square swapped with another special: it fires rockets that carry the partner's power.</summary>
public sealed partial class Combinations
{
    private const int RocketTargets = 5;

    /// <summary>Each target draws its own direction; that of the swapped stripe does not count.</summary>
    private IEnumerator<Wait> RocketsWithStripe(Swap swap) => FireAfterShow(swap, 3000, Rockets.MakeStripes);

    private IEnumerator<Wait> RocketsWithWrapper(Swap swap) => FireAfterShow(swap, 4500, Rockets.MakeWrappers);

    /// <summary>The rockets fly first, and the pair is cleared after them.</summary>
    private IEnumerator<Wait> RocketsWithWrapperPlus(Swap swap)
    {
        BeginCombination(swap, 0);
        var cell = swap.CellOf(PieceKind.RocketSquare);
        yield return StartRoutine(
            Board.Rockets.FireVolley(cell, cell.Piece!.Colour(), ShuffledSweets(), Rockets.MakeWrapperPluses));
        yield return StartRoutine(ClearPair(swap));
    }

    private IEnumerator<Wait> RocketsWithRockets(Swap swap) => FireAfterShow(swap, 2500, Rockets.HitFive);

    private IEnumerator<Wait> FireAfterShow(Swap swap, int score, int volleyId)
    {
        BeginCombination(swap, score);
        var cell = swap.CellOf(PieceKind.RocketSquare);
        var rockets = cell.Piece!;
        var colour = rockets.Colour();
        // Chosen before the pair is cleared, so neither of the two cells is among them.
        var targets = volleyId == Rockets.HitFive ? ShuffledRocketTargets(swap) : ShuffledSweets();

        rockets.Position -= System.Numerics.Vector3.UnitZ;
        SwellUp(rockets, 0.2f);
        yield return Wait.Seconds(0.4f);
        yield return StartRoutine(ClearPair(swap));
        yield return StartRoutine(Board.Rockets.FireVolley(cell, colour, targets, volleyId));
        if (volleyId == Rockets.MakeStripes) yield return Wait.Seconds(0.1f);
        yield return StartRoutine(Board.ClearQueuedCells());
    }

    private IEnumerator<Wait> ClearPair(Swap swap)
    {
        foreach (var cell in swap.Cells)
            if (cell.Piece != null) cell.Piece.SetKind(PieceKind.Sweet);
        return Blast(swap.Cells, ByMatch);
    }

    private List<Cell> ShuffledSweets()
    {
        var pieces = Grid.GetPlainSweetCells();
        ShuffleList(pieces);
        return pieces;
    }

    private List<Cell> ShuffledRocketTargets(Swap swap)
    {
        var targets = Board.Rockets.PickTargets(RocketTargets, [.. swap.Cells]);
        ShuffleList(targets);
        return targets;
    }
}
