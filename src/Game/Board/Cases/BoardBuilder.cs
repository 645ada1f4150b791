using System.Globalization;
using System.Numerics;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Builds a board that is written as text, with the same code that builds levels: the screen with its rows, the level
/// controller, the board and the hint finder. tests/boards/README.md explains the words.
/// </summary>
public sealed partial class BoardBuilder
{
    public const int DefaultMoves = 30;
    private const int DefaultColours = 4;

    private static readonly Dictionary<string, int> ObjectiveNames = typeof(Objective)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(
            field => field.Name,
            field => (int)field.GetRawConstantValue()!,
            StringComparer.OrdinalIgnoreCase
        );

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

    /// <summary>The words that belong to the set-up; "set" and "text" only do so before the first action.</summary>
    public static bool IsSetUp(string word) =>
        word
            is "board"
                or "codes"
                or "colours"
                or "moves"
                or "seconds"
                or "level"
                or "mode"
                or "objectives"
                or "target"
                or "orders"
                or "refill"
                or "seed"
                or "teleport"
                or "stick"
                or "large"
                or "exit"
                or "set"
                or "text";

    /// <summary>The seed of a case; 1 unless it names another.</summary>
    public static int SeedOf(BoardCase from) =>
        from.Lines.Find(line => line.Word == "seed") is { } seed ? Number(seed.Arguments[0]) : 1;

    public static Board Build(BoardCase from)
    {
        var setUp = from.Lines.TakeWhile(line => IsSetUp(line.Word)).ToList();
        var rows = setUp.Find(line => line.Word == "board")?.Rows ?? throw new FormatException($"{from}: no board");
        if (rows.Count == 0 || rows.Exists(row => row.Length != rows[0].Length))
            throw new FormatException($"{from}: the rows of the board differ in length");

        UserProfile.SetCurrentLevel(
            setUp.Find(line => line.Word == "level") is { } level ? Number(level.Arguments[0]) : 1
        );
        return new BoardBuilder(setUp).Build(rows);
    }

