using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which moves the board offers, shows one to a player who waits, and calls for a shuffle when none is left. The
/// search is in MatchIndicator.Search.cs, its timing in MatchIndicator.Cycle.cs.
/// </summary>
public partial class MatchIndicator : Component
{
    public static MatchIndicator? instance;

    public bool isSoundPlayed;
    public int randomNo;

    // ---- What the last search found, by the shape that the move makes ----

    public List<BlockprobabilityManager> BlockMatchProbability = [];
    public List<MatchMaker> PowerProbability = [], ButterflyMatchProbalility = [], BombMatchProbalility = [],
        StripeMatchProbability = [], NormalMatchProbability = [], FourMatchProbability = [];

    /// <summary>The move that is or was shown last.</summary>
    public MatchMaker? possibleMovee;

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second hint finder was added while one is alive");
            Destroy(this);
            return;
        }

        instance = this;
    }

    protected override void OnEnable() => CallLater(nameof(initPossibleMoveChecker), 1);

    /// <summary>Notes at every cell which patterns fit into the grid; the grid must be complete.</summary>
    public void initPossibleMoveChecker()
    {
        var board = GamePlay.instance;
        if (board == null) return;
        foreach (var cell in board.Grid)
        {
            cell._PossibleMoves = PatternsAt(cell, MovePattern.Lines);
            cell._FourPossibleMoves = PatternsAt(cell, MovePattern.Squares);
        }
    }

    private static List<int> PatternsAt(BlockManager cell, MovePattern[] patterns)
    {
        var board = GamePlay.instance!;
        List<int> fitting = [];
        for (var i = 0; i < patterns.Length; i++)
            if (patterns[i].Fits(cell._RowID, cell._ColumnID, board.Grid.RowCount, board.Grid.ColumnCount)) fitting.Add(i);
        return fitting;
    }
}
