using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Builds a board that is written as text, with the same code that builds levels: the screen with its rows, the level
/// controller, the board and the hint finder. tests/boards/README.md explains the words.
/// </summary>
public sealed partial class BoardBuilder
{
    /// <summary>The words that set a board up. "set" and "text" only do so before the first action.</summary>
    private static readonly HashSet<string> SetUpWords =
    [
        "board", "codes", "colours", "level", "seed", "large", "stick", "teleport", "exit",
        "moves", "seconds", "mode", "objectives", "target", "orders", "refill",
        "set", "text",
    ];

    /// <summary>The lines of the case before its first action.</summary>
    private readonly List<CaseLine> setUp;

    private readonly LevelScreen screen;
    private readonly LevelController level;
    private readonly Board board;
    private readonly LevelReader reader;

    private BoardBuilder(List<CaseLine> setUp)
    {
        this.setUp = setUp;
        var root = new SceneObject("GamePlay");
        screen = root.Add<LevelScreen>();
        screen.ObjectiveRoot = new SceneObject("ObjectiveRoot", root);
        screen.MovesText = new SceneObject("txtMoves", root).Add<TextView>();
        screen.ScoreText = new SceneObject("txtScore", root).Add<TextView>();
        screen.LevelRoot = new SceneObject("GamePlayRootPanel", root);
        screen.MarkOpened();

        var panel = screen.LevelRoot;
        var content = Templates.Load("Prefabs/GamePlay/Board")!.Spawn(panel);
        content.Name = "Board";
        level = panel.Add<LevelController>();
        board = panel.Add<Board>();
        reader = panel.Add<LevelReader>();
        level.FindBoard();
    }

    public static bool IsSetUp(string word) => SetUpWords.Contains(word);

    /// <summary>The seed of a case; 1 unless it names another.</summary>
    public static int SeedOf(BoardCase from)
    {
        var seed = from.Lines.Find(line => line.Word == "seed");
        return seed is null ? 1 : Number(seed.Arguments[0]);
    }

    public static Board Build(BoardCase from)
    {
        var setUp = from.Lines.TakeWhile(line => IsSetUp(line.Word)).ToList();
        var rows = setUp.Find(line => line.Word == "board")?.Rows ?? throw new FormatException($"{from}: no board");
        if (rows.Count == 0 || rows.Exists(row => row.Length != rows[0].Length))
            throw new FormatException($"{from}: the rows of the board differ in length");

        var level = setUp.Find(line => line.Word == "level");
        UserProfile.SetCurrentLevel(level is null ? 1 : Number(level.Arguments[0]));
        return new BoardBuilder(setUp).Build(rows);
    }

    private Board Build(List<string[]> rows)
    {
        SetColours(Line("colours"), rows);
        // Things take what they hide from lists of the board: those must be set before. Building changes counters of
        // the board: those must be set after it.
        SetFields();
        BuildLevel(rows);
        SetFields();
        foreach (var line in Lines("text"))
            CasePiece.SetText(TextsAt(CellOf(board, line.Arguments[0])), line.Arguments[1], line.Arguments[2]);
        HandOver();
        return board;
    }

    private void BuildLevel(List<string[]> rows)
    {
        var large = new CaseLargeThings(Lines("large"));
        BuildGrid(rows, Line("codes")?.Rows, large);
        foreach (var line in Lines("stick"))
            AddStick(line.Arguments);
        AddTeleports(Lines("teleport"));
        SetRules();
        large.Place(board);
        foreach (var line in Lines("exit"))
            AddExit(CellOf(board, line.Arguments[0]));
    }

    private CaseLine? Line(string word) => setUp.Find(line => line.Word == word);

    private IEnumerable<CaseLine> Lines(string word) => setUp.Where(line => line.Word == word);

    private void SetFields()
    {
        foreach (var line in Lines("set"))
            SetField(board, line.Arguments[0], line.Arguments[1]);
    }

    /// <summary>The cell of a text "row,column".</summary>
    public static Cell CellOf(Board board, string place)
    {
        var parts = place.Split(',');
        return board.Grid.CellAt(Number(parts[0]), Number(parts[1])) ?? throw new FormatException($"no cell {place}");
    }

    /// <summary>What carries the texts at a cell: its object, or a cell like a tray itself.</summary>
    public static SceneObject TextsAt(Cell cell) => cell.Piece != null ? cell.Piece : cell.Tile;

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
