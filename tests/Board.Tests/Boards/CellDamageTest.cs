namespace Pelloria.Game.Tests.Boards;

/// <summary>Base of tests in which cells of a small board are hit.</summary>
public abstract class CellDamageTest : BoardTest
{
    protected static void Hit(Cell cell) => Board.Instance!.HitCell(cell);

    /// <summary>A match also hits what lies beside its cells.</summary>
    protected static void HitByMatch(Cell cell) => Board.Instance!.HitCell(cell, HitCause.Match);

    /// <summary>What the start of a cascade step forgets.</summary>
    protected static void NextStep()
    {
        var board = Board.Instance!;
        board.StepHits.ResetCells();
        board.Set("hitSticks", "");
        board.Set("hitPieces", "");
        NamedFields.Set(board, "hitBigBombs", "");
    }
}
