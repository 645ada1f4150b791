using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Finds out which of the <see cref="JellyMonsters"/> moves first, and where each can go.</summary>
public sealed class JellyMonsterPaths : BoardThing
{
    /// <summary>Holes, walls and chocolate factories, which monsters cross without a stop.</summary>
    internal static bool IsGap(Cell cell) => cell.Code is CellCode.Hole or CellCode.Wall or CellCode.ChocolateFactory;

    /// <summary>
    /// The cells of all monsters that no cover holds, in the order in which these move: first those that walk down,
    /// then those that fly up.
    /// </summary>
    internal List<Cell> MonstersInOrder()
    {
        if (!Board.JellyMonsters.AnyOnBoard)
            return [];
        var monsters = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.JellyMonster)).ToList();
        return [.. FarthestFirst(monsters, goesDown: true), .. FarthestFirst(monsters, goesDown: false)];
    }

    /// <summary>
    /// Of the monsters of one direction, the one that is farthest on its way moves first, so that nobody stands in the
    /// way of those behind. Those at teleports come last. If two stand at both ends of one, the farther one goes first:
    /// otherwise they would change places for ever.
    /// </summary>
    /// <param name="monsters">Of both directions, from the top of the board to its foot.</param>
    private List<Cell> FarthestFirst(List<Cell> monsters, bool goesDown)
    {
        var ofDirection = monsters.FindAll(cell => Board.JellyMonsters.IsGoingDown(cell.Piece!) == goesDown);
        var teleports = Board.Teleports.Chains.SelectMany(chain => chain.Path).Where(IsTeleport).Distinct();
        List<Cell> atTeleports = [.. teleports.Where(ofDirection.Contains)];
        var others = ofDirection.FindAll(cell => !IsTeleport(cell));
        if (goesDown)
        {
            others.Reverse();
            atTeleports.Reverse();
        }

        return [.. others, .. atTeleports];
    }

    private bool IsTeleport(Cell cell) => Board.Teleports.Chains.Exists(chain => chain.Ends.Contains(cell));

    /// <summary>The cell to which a teleport takes the monster on this one; none if it has to walk.</summary>
    internal Cell? FindTeleport(Cell cell, bool goesDown)
    {
        var exit = Board.Teleports.FindOtherEnd(cell, goesDown);
        return CanSwapWith(exit) ? exit : null;
    }

    private bool CanSwapWith(Cell? cell) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !BlocksJellyMonsters.Has(cell.Piece.Kind())
        && !PassedByJellyMonsters.Has(cell.Piece.Kind());

    /// <summary>
    /// The cell whose sweet changes places with a monster: the next one on its way, past holes and what it steps over.
    /// None if something bars the way.
    /// </summary>
    internal Cell? FindNextCell(Cell start, bool goesDown)
    {
        var before = start;
        while ((goesDown ? before.Down : before.Up) is { } cell)
        {
            if (IsPathBlocked(before, cell))
                return null;
            var canPass = cell.Piece == null || CanStepOver(cell, goesDown);
            if (!canPass)
                return cell;
            before = cell;
        }

        return null;
    }

    /// <summary>Sticks, covers such as stones, and pieces such as locks stop every monster.</summary>
    private static bool IsPathBlocked(Cell before, Cell cell)
    {
        var isCovered = !cell.IsPlayable && !IsGap(cell);
        return isCovered
            || Sticks.AnyBetween(before, cell)
            || (cell.Piece != null && BlocksJellyMonsters.Has(cell.Piece.Kind()));
    }

    /// <summary>
    /// Whether a monster passes a piece without changing places with it. Walkers pass one another. Any other two
    /// monsters that meet change places.
    /// </summary>
    private bool CanStepOver(Cell cell, bool goesDown)
    {
        var piece = cell.Piece!;
        var areBothWalkers = goesDown && Board.JellyMonsters.IsGoingDown(piece);
        // The piece on a cell with arrows is never seen.
        var isHidden = Board.PlusCells.ArrowCells.Contains(cell);
        return areBothWalkers || isHidden || PassedByJellyMonsters.Has(piece.Kind());
    }
}
