using System.Globalization;
using System.Reflection;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A case did not come out as written; the text says where, and how the board stands.</summary>
public sealed class BoardCaseFailure(string text) : Exception(text);

/// <summary>
/// Plays the lines of a case on a stage: actions through the game's own routines, then what is expected of them.
/// "until fall" stops in the frame before the first cleared cell is refilled. That frame is only known once it has
/// passed. So the player notes it and throws <see cref="PlayAgain"/>, and whoever plays the case begins it anew with a
/// new player: with one seed everything comes again.
/// </summary>
/// <param name="falls">The frames before the falls that were found in earlier plays of this case.</param>
internal sealed class BoardCasePlayer(BoardCase played, Stage stage, List<long> falls)
{
    private const float Timeout = 60;

    /// <summary>Cells that were emptied in this frame, with what stood there.</summary>
    private readonly List<(Cell Cell, SceneObject Object)> emptied = [];

    /// <summary>Cells whose objects have left the board since the last action.</summary>
    private readonly List<Cell> cleared = [];
    private Board board = null!;

    /// <summary>How many "until fall" this play has passed.</summary>
    private int fallsPassed;

    /// <summary>Thrown when a fall was found; the case is to be played again with the frame in the list.</summary>
    internal sealed class PlayAgain : Exception;

    internal void Play()
    {
        Cell.Emptied += NoteEmptied;
        try
        {
            board = BoardBuilder.Build(played);
            stage.Step();
            var lines = played.Lines.SkipWhile(line => BoardBuilder.IsSetUp(line.Word)).ToList();
            for (var i = 0; i < lines.Count; i++)
            {
                var line = lines[i];
                TellFailureOf(line, () => Play(line));
                // After an action the board comes to rest, unless the case says when to look at it.
                var next = i + 1 < lines.Count ? lines[i + 1].Word : "";
                if (CaseActions.IsAction(line.Word) && next is not ("until" or "wait" or "settle"))
                    TellFailureOf(line, Settle);
            }
        }
        finally
        {
            Cell.Emptied -= NoteEmptied;
        }
    }

    /// <summary>What goes wrong in the step is told with its line and the board.</summary>
    private void TellFailureOf(CaseLine line, Action step)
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

    private void Play(CaseLine line)
    {
        if (CaseActions.IsAction(line.Word))
        {
            emptied.Clear();
            cleared.Clear();
            CaseActions.Start(board, line);
            return;
        }

        var words = line.Arguments;
        switch (line.Word)
        {
            case "wait":
                WaitSeconds(double.Parse(words[0], CultureInfo.InvariantCulture));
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
                NamedFields.Set(board, words[0], words[1]);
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
        foreach (var (cell, piece) in emptied)
            if (!board.Grid.Any(other => ReferenceEquals(other.Piece, piece)))
                cleared.Add(cell);
        emptied.Clear();
    }

    private void NoteEmptied(Cell cell, SceneObject piece) => emptied.Add((cell, piece));

    private void WaitSeconds(double seconds)
    {
        // Sums of frames may miss the end by a rounding error, and would take a frame too many.
        const double tolerance = 1e-4;
        var end = stage.Time + seconds - tolerance;
        while (stage.Time < end)
            Step();
    }

    private bool IsOver => board.IsGameOver || board.IsWinFinal || board.ClosingSequence.IsOver;

    private void Settle()
    {
        for (var end = stage.Time + Timeout; stage.Time < end; Step())
            if (InputController.IsInputEnabled || IsOver)
                return;
        throw new BoardCaseFailure("the board never came to rest");
    }

    /// <summary>
    /// Stops in the frame before a fall. That frame is only known once the fall has begun: then the case is played
    /// again.
    /// </summary>
    private void UntilFall()
    {
        if (fallsPassed < falls.Count)
        {
            while (stage.Frame < falls[fallsPassed])
                Step();
            fallsPassed++;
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
                ExpectSame(words[0], board.Score.Points, "the score");
                break;
            case "moves":
                ExpectSame(words[0], LevelScreen.Instance!.MovesLeft, "the number of moves");
                break;
            case "input":
                ExpectSame(words[0], InputController.IsInputEnabled ? "open" : "closed", "the input");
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
                ExpectText(place: words[0], part: words[1], expected: words[2]);
                break;
            case "shows":
                ExpectBoard(rows);
                break;
            case "cleared":
                ExpectSame(string.Join(' ', words), string.Join(' ', cleared), "what was cleared");
                break;
            case "field":
                ExpectSame(words.ElementAtOrDefault(1) ?? "", NamedFields.Read(board, words[0]), words[0]);
                break;
            case "counted":
                foreach (var order in words.Select(word => word.Split('=')))
                    ExpectSame(order[1], board.Counted(OrderNamed(order[0])), order[0]);
                break;
            default:
                throw new FormatException($"\"{word}\" is no word of a case, or stands after the first action");
        }
    }

    private void ExpectText(string place, string part, string expected)
    {
        var text = BoardBuilder.TextsAt(BoardBuilder.CellOf(board, place)).FindText(part);
        ExpectSame(expected, text is null ? "no such text" : text.Text, $"{part} on {place}");
    }

    /// <param name="name">Of a constant of <see cref="OrderId"/>.</param>
    private static int OrderNamed(string name)
    {
        const BindingFlags any = BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase;
        var order = typeof(OrderId).GetField(name, any) ?? throw new FormatException($"there is no order {name}");
        return (int)order.GetRawConstantValue()!;
    }

    /// <param name="words">"empty", or pairs like "kind 47 colour 3".</param>
    private static void ExpectCell(Cell cell, string[] words)
    {
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out var what))
            if (what == "empty")
                ExpectEmpty(cell);
            else if (rest.TryDequeue(out var value))
                ExpectOnCell(cell, what, value);
            else
                throw new FormatException($"\"{what}\" needs a value");
    }

    private static void ExpectEmpty(Cell cell)
    {
        if (cell.Piece != null)
            throw new BoardCaseFailure($"{cell} holds {CasePiece.Write(cell)}");
    }

    private static void ExpectOnCell(Cell cell, string what, string value)
    {
        if (what == "code")
        {
            ExpectSame(value, cell.Code, what);
            return;
        }

        var piece = cell.Piece;
        if (piece == null)
            throw new BoardCaseFailure($"{cell} is empty");
        object found = what switch
        {
            "kind" => piece.Kind(),
            "colour" => piece.Colour(),
            "count" => CasePiece.CountOf(piece) is { } count ? count : "none",
            _ => throw new FormatException($"\"{what}\" is nothing that a cell has"),
        };
        ExpectSame(value, found, what);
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

    private static void ExpectSame(string expected, object found, string what)
    {
        var text = Convert.ToString(found, CultureInfo.InvariantCulture);
        if (text != expected)
            throw new BoardCaseFailure($"{what} is {text} instead of {expected}");
    }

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
