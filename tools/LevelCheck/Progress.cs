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

        var cells = measure.Cells.ToList();
        var covered = cells.FindAll(IsCovered);
        var withThing = cells.FindAll(cell => cell.Piece != null && !cell.Piece.IsKind(PieceKind.Sweet));
        var empty = cells.FindAll(cell => cell.Piece == null);
        Filled = covered.Union(withThing).Union(empty).Count() / (double)cells.Count;
        Kinds =
            covered.Select(cell => KindOfCover(cell.Code)).Distinct().Count()
            + withThing.Select(cell => cell.Piece!.Kind()).Distinct().Count();
    }

    // ---- At the start ----

    /// <summary>The share of cells that are more than a plain sweet.</summary>
    public double Filled { get; }

    /// <summary>How many kinds of covers and things there are.</summary>
    public int Kinds { get; }

    private static bool IsCovered(Cell cell) =>
        !CellCode.IsPlayable(cell.Code)
        || cell.Code
            is CellCode.Jelly
                or CellCode.StrongJelly
                or CellCode.VacantJelly
                or CellCode.VacantStrongJelly;

    /// <summary>One code for all thicknesses of a cover.</summary>
    private static int KindOfCover(int code) =>
        CellCode.CountsAsStone(code) ? CellCode.FirstStone
        : CellCode.IsLayerStack(code) ? CellCode.FirstLayerStack
        : CellCode.IsCloud(code) ? CellCode.FirstCloud
        : CellCode.IsSpreadJam(code) ? CellCode.FirstSpreadJam
        : CellCode.IsPlayable(code) ? CellCode.Jelly
        : CellCode.IsWired(code) ? CellCode.FirstWired
        : code;

    // ---- During the play ----

    /// <summary>Moves that have changed nothing that was asked for or in the way.</summary>
    public int IdleMoves { get; private set; }

    /// <summary>The longest run of idle moves.</summary>
    public int LongestDrought { get; private set; }

    /// <summary>Turns that offered fewer than four moves.</summary>
    public int NarrowTurns { get; private set; }

    /// <summary>The share of cells that stood empty though sweets had been there, in the emptiest turn.</summary>
    public double Barren { get; private set; }

    /// <summary>To be called after each move, when the board is still.</summary>
    /// <param name="movesOffered">Among how many the player had to choose.</param>
    public void RecordMove(int movesOffered)
    {
        const int fewMoves = 4;
        if (movesOffered < fewMoves)
            NarrowTurns++;

        reachedCells.UnionWith(measure.Cells.Where(cell => cell.Piece != null));
        var emptyAgain = reachedCells.Count(cell => cell.IsPlayable && cell.Piece == null);
        Barren = Math.Max(Barren, emptyAgain / (double)reachedCells.Count);

        var fingerprint = measure.Fingerprint();
        var isBossHit = board.Goals.IsOpen(Objective.BossHealth) && board.BossStun.DamageInMove > 0;
        var isIdle = fingerprint == lastFingerprint && !isBossHit;
        lastFingerprint = fingerprint;
        idleMovesInRow = isIdle ? idleMovesInRow + 1 : 0;
        if (isIdle)
            IdleMoves++;
        LongestDrought = Math.Max(LongestDrought, idleMovesInRow);
    }

    // ---- Up to now ----

    /// <summary>How many more cells hold a free sweet than at the start.</summary>
    public int Opened => measure.CountFreeSweets() - freeSweetsAtStart;

    /// <summary>
    /// What is still to do, as a share of all that was; 1 for a level that only asks for points or a boss.
    /// </summary>
    public double ShareLeft => leftToDoAtStart == 0 ? 1 : measure.CountLeftToDo() / (double)leftToDoAtStart;
}
