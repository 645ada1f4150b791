using System.Globalization;
using System.Text;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>Plays one random board and writes down what came of every move.</summary>
internal sealed class RecordedPlay
{
    private const float Timeout = 60;
    private const int FramesAtRest = 5;

    private readonly Stage stage;
    private readonly Random random;
    private readonly StringBuilder record = new();
    private readonly List<string> cleared = [];
    private GamePlay board = null!;

    private RecordedPlay(Stage stage, int seed)
    {
        this.stage = stage;
        random = new Random(seed);
    }

    static RecordedPlay()
    {
        StaticState.Watch(typeof(GamePlay).Assembly);
        Templates.Use(typeof(GamePlay).Assembly);
    }

    public static string Run(int seed, int moves)
    {
        using var stage = new Stage(StageOptions.Test with { Seed = seed });
        var play = new RecordedPlay(stage, seed);
        play.record.Append(CultureInfo.InvariantCulture, $"board {seed}\n");
        Log.Written += play.NoteError;
        BlockManager.Emptied += play.NoteCleared;
        try
        {
            play.Play(new RandomBoard(seed), moves);
        }
        catch (Exception fault)
        {
            while (fault.InnerException is { } inner) fault = inner;
            play.record.Append(CultureInfo.InvariantCulture, $"fault {fault.GetType().Name} {fault.Message.ReplaceLineEndings(" ")}\n");
        }
        finally
        {
            Log.Written -= play.NoteError;
            BlockManager.Emptied -= play.NoteCleared;
        }

        return play.record.ToString();
    }

    private void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error) record.Append("error ").Append(text.Split('\n')[0]).Append('\n');
    }

    private void NoteCleared(BlockManager cell, SceneObject left) => cleared.Add(cell.ToString());

    private void Play(RandomBoard written, int moves)
    {
        board = written.Build();
        stage.Step();
        NoteBoard("start");
        for (var i = 0; i < moves && !board.gameOver && !board.gameComplete; i++)
        {
            GamePlayUI.instance!.moveCount = 20;
            var move = i == 0 && written.HasBombPair ? $"swipe {board.Grid.RowCount - 1},0 right" : ChooseMove();
            CaseActions.Start(board, new CaseLine(0, move.Split(' ')[0], move.Split(' ')[1..]));
            Settle();
            NoteBoard($"move {i + 1} {move}");
        }

        if (board.gameOver) return;
        if (!board.gameComplete) Win();
        for (var end = stage.Time + Timeout; !(board.ClosingSequence.IsOver && InputController.canInput) && stage.Time < end;) stage.Step();
        NoteBoard("closed");
    }

    private void Win()
    {
        GamePlayUI.instance!.moveCount = 4;
        GamePlayUI.instance.updateMovesCountText(false);
        board.gameComplete = true;
        board.StartRoutine(board.afterMove(countMove: true));
    }

    /// <summary>Mostly a move that the hint finder knows, sometimes any swap, and sometimes a hit on an object that is no candy.</summary>
    private string ChooseMove()
    {
        var drawn = random.Next(10);
        var cells = board.Grid.CellsWhere(cell => cell.IsPlayable && cell._Candy != null);
        var objects = cells.FindAll(cell => !cell._Candy!.IsKind(ObjectKind.Candy));
        if (drawn < 3 && objects.Count > 0) return $"hit {objects[random.Next(objects.Count)]}";
        List<MatchMaker> offered = [.. Offers().SelectMany(list => list).Where(offer => offer.SwapingBlock is not null)];
        if (drawn < 8 && offered.Count > 0)
        {
            var move = offered[random.Next(offered.Count)];
            return Swipe(move.CurrentBlock, move.SwapingBlock!);
        }

        var from = cells[random.Next(cells.Count)];
        var to = from._AdjacentBlocks.FindAll(cell => cell.IsPlayable && cell._Candy != null);
        return to.Count == 0 ? $"hit {from}" : Swipe(from, to[random.Next(to.Count)]);
    }

    private static string Swipe(BlockManager from, BlockManager to) => $"swipe {from} " +
        (to == from._UpAdjacentBlock ? "up" : to == from._DownAdjacentBlock ? "down" : to == from._LeftAdjacentBlock ? "left" : "right");

    /// <summary>Until the player has had the board for some frames: a shuffle takes it back at once.</summary>
    private void Settle()
    {
        var end = stage.Time + Timeout;
        for (var open = 0; open < FramesAtRest && !board.gameOver && !board.gameComplete;)
        {
            stage.Step();
            // An ice bag may take the board in any of these frames.
            open = InputController.canInput ? open + 1 : 0;
            if (stage.Time > end) throw new InvalidOperationException("the input stays shut");
        }
    }

    private void NoteBoard(string when)
    {
        record.Append(CultureInfo.InvariantCulture, $"{when}: score {board.Score.Points} time {stage.Time:0.00} chance {Chance.Range(0, 1000000)}\n");
        foreach (var row in board.Grid.Rows) record.AppendJoin(' ', row.Select(Write)).Append('\n');
        record.Append("counted ").AppendJoin(' ', Order.All.Where(order => order.Counter(board) != 0)
            .Select(order => $"{order.Id}={order.Counter(board)}")).Append('\n');
        record.Append(CultureInfo.InvariantCulture, $"left {board.Jelly.Left} {board.Stones.Left} cleared ").AppendJoin(' ', cleared).Append('\n');
        cleared.Clear();
        if (board.gameOver || board.gameComplete) return;
        MatchIndicator.instance!.FindMoves();
        record.Append("hints ").AppendJoin(" | ", Offers().Select(list => string.Join(' ', list.Select(offer => $"{offer.CurrentBlock}>{offer.SwapingBlock}")))).Append('\n');
    }

    private static List<MatchMaker>[] Offers()
    {
        var finder = MatchIndicator.instance!;
        return [finder.PowerProbability, finder.ButterflyMatchProbalility, finder.BombMatchProbalility, finder.StripeMatchProbability,
            finder.NormalMatchProbability, finder.FourMatchProbability];
    }

    private static string Write(BlockManager cell) =>
        $"{cell._BlockType}/{CaseObject.Write(cell)}{(cell._Candy == null ? "" : cell._Candy.Name[cell._Candy.PlainName().Length..])}";
}