    private Board Build(List<string[]> rows)
    {
        SetColours(Line("colours"), rows);
        // Before, since things take what they hide from these lists; and after, since building changes counters.
        SetFields();
        var large = new CaseLargeThings(Lines("large"));
        BuildGrid(rows, Line("codes")?.Rows, large);
        foreach (var line in Lines("stick"))
            AddStick(line.Arguments);
        AddTeleports(Lines("teleport"));
        SetRules();
        large.Place(board);
        foreach (var line in Lines("exit"))
            AddExit(CellOf(board, line.Arguments[0]));
        SetFields();
        foreach (var line in Lines("text"))
            CasePiece.SetText(TextsAt(CellOf(board, line.Arguments[0])), line.Arguments[1], line.Arguments[2]);
        HandOver();
        return board;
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

    /// <summary>
    /// A case that does not say its number of colours has all that are on its board, but at least four.
    /// </summary>
    private void SetColours(CaseLine? colours, List<string[]> rows)
    {
        var highest = rows.SelectMany(row => row).Where(word => char.IsAsciiDigit(word[0])).Max(word => word[0] - '0');
        board.ColourBag.OfferFirst(colours is null ? Math.Max(highest, DefaultColours) : Number(colours.Arguments[0]));
    }

    private void BuildGrid(List<string[]> rows, List<string[]>? codes, CaseLargeThings large)
    {
        board.Grid.SetSize(rows.Count, rows[0].Length);
        board.CellMaker.StartFirstRow(board.Grid.ColumnCount, board.Grid.RowCount);
        for (var i = 0; i < board.Grid.RowCount * board.Grid.ColumnCount * 2; i++)
            board.CellMaker.AddSpare(
                board.ColourBag.Colours[i % board.ColourBag.Colours.Count],
                Vector3.One,
                CellMaker.SparePosition
            );
        for (var row = 0; row < rows.Count; row++)
        {
            List<Cell> cells = [];
            for (var column = 0; column < rows[row].Length; column++)
                cells.Add(
                    large.CodeAt(row, column) is { } covered
                        ? board.CellMaker.PlaceCell(row, column, covered, null, isCovered: true)
                        : MakeCell(row, column, rows[row][column], codes is null ? null : Number(codes[row][column]))
                );
            board.Grid.AddRow(cells);
            board.CellMaker.StartNextRow();
        }

        board.CellMaker.LinkCells();
    }

    private Cell MakeCell(int row, int column, string word, int? code)
    {
        if (word == CasePiece.NoCell)
            return board.CellMaker.PlaceCell(row, column, code ?? CellCode.Hole, null);
        if (word == CasePiece.NoPiece)
            return board.CellMaker.PlaceCell(row, column, CellCode.Emptied(code ?? CellCode.Plain), null);
        var wanted = CasePiece.Parse(word);
        var type = code ?? CellCode.Plain;
        var colour = wanted.Colour is > 0 and <= 7 ? wanted.Colour : board.ColourBag.Colours[0];
        var piece = board.CellMaker.MakeSweetForCell(colour, Vector3.One, CellCode.IsWired(type));
        var cell = board.CellMaker.PlaceCell(row, column, type, piece);
        wanted.Make(board, cell);
        return cell;
    }

    private void AddStick(string[] words)
    {
        var count = words.Length > 2 ? Number(words[2]) : 1;
        var stick = new Stick(
            CellOf(board, words[0]),
            CellOf(board, words[1]),
            words.Length > 2,
            level.BoardRoot,
            count
        );
        board.Sticks.Add(stick);
        board.Sticks.PlaceStick(stick);
    }

    /// <summary>For ingredients and for ice bags.</summary>
    private void AddExit(Cell cell)
    {
        board.Ingredients.AddExit(cell);
        Templates.Load("Prefabs/GamePlay/Fish_Trempoline2")?.Spawn(cell.Tile);
    }

    private void AddTeleports(IEnumerable<CaseLine> lines)
    {
        board.Teleports.Join([
            .. lines.SelectMany(line => line.Arguments.Take(2)).Select(place => CellOf(board, place)),
        ]);
    }

    private void SetRules()
    {
        screen.BeginWithMoves(DefaultMoves);
        foreach (var line in setUp)
        {
            var words = line.Arguments;
            switch (line.Word)
            {
                case "moves":
                    screen.BeginWithMoves(Number(words[0]));
                    break;
                case "mode":
                    board.LevelClock.SetMode(words[0]);
                    break;
                case "seconds":
                    board.LevelClock.CountFrom(Number(words[0]));
                    break;
                case "refill":
                    board.ColourBag.DrawInOrder(words.Select(Number));
                    break;
                case "target":
                    board.Score.SetTarget(Number(words[0]));
                    board.Goals.Open(Objective.Score);
                    break;
                case "objectives":
                    foreach (var word in words)
                        board.Goals.Open(ObjectiveNames.TryGetValue(word, out var flag) ? flag : Number(word));
                    break;
                case "orders":
                    foreach (var order in words.Select(word => word.Split('=')))
                        board.Goals.AddOrder(Number(order[0]), Number(order[1]));
                    break;
            }
        }

        // A level without objectives would be won by its first move.
        if (!Enumerable.Range(0, Objective.Count).Any(board.Goals.IsOpen))
        {
            board.Score.SetTarget(int.MaxValue);
            board.Goals.Open(Objective.Score);
        }

        if (!board.LevelClock.CountsMoves)
            screen.BeginWithoutMoves();
        board.Jelly.Begin();
        board.Stones.Begin();
    }

    /// <summary>The objective rows, and what a level does when it is handed to the player.</summary>
    private void HandOver()
    {
        board.Grid.Complete();
        string[] fixedRows =
        [
            ObjectiveRow.Jelly,
            ObjectiveRow.Stone,
            ObjectiveRow.Ingredients,
            ObjectiveRow.Trays,
            ObjectiveRow.Flowers,
            ObjectiveRow.Birds,
        ];
        foreach (var row in fixedRows)
            AddRow(row);
        foreach (var order in board.Goals.Orders)
            AddRow(ObjectiveRow.OfOrder(order));
        board.Goals.ShowOn(screen.ObjectiveRoot);
        foreach (var mine in board.Grid.CellsWhere(cell => Board.HoldsKind(cell, PieceKind.Mine)))
            board.Mines.Add(mine);
        board.Mines.Group();
        // The board stays as it is written until the first move.
        board.Turn.EndFirstSettling();
        board.Turn.Finish();
        board.Unsettled.ExpectNoGaps();
        // Specials that were made for the board have brought points.
        board.Score.Begin(starsBefore: 0);
        board.Score.Reveal();
        board.Object.Add<HintFinder>().NoteFittingPatterns();
        EngineObject.Destroy(reader);
        InputController.Instance.EnableInput();
        board.LevelClock.StartTimer();
    }

    private void AddRow(string name)
    {
        var row = new SceneObject(name, screen.ObjectiveRoot);
        new SceneObject(ObjectiveRow.Count, row).Add<TextView>();
        new SceneObject("img-status", new SceneObject(ObjectiveRow.Icon, row));
    }
}
