using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which moves the board offers, shows one to a player who waits, and calls for a shuffle when none is left. The
/// search is in HintFinder.Search.cs, its timing in HintFinder.Cycle.cs.
/// </summary>
public partial class HintFinder : Component
{
    public static HintFinder? Instance;

    // ---- What the last search found, by the shape that the move makes ----

    public List<CompletableLines> LinesByCell = [];
    public List<PossibleMove> SpecialMoves = [], FiveInLineMoves = [], CornerMoves = [],
        FourInLineMoves = [], LineMoves = [], SquareMoves = [];

    /// <summary>The move that is or was shown last.</summary>
    public PossibleMove? PossibleMove;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second hint finder was added while one is alive");
            Destroy(this);
            return;
        }

        Instance = this;
    }

    protected override void OnEnable() => CallLater(nameof(NoteFittingPatterns), 1);

    /// <summary>Notes at every cell which patterns fit into the grid; the grid must be complete.</summary>
    public void NoteFittingPatterns()
    {
        var board = Board.Instance;
        if (board == null) return;
        foreach (var cell in board.Grid)
        {
            cell.LinePatterns = PatternsAt(cell, MovePattern.Lines);
            cell.SquarePatterns = PatternsAt(cell, MovePattern.Squares);
        }
    }

    private static List<int> PatternsAt(Cell cell, MovePattern[] patterns)
    {
        var board = Board.Instance!;
        List<int> fitting = [];
        for (var i = 0; i < patterns.Length; i++)
            if (patterns[i].Fits(cell.Row, cell.Column, board.Grid.RowCount, board.Grid.ColumnCount)) fitting.Add(i);
        return fitting;
    }
}
