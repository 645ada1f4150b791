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
    /// The cells of all monsters, in the order in which these move. Walkers go first, the lowest one before the others,
    /// so that nobody is in the way of those behind. Then those that fly up follow, the highest one first.
    /// </summary>
    internal List<Cell> MonstersInOrder()
    {
        if (!Board.JellyMonsters.AnyOnBoard)
            return [];
        var topFirst = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.JellyMonster)).ToList();
        var walkers = topFirst.FindAll(cell => Board.JellyMonsters.IsGoingDown(cell.Piece!));
        var flyers = topFirst.FindAll(cell => !Board.JellyMonsters.IsGoingDown(cell.Piece!));
        walkers.Reverse();
        var teleportsDown = Board
            .Teleports.Chains.SelectMany(chain => chain.Path)
            .Where(IsTeleport)
            .Distinct()
            .ToList();
        var teleportsUp = Enumerable.Reverse(teleportsDown);
        return [.. TeleportsLast(walkers, teleportsUp), .. TeleportsLast(flyers, teleportsDown)];
    }

    private bool IsTeleport(Cell cell) => Board.Teleports.Chains.Exists(chain => chain.Ends.Contains(cell));

    /// <summary>
    /// Monsters at teleports move after the others. Of these, the one that is farthest on its way is first: else two at
    /// both ends of a teleport would change places for ever.
    /// </summary>
    /// <param name="teleports">From the one that monsters of this direction reach last.</param>
    private IEnumerable<Cell> TeleportsLast(List<Cell> monsters, IEnumerable<Cell> teleports) =>
        monsters.Where(cell => !IsTeleport(cell)).Concat(teleports.Where(monsters.Contains));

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

    /// <summary>
    /// Whether a monster passes a piece without changing places with it. Walkers pass one another. Any other two
    /// monsters that meet change places.
    /// </summary>
    private bool IsSteppedOver(Cell cell, bool goesDown)
    {
        var areBothWalkers = goesDown && Board.JellyMonsters.IsGoingDown(cell.Piece!);
        return areBothWalkers || WalkedOver.Has(cell.Piece!.Kind()) || Board.PlusCells.ArrowCells.Contains(cell);
    }
}
