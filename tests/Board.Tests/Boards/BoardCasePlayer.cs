using System.Globalization;
using System.Reflection;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A case did not come out as written; the text says where, and how the board stands.</summary>
public sealed class BoardCaseFailure(string text) : Exception(text);

/// <summary>
/// Plays the lines of a case on a stage: actions through the game's own routines, then what is expected of them.
/// "until fall" needs to know when the first cleared cell is refilled, so such a case is played once more and stopped
/// in the frame before: with one seed everything comes again.
/// </summary>
internal sealed class BoardCasePlayer(BoardCase played, Stage stage, List<long> falls)
{
    private const float Timeout = 60;

    private readonly List<(Cell Cell, SceneObject Object)> left = [];
    private readonly List<Cell> cleared = [];
    private Board board = null!;
    private int fallsSeen;

    /// <summary>Thrown when a fall was found; the case is to be played again with the frame in the list.</summary>
    internal sealed class PlayAgain : Exception;

    internal void Play()
    {
        Cell.Emptied += Note;
        try
        {
            board = BoardBuilder.Build(played);
            stage.Step();
            var lines = played.Lines.SkipWhile(line => BoardBuilder.IsSetUp(line.Word)).ToList();
            for (var i = 0; i < lines.Count; i++)
            {
                Run(lines[i], () => Do(lines[i]));
                var next = i + 1 < lines.Count ? lines[i + 1].Word : "";
                if (CaseActions.IsAction(lines[i].Word) && next is not ("until" or "wait" or "settle"))
                    Run(lines[i], Settle);
            }
        }
        finally
        {
            Cell.Emptied -= Note;
        }
    }

