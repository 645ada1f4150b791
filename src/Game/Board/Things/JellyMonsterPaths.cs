using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Finds out which of the <see cref="JellyMonsters"/> moves first, and where each can go.</summary>
public sealed class JellyMonsterPaths : ThingOnBoard
{
    /// <summary>Monsters pass chocolate factories like holes.</summary>
    internal static bool IsHole(Cell cell) => cell.Code < CellCode.FirstStone;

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
            var isCovered = !IsHole(cell) && !cell.IsPlayable;
            if (isCovered || Sticks.AreBetween(before, cell))
                return null;
            before = cell;
            if (cell.Piece == null)
                continue;
            var kind = cell.Piece.Kind();
            if (StopsWalkers.Has(kind))
                return null;
            var isSteppedOver =
                WalkedOver.Has(kind)
                || (goesDown && Board.JellyMonsters.IsGoingDown(cell.Piece))
                || Board.PlusCells.ArrowCells.Contains(cell);
            if (!isSteppedOver)
                return cell;
        }

        return null;
    }
}
