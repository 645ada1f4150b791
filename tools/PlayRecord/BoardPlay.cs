using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>Plays random moves on a random board, and writes down what the board looks like after each.</summary>
internal sealed class BoardPlay
{
    /// <summary>Seconds of the game after which it counts as stuck.</summary>
    private const float Timeout = 60;

    private readonly Stage stage;
    private readonly Random random;
    private readonly PlayLog log;
    private readonly Board board;
    private readonly bool hasBombPair;

    /// <summary>Cells that have lost their piece since the board was last written down, one after the other.</summary>
    private readonly List<string> clearedCells = [];

    static BoardPlay()
    {
        StaticState.Watch(typeof(Board).Assembly);
        Templates.RegisterComponents(typeof(Board).Assembly);
    }

    private BoardPlay(Stage stage, int seed, PlayLog log)
    {
        (this.stage, this.log) = (stage, log);
        random = new Random(seed);
        // The stage takes off all listeners when it ends.
        Cell.Emptied += (cell, _) => clearedCells.Add(cell.ToString());
        var randomBoard = new RandomBoard(seed);
        board = randomBoard.Build();
        hasBombPair = randomBoard.HasBombPair;
    }

    /// <returns>The lines for the record.</returns>
    internal static string Run(int seed, int moveCount)
    {
        using var stage = new Stage(StageOptions.Test with { Seed = seed });
        using var log = new PlayLog($"{seed}");
        try
        {
            new BoardPlay(stage, seed, log).Play(moveCount);
        }
        catch (Exception e)
        {
            var cause = e.GetBaseException();
            log.Add($"fault {cause.GetType().Name} {cause.Message.ReplaceLineEndings(" ")}");
        }

        return log.ToString();
    }

    private void Play(int moveCount)
    {
        stage.Step();
        WriteBoard("start");
        for (var number = 1; number <= moveCount && !IsOver; number++)
        {
            // Never the last moves, which would end the level.
            LevelScreen.Instance!.Moves.SetLeft(20);
            var move = number == 1 && hasBombPair ? SwapBombPair() : ChooseMove();
            var words = move.Split(' ');
            CaseActions.Start(board, new CaseLine(Number: 0, words[0], words[1..]));
            WaitForRest();
            WriteBoard($"{Comparison.MomentWord} {number} {move}");
        }

        if (board.IsGameOver)
            return;
        if (!board.IsWon)
            Win();
        WaitForEnd();
        WriteBoard("closed");
    }

    private bool IsOver => board.IsGameOver || board.IsWon;

    /// <summary>Ends the level with some moves left, which the game turns into special sweets.</summary>
    private void Win()
    {
        LevelScreen.Instance!.Moves.SetLeft(4);
        LevelScreen.Instance.OnMoveStarted();
        board.Outcome.Win();
        board.StartRoutine(board.EndMove(countMove: true));
    }

    // ---- Moves, as a BoardCase writes them ----

    private string SwapBombPair() => $"swipe {board.Grid.RowCount - 1},0 right";

    /// <summary>
    /// Most often a move that the game could show as a hint, else any swap, or a hit on a piece that is no sweet.
    /// </summary>
    private string ChooseMove()
    {
        var choice = random.Next(10);
        var cells = board.Grid.CellsWhere(HasPiece);
        var others = cells.FindAll(cell => !cell.Piece!.IsKind(PieceKind.Sweet));
        if (choice < 3 && others.Count > 0)
            return $"hit {others[random.Next(others.Count)]}";
        var hints = board.MoveSearch.AllMoves.SelectMany(list => list).Where(hint => hint.To is not null).ToList();
        if (choice < 8 && hints.Count > 0)
        {
            var hint = hints[random.Next(hints.Count)];
            return Swipe(hint.From, hint.To!);
        }

        var from = cells[random.Next(cells.Count)];
        var neighbours = from.Neighbours.Where(HasPiece).ToList();
        return neighbours.Count == 0 ? $"hit {from}" : Swipe(from, neighbours[random.Next(neighbours.Count)]);
    }

    private static bool HasPiece(Cell cell) => cell.IsPlayable && cell.Piece != null;

    private static string Swipe(Cell from, Cell to)
    {
        var direction =
            to == from.Up ? "up"
            : to == from.Down ? "down"
            : to == from.Left ? "left"
            : "right";
        return $"swipe {from} {direction}";
    }

    // ---- Waiting ----

    /// <summary>
    /// Waits until the player could make the next move. The input may open for a few frames only, before a shuffle or
    /// an ice bag shuts it again.
    /// </summary>
    private void WaitForRest()
    {
        const int framesAtRest = 5;
        var end = stage.Time + Timeout;
        var openFrames = 0;
        while (openFrames < framesAtRest && !IsOver)
        {
            stage.Step();
            openFrames = InputController.IsInputEnabled ? openFrames + 1 : 0;
            if (stage.Time > end)
                throw new InvalidOperationException("the input stays shut");
        }
    }

    private void WaitForEnd()
    {
        var end = stage.Time + Timeout;
        while (stage.Time < end && !(board.ClosingSequence.IsOver && InputController.IsInputEnabled))
            stage.Step();
    }

    // ---- Writing the board down ----

    private void WriteBoard(string when)
    {
        // The next random number is another one if the game has drawn more or fewer than before.
        var chance = Chance.Range(0, 1000000);
        log.Add($"{when}: score {board.Score.Points} time {stage.Time:0.00} chance {chance}");
        foreach (var row in board.Grid.Rows)
            log.Add(string.Join(' ', row.Select(Write)));
        var counts = Order.All.Select(order => (order.Id, order.TallyOn(board).Count)).Where(order => order.Count != 0);
        log.Add($"counted {string.Join(' ', counts.Select(order => $"{order.Id}={order.Count}"))}");
        log.Add($"left {board.Jelly.LayersLeft} {board.Stones.HitsLeft} cleared {string.Join(' ', clearedCells)}");
        clearedCells.Clear();
        if (!IsOver)
            WriteHints();
    }

    /// <summary>
    /// The cell's code and its piece, such as "3:1" (<see cref="CasePiece"/>). An ending of the piece's name follows,
    /// as that keeps it from matches.
    /// </summary>
    private static string Write(Cell cell)
    {
        var ending = cell.Piece == null ? "" : cell.Piece.Name[cell.Piece.PlainName().Length..];
        return $"{cell.Code}/{CasePiece.Write(cell)}{ending}";
    }

    private void WriteHints()
    {
        board.MoveSearch.Search();
        var lists = board.MoveSearch.AllMoves.Select(list =>
            string.Join(' ', list.Select(hint => $"{hint.From}>{hint.To}"))
        );
        log.Add($"hints {string.Join(" | ", lists)}");
    }
}
