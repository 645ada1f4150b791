using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a possible move to a player who waits, and has the board shuffled when none is left. This file keeps what the
/// search (HintFinder.Search.cs) has found; HintFinder.Cycle.cs says when it searches.
/// </summary>
public partial class HintFinder : Component
{
    public static HintFinder? Instance;

    // ---- What the last search found, by the shape that the move makes ----

    /// <summary>Moves that set off specials: two of them are swapped, or one is tapped.</summary>
    public List<PossibleMove> SpecialMoves { get; } = [];

    public List<PossibleMove> FiveInLineMoves { get; } = [];

    /// <summary>Two lines that meet in a corner.</summary>
    public List<PossibleMove> CornerMoves { get; } = [];

    public List<PossibleMove> FourInLineMoves { get; } = [];

    /// <summary>Three in a line. A move that makes a larger shape is here, too, once for each three.</summary>
    public List<PossibleMove> LineMoves { get; } = [];

    public List<PossibleMove> SquareMoves { get; } = [];

    /// <summary>
    /// The lines of three again, by the cell whose piece makes them. Together they may be a larger shape.
    /// </summary>
    private readonly List<CompletableLines> linesByCell = [];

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

    /// <summary>
    /// Notes at every cell which patterns fit into the grid there, so that a search need not look beyond the edges. The
    /// grid must be complete.
    /// </summary>
    public void NoteFittingPatterns()
    {
        var board = Board.Instance;
        if (board == null)
            return;
        foreach (var cell in board.Grid)
            cell.NotePatterns(PatternsAt(cell, MovePattern.Lines), PatternsAt(cell, MovePattern.Squares));
    }

    private static List<int> PatternsAt(Cell cell, MovePattern[] patterns)
    {
        var board = Board.Instance!;
        List<int> fitting = [];
        for (var i = 0; i < patterns.Length; i++)
            if (patterns[i].Fits(cell.Row, cell.Column, board.Grid.RowCount, board.Grid.ColumnCount))
                fitting.Add(i);
        return fitting;
    }
}
