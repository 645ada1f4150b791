using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds the moves that set off specials.</summary>
internal static class SpecialMoveSearch
{
    private const int FirstLevelOfSpecials = 11;

    /// <summary>Players know specials by now: where one can be set off, they need no hint of any other move.</summary>
    internal static bool IsOneMoveEnough => UserProfile.CurrentLevel >= FirstLevelOfSpecials;

    /// <summary>Finds all these moves, or only the first one if that is enough.</summary>
    internal static List<PossibleMove> Find(Grid grid)
    {
        var specials = grid.CellsWhere(cell =>
            cell.IsPlayable && cell.Piece != null && Trait.Special.Has(cell.Piece.Kind())
        );
        // If one move is enough, the search ends with it. It draws random numbers, so it must not go on.
        var moves = SwapsOfTwoSpecials(specials).Concat(SwapsOfColourBombs(specials)).Concat(Taps(specials));
        return [.. IsOneMoveEnough ? moves.Take(1) : moves];
    }

    private static IEnumerable<PossibleMove> SwapsOfTwoSpecials(List<Cell> specials)
    {
        foreach (var one in specials)
        {
            // Hints leave freeze blasts alone, and look for no other neighbour then.
            var other = specials.Find(cell => one.Neighbours.Contains(cell) && !Sticks.AnyBetween(one, cell));
            if (other is not null && !HoldsFreezeBlast(one) && !HoldsFreezeBlast(other))
                yield return new PossibleMove(one, other, MatchedCells: null);
        }
    }

    private static bool HoldsFreezeBlast(Cell cell) => Board.HoldsKind(cell, PieceKind.FreezeBlast);

    /// <summary>Each bomb with one of the neighbours that it can be swapped with, drawn by chance.</summary>
    private static IEnumerable<PossibleMove> SwapsOfColourBombs(List<Cell> specials)
    {
        foreach (var bomb in specials.Where(cell => Board.HoldsKind(cell, PieceKind.ColourBomb)))
        {
            bomb.ShuffleNeighbours();
            var other = bomb.Neighbours.FirstOrDefault(cell => IsBombPartner(cell) && !Sticks.AnyBetween(bomb, cell));
            if (other is not null)
                yield return new PossibleMove(bomb, other, MatchedCells: null);
        }
    }

    private static bool IsBombPartner(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && Trait.BombPartner.Has(cell.Piece.Kind());

    /// <summary>A tap sets off specials only if a maker of levels has turned that on.</summary>
    private static IEnumerable<PossibleMove> Taps(List<Cell> specials)
    {
        if (specials.Count == 0 || Settings.GetInt(PieceTaps.TapToFireKey) != 1)
            yield break;
        var tapped = specials.Find(cell => PieceTaps.FiresByTap(cell.Piece!.Kind()));
        if (tapped is not null)
            yield return new PossibleMove(tapped, To: null, MatchedCells: null);
    }
}