    private void Run(CaseLine line, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e) when (e is not PlayAgain)
        {
            var reason = e is BoardCaseFailure or FormatException ? e.Message : e.ToString();
            throw new BoardCaseFailure($"{played.Name}\n{played.File}:{line.Number}: {line}\n{reason}\n\n{Draw()}");
        }
    }

    private void Do(CaseLine line)
    {
        if (CaseActions.IsAction(line.Word))
        {
            left.Clear();
            cleared.Clear();
            CaseActions.Start(board, line);
            return;
        }

        var words = line.Arguments;
        switch (line.Word)
        {
            case "wait":
                for (var end = stage.Time + Decimal(words[0]) - 1e-4; stage.Time < end;)
                    Step();
                break;
            case "settle":
                Settle();
                break;
            case "until":
                if (words is not ["fall"])
                    throw new FormatException("only \"until fall\" is known");
                UntilFall();
                break;
            case "set":
                BoardBuilder.SetField(board, words[0], words[1]);
                break;
            default:
                Expect(line.Word, words, line.Rows);
                break;
        }
    }

    // ---- Time ----

    private void Step()
    {
        stage.Step();
        // What another cell took in the same frame has fallen or was swapped; the rest left the board.
        foreach (var (cell, piece) in left)
            if (!ReferenceEquals(board.Grid.FindCell(piece)?.Piece, piece))
                cleared.Add(cell);
        left.Clear();
    }

    private void Note(Cell cell, SceneObject piece) => left.Add((cell, piece));

    private bool IsOver => board.IsGameOver || board.IsWinSettled || board.ClosingSequence.IsOver;

    private void Settle()
    {
        for (var end = stage.Time + Timeout; stage.Time < end; Step())
            if (InputController.IsInputEnabled || IsOver)
                return;
        throw new BoardCaseFailure("the board never came to rest");
    }

    private void UntilFall()
    {
        if (fallsSeen < falls.Count)
        {
            while (stage.Frame < falls[fallsSeen])
                Step();
            fallsSeen++;
            return;
        }

        for (var end = stage.Time + Timeout; stage.Time < end; Step())
        {
            if (!cleared.Exists(cell => cell.Piece != null))
                continue;
            falls.Add(stage.Frame - 1);
            throw new PlayAgain();
        }

        throw new BoardCaseFailure("no cleared cell was ever refilled");
    }

    // ---- Expectations ----

    private void Expect(string word, string[] words, List<string[]> rows)
    {
        switch (word)
        {
            case "score":
                Same(words[0], board.Score.Points);
                break;
            case "moves":
                Same(words[0], LevelScreen.Instance!.MovesLeft);
                break;
            case "input":
                Same(words[0], InputController.IsInputEnabled ? "open" : "closed");
                break;
            case "won":
                if (!board.IsWon && !board.ClosingSequence.IsOver)
                    throw new BoardCaseFailure("the level is not won");
                break;
            case "lost":
                if (!board.IsGameOver)
                    throw new BoardCaseFailure("the level is not lost");
                break;
            case "at":
                ExpectCell(BoardBuilder.CellOf(board, words[0]), words[1..]);
                break;
            case "text":
                Same(
                    words[2],
                    BoardBuilder.TextsAt(BoardBuilder.CellOf(board, words[0])).TextOf(words[1]) is { } text
                        ? text.Text
                        : "no such text"
                );
                break;
            case "shows":
                ExpectBoard(rows);
                break;
            case "cleared":
                Same(string.Join(' ', words), string.Join(' ', cleared));
                break;
            case "field":
                Same(words.ElementAtOrDefault(1) ?? "", BoardBuilder.ReadField(board, words[0]));
                break;
            case "counted":
                foreach (var order in words.Select(word => word.Split('=')))
                    Same(order[1], board.Counted(OrderNamed(order[0])), order[0]);
                break;
            default:
                throw new FormatException($"\"{word}\" is no word of a case, or stands after the first action");
        }
    }

    /// <param name="name">Of a constant of <see cref="OrderId"/>.</param>
    private static int OrderNamed(string name)
    {
        const BindingFlags any = BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase;
        var order = typeof(OrderId).GetField(name, any) ?? throw new FormatException($"there is no order {name}");
        return (int)order.GetRawConstantValue()!;
    }

    private static void ExpectCell(Cell cell, string[] words)
    {
        var piece = cell.Piece;
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == "empty")
            {
                if (piece != null)
                    throw new BoardCaseFailure($"{cell} holds {CasePiece.Write(cell)}");
                continue;
            }

            var what = words[i++];
            if (i == words.Length)
                throw new FormatException($"\"{what}\" needs a value");
            if (what == "code")
                Same(words[i], cell.Code, what);
            else if (piece == null)
                throw new BoardCaseFailure($"{cell} is empty");
            else if (what == "kind")
                Same(words[i], piece.Kind(), what);
            else if (what == "colour")
                Same(words[i], piece.Colour(), what);
            else if (what == "count")
                Same(words[i], CasePiece.CountOf(piece) is { } count ? count : "none", what);
            else
                throw new FormatException($"\"{what}\" is nothing that a cell has");
        }
    }

    private void ExpectBoard(List<string[]> rows)
    {
        for (var row = 0; row < rows.Count; row++)
            for (var column = 0; column < rows[row].Length; column++)
                if (!CasePiece.Fits(rows[row][column], board.Grid[row, column]))
                    throw new BoardCaseFailure(
                        $"{row},{column} shows {CasePiece.Write(board.Grid[row, column])}"
                            + $" instead of {rows[row][column]}"
                    );
    }

    private static void Same(string expected, object found, string what = "it")
    {
        var text = Convert.ToString(found, CultureInfo.InvariantCulture);
        if (text != expected)
            throw new BoardCaseFailure($"{what} is {text} instead of {expected}");
    }

    private static double Decimal(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>The board as it is, written like a case.</summary>
    private string Draw()
    {
        if (board == null)
            return "(no board)";
        var text = new StringBuilder("board\n");
        foreach (var row in board.Grid.Rows)
            text.AppendJoin(' ', row.Select(cell => CasePiece.Write(cell).PadRight(4))).Append('\n');
        text.Append("codes\n");
        foreach (var row in board.Grid.Rows)
            text.AppendJoin(' ', row.Select(cell => $"{cell.Code,2}")).Append('\n');
        text.Append(
            CultureInfo.InvariantCulture,
            $"score {board.Score.Points}\nmoves {LevelScreen.Instance!.MovesLeft}\n"
        );
        text.Append(InputController.IsInputEnabled ? "input open\n" : "input closed\n");
        return text.Append("cleared ").AppendJoin(' ', cleared).ToString();
    }
}
