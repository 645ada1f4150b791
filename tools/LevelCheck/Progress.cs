using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Follows a play from move to move, to tell how lively its board is: how often nothing changes, or there is little to
/// choose from, and how much of the board opens.
/// </summary>
internal sealed class Progress
{
    private readonly Board board;
    private readonly BoardMeasure measure;
    private readonly int freeSweetsAtStart,
        leftToDoAtStart;

    /// <summary>Cells on which something has lain after a move.</summary>
    private readonly HashSet<Cell> reachedCells = [];

    /// <summary>After the last move, see <see cref="BoardMeasure.Fingerprint"/>.</summary>
    private int lastFingerprint;

    private int idleMovesInRow;

    /// <param name="board">It is still, and waits for the first move.</param>
    public Progress(Board board)
    {
        this.board = board;
        measure = new BoardMeasure(board);
        lastFingerprint = measure.Fingerprint();
        freeSweetsAtStart = measure.CountFreeSweets();
        leftToDoAtStart = measure.CountLeftToDo();
    }

    // ---- After each move ----

    public int Moves { get; private set; }

    /// <summary>Among how many moves the player could choose, on average of all turns.</summary>
    public double Choice { get; private set; }

    /// <summary>Moves that have changed nothing that was asked for or in the way.</summary>
    public int IdleMoves { get; private set; }

    /// <summary>The longest run of idle moves.</summary>
    public int LongestDrought { get; private set; }

    /// <summary>Turns that offered few moves.</summary>
    public int NarrowTurns { get; private set; }

    /// <summary>The share of cells that stood empty though sweets had been there, in the emptiest turn.</summary>
    public double Barren { get; private set; }

    /// <summary>To be called after each move, when the board is still.</summary>
    /// <param name="movesOffered">Among how many the player had to choose.</param>
    public void RecordMove(int movesOffered)
    {
        // The page of content/levels explains the column "narrow" with this number.
        const int fewMoves = 4;
        Choice = (Choice * Moves + movesOffered) / (Moves + 1);
        Moves++;
        if (movesOffered < fewMoves)
            NarrowTurns++;
        RecordEmptyCells();
        RecordChanges();
    }

    private void RecordEmptyCells()
    {
        reachedCells.UnionWith(measure.Cells.Where(cell => cell.Piece != null));
        var emptyAgain = reachedCells.Count(cell => cell.IsPlayable && cell.Piece == null);
        Barren = Math.Max(Barren, emptyAgain / (double)reachedCells.Count);
    }

    private void RecordChanges()
    {
        var fingerprint = measure.Fingerprint();
        var isBossHit = board.Goals.IsOpen(Objective.BossHealth) && board.BossStun.DamageInMove > 0;
        var isIdle = fingerprint == lastFingerprint && !isBossHit;
        lastFingerprint = fingerprint;
        if (!isIdle)
        {
            idleMovesInRow = 0;
            return;
        }

        IdleMoves++;
        idleMovesInRow++;
        LongestDrought = Math.Max(LongestDrought, idleMovesInRow);
    }

    // ---- Since the start ----

    /// <summary>How many more cells hold a free sweet than at the start.</summary>
    public int Opened => measure.CountFreeSweets() - freeSweetsAtStart;

    /// <summary>
    /// What is still to do, as a share of all that was; 1 for a level that only asks for points or a boss.
    /// </summary>
    public double ShareLeft => leftToDoAtStart == 0 ? 1 : measure.CountLeftToDo() / (double)leftToDoAtStart;
}
