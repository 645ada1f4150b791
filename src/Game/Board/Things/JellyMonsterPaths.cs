using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Finds out which of the <see cref="JellyMonsters"/> moves first, and where each can go.</summary>
public sealed class JellyMonsterPaths : ThingOnBoard
{
    /// <summary>Holes and chocolate factories, which monsters cross without a stop.</summary>
    internal static bool IsCrossed(Cell cell) =>
        cell.Code is CellCode.Hole or CellCode.HoleWithoutFrame or CellCode.ChocolateFactory;

    /// <summary>
    /// First those that walk down, from below, then those that fly up, from above. In each group, those at teleports
    /// come last, and of these, whoever is farthest on the way comes first: else two at both ends would change places
    /// for ever.
    /// </summary>
    internal List<Cell> MonstersInOrder()
    {
        if (!Board.JellyMonsters.AnyOnBoard)
            return [];
        var all = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.JellyMonster)).ToList();
        var goingDown = all.Where(cell => Board.JellyMonsters.IsGoingDown(cell.Piece!)).Reverse().ToList();
        var goingUp = all.Where(cell => !Board.JellyMonsters.IsGoingDown(cell.Piece!)).ToList();
        var teleports = Board.Teleports.Chains.SelectMany(chain => chain.Path).Where(IsTeleport).Distinct().ToList();
        return
        [
            .. goingDown.Where(cell => !IsTeleport(cell)),
            .. Enumerable.Reverse(teleports).Where(goingDown.Contains),
            .. goingUp.Where(cell => !IsTeleport(cell)),
            .. teleports.Where(goingUp.Contains),
        ];

        bool IsTeleport(Cell cell) => Board.Teleports.Chains.Exists(chain => chain.Ends.Contains(cell));
    }

    /// <summary>The cell to which a teleport takes the monster on this one; none if it has to walk.</summary>
    internal Cell? FindTeleport(Cell cell, bool goesDown)
    {
        var exit = Board.Teleports.TeleportFrom(cell, goesDown);
        return CanChangePlaces(exit) ? exit : null;
    }

    private bool CanChangePlaces(Cell? cell) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !StopsWalkers.Has(cell.Piece.Kind())
        && !WalkedOver.Has(cell.Piece.Kind());

    /// <summary>
    /// The cell whose sweet changes places with a monster: the next one on its way, past holes and what it steps over.
    /// None if something bars the way.
    /// </summary>
    internal Cell? FindNextCell(Cell start, bool goesDown)
    {
        var before = start;
        while ((goesDown ? before.Down : before.Up) is { } cell)
        {
            if (IsBarred(before, cell))
                return null;
            if (cell.Piece != null && !IsSteppedOver(cell, goesDown))
                return cell;
            before = cell;
        }

        return null;
    }

    /// <summary>Sticks, covers such as stones, and pieces such as locks stop every monster.</summary>
    private static bool IsBarred(Cell before, Cell cell)
    {
        var isCovered = !cell.IsPlayable && !IsCrossed(cell);
        return isCovered
            || Sticks.AreBetween(before, cell)
            || (cell.Piece != null && StopsWalkers.Has(cell.Piece.Kind()));
    }

    private bool IsSteppedOver(Cell cell, bool goesDown)
    {
        var isOtherWalker = goesDown && Board.JellyMonsters.IsGoingDown(cell.Piece!);
        return isOtherWalker || WalkedOver.Has(cell.Piece!.Kind()) || Board.PlusCells.ArrowCells.Contains(cell);
    }
}
