using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Builds a board that is written as text, with a bare screen, the level controller and the hint finder. Its cells and
/// things are made by the same code as those of levels. tests/boards/README.md explains the words.
/// </summary>
public sealed class BoardBuilder
{
    public const int DefaultMoves = 30;

    /// <summary>
    /// The words that set a board up. "set" and "text" can also stand between actions, and change the board then.
    /// </summary>
    private static readonly HashSet<string> SetUpWords =
    [
        "board", "codes", "colours", "level", "seed", "large", "stick", "teleport", "exit",
        "moves", "seconds", "mode", "objectives", "target", "orders", "refill",
        "set", "text",
    ];

    /// <summary>The lines of the case before its first action.</summary>
    private readonly List<CaseLine> setUp;

    private readonly LevelScreen screen;
    private readonly Board board;
    private readonly LevelReader reader;
    private readonly CaseGrid grid;

    private BoardBuilder(List<CaseLine> setUp)
    {
        this.setUp = setUp;
        screen = CaseScreen.Make();
        var panel = screen.LevelRoot!;
        var content = Templates.Load("Prefabs/GamePlay/Board")!.Spawn(panel);
        content.Name = "Board";
        var level = panel.Add<LevelController>();
        board = panel.Add<Board>();
        reader = panel.Add<LevelReader>();
        level.FindBoard();
        grid = new CaseGrid(board);
    }

    public static bool IsSetUp(string word) => SetUpWords.Contains(word);

    /// <summary>The seed of a case; 1 unless it names another.</summary>
    public static int SeedOf(BoardCase boardCase)
    {
        var seed = boardCase.Lines.Find(line => line.Word == "seed");
        return seed is null ? 1 : ParseNumber(seed.Arguments[0]);
    }

    public static Board Build(BoardCase boardCase)
    {
        var setUp = boardCase.Lines.TakeWhile(line => IsSetUp(line.Word)).ToList();
        var rows = setUp.Find(line => line.Word == "board")?.Rows ?? throw new FormatException($"{boardCase}: no board");
        if (rows.Count == 0 || rows.Exists(row => row.Length != rows[0].Length))
            throw new FormatException($"{boardCase}: the rows of the board differ in length");

        var level = setUp.Find(line => line.Word == "level");
        UserProfile.SetCurrentLevel(level is null ? 1 : ParseNumber(level.Arguments[0]));
        return new BoardBuilder(setUp).MakeBoard(rows);
    }

    private Board MakeBoard(List<string[]> rows)
    {
        grid.SetColours(FindLine("colours"), rows);
        // Some fields are lists from which things take what they hide, as they are made.
        SetFields();
        LayOut(rows);
        new CaseRules(board, screen).Set(setUp);
        // Others are counters, which the making has changed. So all are set once more.
        SetFields();
        SetTexts();
        StartPlay();
        return board;
    }

    /// <summary>Makes the cells with their objects, and what lies on several of them or between them.</summary>
    private void LayOut(List<string[]> rows)
    {
        var large = new CaseLargeThings(FindLines("large"));
        grid.MakeCells(rows, FindLine("codes")?.Rows, large);
        foreach (var line in FindLines("stick"))
            grid.AddStick(line.Arguments);
        grid.AddTeleports(FindLines("teleport"));
        large.Place(board);
        foreach (var line in FindLines("exit"))
            grid.AddExit(CellOf(board, line.Arguments[0]));
    }

    /// <summary>Does what a level does when the player may begin.</summary>
    private void StartPlay()
    {
        board.Grid.Complete();
        CaseScreen.AddRows(screen, board.Goals.Orders);
        board.GoalPanel.Open(screen.ObjectiveRoot);
        board.MineGroups.FindAll();
        SkipFirstSettling();
        // Specials that were made for the board have brought points.
        board.Score.ResetPoints();
        board.Score.Reveal();

        board.Object.Add<HintFinder>();
        EngineObject.Destroy(reader);
        InputController.Instance.EnableInput();
        board.LevelClock.StartTimer();
    }

    /// <summary>Nothing falls before the first move, though a new board would settle once.</summary>
    private void SkipFirstSettling()
    {
        board.Turn.EndFirstSettling();
        board.Turn.Finish();
        board.Unsettled.CancelFullFall();
    }

    private CaseLine? FindLine(string word) => setUp.Find(line => line.Word == word);

    private IEnumerable<CaseLine> FindLines(string word) => setUp.Where(line => line.Word == word);

    private void SetFields()
    {
        foreach (var line in FindLines("set"))
            NamedFields.Set(board, line.Arguments[0], line.Arguments[1]);
    }

    private void SetTexts()
    {
        foreach (var line in FindLines("text"))
            CasePiece.SetText(TextsAt(CellOf(board, line.Arguments[0])), line.Arguments[1], line.Arguments[2]);
    }

    /// <summary>The cell of a text "row,column".</summary>
    public static Cell CellOf(Board board, string place)
    {
        var parts = place.Split(',');
        return board.Grid.CellAt(ParseNumber(parts[0]), ParseNumber(parts[1])) ?? throw new FormatException($"no cell {place}");
    }

    /// <summary>What carries the texts at a cell: its object, or a cell like a tray itself.</summary>
    public static SceneObject TextsAt(Cell cell) => cell.Piece != null ? cell.Piece : cell.Tile;

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
