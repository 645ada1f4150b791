using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the grid of a case, which is a board written as text for a test: its cells, what lies on them, and what stands
/// between them.
/// </summary>
internal sealed class CaseGrid(Board board)
{
    private const int FewestColours = 4;

    /// <summary>
    /// Sets how many colours the board has. If the case does not say it, these are all up to the highest on its board,
    /// and at least four.
    /// </summary>
    /// <param name="colours">The line that says it; null if there is none.</param>
    internal void SetColours(CaseLine? colours, List<string[]> rows)
    {
        if (colours is not null)
        {
            board.ColourChoice.UseFirstColours(ParseNumber(colours.Arguments[0]));
            return;
        }

        // Words for objects begin with their colour.
        var coloursOnBoard = rows.SelectMany(row => row)
            .Where(word => char.IsAsciiDigit(word[0]))
            .Select(word => word[0] - '0');
        board.ColourChoice.UseFirstColours(Math.Max(coloursOnBoard.Max(), FewestColours));
    }

    internal void MakeCells(List<string[]> rows, List<string[]>? codes, CaseLargeThings large)
    {
        board.Grid.SetSize(rows.Count, rows[0].Length);
        board.CellMaker.PlaceMask();
        AddSpares(perCell: 2);
        for (var row = 0; row < rows.Count; row++)
            board.Grid.AddRow(MakeRow(row, rows[row], codes?[row], large));
        board.CellMaker.LinkCells();
    }

    /// <summary>Under a large thing, a cell holds nothing. What the case writes there is passed over.</summary>
    private List<Cell> MakeRow(int row, string[] words, string[]? codes, CaseLargeThings large)
    {
        List<Cell> cells = [];
        for (var column = 0; column < words.Length; column++)
        {
            if (large.CodeAt(row, column) is { } covered)
            {
                cells.Add(board.CellMaker.MakeBareCell(row, column, covered));
                continue;
            }

            int? code = codes is null ? null : ParseNumber(codes[column]);
            cells.Add(MakeCell(row, column, words[column], code));
        }

        return cells;
    }

    /// <summary>Makes spare sweets, of each colour in turn.</summary>
    private void AddSpares(int perCell)
    {
        var colours = board.ColourBag.Colours;
        var count = perCell * board.Grid.RowCount * board.Grid.ColumnCount;
        for (var i = 0; i < count; i++)
            board.SweetMaker.AddSpare(colours[i % colours.Count]);
    }

    /// <param name="word">What lies on the cell: see <see cref="CasePiece"/>.</param>
    /// <param name="code">None for a case without codes.</param>
    private Cell MakeCell(int row, int column, string word, int? code)
    {
        if (word == CasePiece.NoCell)
            return board.CellMaker.MakeCell(row, column, code ?? CellCode.Hole, piece: null);

        var ground = code ?? CellCode.Plain;
        if (word == CasePiece.NoPiece)
            return board.CellMaker.MakeCell(row, column, CellCode.Emptied(ground), piece: null);

        var wanted = CasePiece.Parse(word);
        // Things without a colour are made from a sweet of the first one.
        var hasColour = wanted.Colour is > 0 and <= ColourBag.ColourCount;
        var colour = hasColour ? wanted.Colour : board.ColourBag.Colours[0];
        var piece = board.CellMaker.MakeSweet(row, column, colour, CellCode.IsWired(ground));
        var cell = board.CellMaker.MakeCell(row, column, ground, piece);
        CasePieceMaker.Make(wanted, board, cell);
        return cell;
    }

    /// <param name="words">Two cells, and the hits that break the stick. Without hits it cannot be broken.</param>
    internal void AddStick(string[] words)
    {
        var (first, second) = (BoardBuilder.CellOf(board, words[0]), BoardBuilder.CellOf(board, words[1]));
        var isBreakable = words.Length > 2;
        var hits = isBreakable ? ParseNumber(words[2]) : 1;
        var stick = new Stick(first, second, isBreakable, LevelController.Instance!.BoardRoot, hits);
        board.Sticks.Add(stick);
        board.Sticks.PlaceStick(stick);
    }

    /// <summary>Ingredients and ice bags leave the board there. All exits look like that of an ice bag.</summary>
    internal void AddExit(Cell cell)
    {
        board.IngredientExits.Add(cell);
        Templates.Load("Prefabs/GamePlay/Fish_Trempoline2")?.Spawn(cell.Tile);
    }

    /// <param name="lines">Each names an entry and its exit.</param>
    internal void AddTeleports(IEnumerable<CaseLine> lines)
    {
        var places = lines.SelectMany(line => line.Arguments.Take(2));
        board.Teleports.SetUp([.. places.Select(place => BoardBuilder.CellOf(board, place))]);
    }

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
