using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The snowball that the boss does not throw, because a worm has healed him in this move. Its random numbers are drawn
/// all the same: with the same seed, a level then brings the same sweets as in earlier versions of the game.
/// </summary>
public sealed class SkippedThrow : BoardPart
{
    /// <summary>
    /// Shuffles the cells at which he would have aimed then, and leaves it at that: bears, or else plain sweets, or
    /// else whatever lies there. Today's throws choose in another way (<see cref="SnowballTargets"/>), but only the
    /// number of cells matters here.
    /// </summary>
    internal void ConsumeRandomNumbers()
    {
        var targets = CellsWithoutWorm(IsBearInReach);
        if (targets.Count == 0)
            targets = CellsWithoutWorm(HoldsPlainSweet);
        if (targets.Count == 0)
            targets = CellsWithoutWorm(HasJellyOrPiece);
        ShuffleList(targets);
    }

    private List<Cell> CellsWithoutWorm(Func<Cell, bool> isTarget) =>
        Grid.CellsWhere(cell => isTarget(cell) && !Board.Worms.AnyOn(cell));

    private bool IsBearInReach(Cell cell) => cell.Code >= CellCode.Jelly && Board.JellyBears.AnyOn(cell);

    private static bool HasJellyOrPiece(Cell cell) => CellCode.HasJellyOrPiece(cell.Code);
}
