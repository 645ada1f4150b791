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
    private Board board = null!;

    private RecordedPlay(Stage stage, int seed)
    {
        this.stage = stage;
        random = new Random(seed);
    }

    static RecordedPlay()
    {
        StaticState.Watch(typeof(Board).Assembly);
        Templates.RegisterComponents(typeof(Board).Assembly);
    }

    public static string Run(int seed, int moves)
    {
        using var stage = new Stage(StageOptions.Test with { Seed = seed });
        var play = new RecordedPlay(stage, seed);
        play.record.Append(CultureInfo.InvariantCulture, $"board {seed}\n");
        Log.Written += play.NoteError;
        Cell.Emptied += play.NoteCleared;
        try
        {
            play.Play(new RandomBoard(seed), moves);
        }
        catch (Exception fault)
        {
            while (fault.InnerException is { } inner)
                fault = inner;
            play.record.Append(
                CultureInfo.InvariantCulture,
                $"fault {fault.GetType().Name} {fault.Message.ReplaceLineEndings(" ")}\n"
            );
        }
        finally
        {
            Log.Written -= play.NoteError;
            Cell.Emptied -= play.NoteCleared;
        }

        return play.record.ToString();
    }

    private void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            record.Append("error ").Append(text.Split('\n')[0]).Append('\n');
    }

    private void NoteCleared(Cell cell, SceneObject left) => cleared.Add(cell.ToString());

    private void Play(RandomBoard written, int moves)
    {
        board = written.Build();
        stage.Step();
        NoteBoard("start");
        for (var i = 0; i < moves && !board.IsGameOver && !board.IsWon; i++)
        {
            LevelScreen.Instance!.Moves.SetLeft(20);
            var move = i == 0 && written.HasBombPair ? $"swipe {board.Grid.RowCount - 1},0 right" : ChooseMove();
            CaseActions.Start(board, new CaseLine(0, move.Split(' ')[0], move.Split(' ')[1..]));
            Settle();
            NoteBoard($"move {i + 1} {move}");
        }

        if (board.IsGameOver)
            return;
        if (!board.IsWon)
            Win();
        for (
            var end = stage.Time + Timeout;
            !(board.ClosingSequence.IsOver && InputController.IsInputEnabled) && stage.Time < end;

        )
            stage.Step();
        NoteBoard("closed");
    }

    private void Win()
    {
        LevelScreen.Instance!.Moves.SetLeft(4);
        LevelScreen.Instance.OnMoveStarted();
        board.Outcome.Win();
        board.StartRoutine(board.EndMove(countMove: true));
    }

    /// <summary>
    /// Mostly a move that the hint finder knows, sometimes any swap, and sometimes a hit on a piece that is no sweet.
    /// </summary>
    private string ChooseMove()
    {
        var drawn = random.Next(10);
        var cells = board.Grid.CellsWhere(cell => cell.IsPlayable && cell.Piece != null);
        var objects = cells.FindAll(cell => !cell.Piece!.IsKind(PieceKind.Sweet));
        if (drawn < 3 && objects.Count > 0)
            return $"hit {objects[random.Next(objects.Count)]}";
        List<PossibleMove> offered =
        [
            .. board.MoveSearch.AllMoves.SelectMany(list => list).Where(offer => offer.To is not null),
        ];
        if (drawn < 8 && offered.Count > 0)
        {
            var move = offered[random.Next(offered.Count)];
            return Swipe(move.From, move.To!);
        }

        var from = cells[random.Next(cells.Count)];
        var to = from.Neighbours.Where(cell => cell.IsPlayable && cell.Piece != null).ToList();
        return to.Count == 0 ? $"hit {from}" : Swipe(from, to[random.Next(to.Count)]);
    }

    private static string Swipe(Cell from, Cell to) =>
        $"swipe {from} "
        + (
            to == from.Up ? "up"
            : to == from.Down ? "down"
            : to == from.Left ? "left"
            : "right"
        );

    /// <summary>Until the player has had the board for some frames: a shuffle takes it back at once.</summary>
    private void Settle()
    {
        var end = stage.Time + Timeout;
        for (var open = 0; open < FramesAtRest && !board.IsGameOver && !board.IsWon;)
        {
            stage.Step();
            // An ice bag may take the board in any of these frames.
            open = InputController.IsInputEnabled ? open + 1 : 0;
            if (stage.Time > end)
                throw new InvalidOperationException("the input stays shut");
        }
    }

    private void NoteBoard(string when)
    {
        record.Append(
            CultureInfo.InvariantCulture,
            $"{when}: score {board.Score.Points} time {stage.Time:0.00} chance {Chance.Range(0, 1000000)}\n"
        );
        foreach (var row in board.Grid.Rows)
            record.AppendJoin(' ', row.Select(Write)).Append('\n');
        record
            .Append("counted ")
            .AppendJoin(
                ' ',
                Order
                    .All.Where(order => order.TallyOn(board).Count != 0)
                    .Select(order => $"{order.Id}={order.TallyOn(board).Count}")
            )
            .Append('\n');
        record
            .Append(CultureInfo.InvariantCulture, $"left {board.Jelly.LayersLeft} {board.Stones.HitsLeft} cleared ")
            .AppendJoin(' ', cleared)
            .Append('\n');
        cleared.Clear();
        if (board.IsGameOver || board.IsWon)
            return;
        board.MoveSearch.Search();
        record
            .Append("hints ")
            .AppendJoin(
                " | ",
                board.MoveSearch.AllMoves.Select(list =>
                    string.Join(' ', list.Select(offer => $"{offer.From}>{offer.To}"))
                )
            )
            .Append('\n');
    }

    private static string Write(Cell cell) =>
        $"{cell.Code}/{CasePiece.Write(cell)}{(cell.Piece == null ? "" : cell.Piece.Name[cell.Piece.PlainName().Length..])}";
}
