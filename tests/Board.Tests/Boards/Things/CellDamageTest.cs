namespace Pelloria.Game.Tests.Boards;

/// <summary>Base of tests in which cells of a small board are hit.</summary>
public abstract class CellDamageTest : BoardTest
{
    protected static void Hit(Cell cell) => Board.Instance!.HitCell(cell);

    /// <summary>A match also hits what lies beside its cells.</summary>
    protected static void HitByMatch(Cell cell) => Board.Instance!.HitCell(cell, HitCause.Match);

    /// <summary>
    /// Cells and things take only one hit in a step of the cascade. Here the next step begins, in which they can be hit
    /// again.
    /// </summary>
    protected static void NextStep()
    {
        // The lists in which the board and its parts remember what was hit.
        foreach (var hits in (string[])["hitCells", "hitPieces", "hitSticks", "hitBigBombs"])
            Board.Instance!.Set(hits, "");
    }
}
