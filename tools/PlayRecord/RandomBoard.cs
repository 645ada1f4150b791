using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>A board with a few of all kinds and covers, sticks, teleports and objects of several cells.</summary>
internal sealed class RandomBoard
{
    private const int PlainShare = 60;

    private static readonly int[] Specials =
    [
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.ColourBomb,
        PieceKind.WrapperPlus,
        PieceKind.RocketSquare,
    ];

    private static readonly int[] FilledCodes =
    [
        .. CellCode.All(code => !CellCode.IsHole(code) && StartSweets.StartsWithSweet(code)),
    ];
    private static readonly int[] VacantCodes = [.. CellCode.All(code => !StartSweets.StartsWithSweet(code))];

    /// <summary>Codes under which objects of several cells lie.</summary>
    private static readonly int[] ShapeCodes = [29, 32, 32, 32, 35, CellCode.VacantStrongJelly, CellCode.VacantJelly];

    /// <summary>Puts one of each kind on some cells. Only its cells are there, not its figure.</summary>
    private static readonly Action<Board, List<Cell>>[] Shapes =
    [
        (board, cells) => board.JellyBears.Add(new JellyBear(cells)),
        (board, cells) => board.Worms.AllWorms.Add(new Worm(cells)),
        (board, cells) => board.Cones.Add(new Cone(cells)),
        (board, cells) => board.Birds.Add(new Bird(cells)),
        (board, cells) => board.CakeBoxes.AllBoxes.Add(NeverFullRing(cells)),
        (board, cells) => board.BigWorms.BigWormCells.Add([.. cells]),
        (board, cells) => board.SlottedBombs.BombsWithSlots.Add(NeverFullRing(cells)),
        (board, cells) => board.Popsicles.Add(new Popsicle(cells)),
        (board, cells) => board.BigBombs.Add(new BigBomb(cells)),
    ];

    /// <summary>Its only slot waits for a colour that no sweet has.</summary>
    private static SlottedThing NeverFullRing(List<Cell> cells) =>
        new(cells, [new WantedSweets(Colour: 0, Count: int.MaxValue)], onProgress: _ => { });

    private readonly Random random;
    private readonly int rows,
        columns,
        colours;
    private readonly int[] kinds;
    private readonly string[,] objects;
    private readonly int[,] codes;
    private readonly List<(int Row, int Column)> shapes = [];

    public RandomBoard(int seed)
    {
        random = new Random(seed);
        (rows, columns, colours) = (random.Next(6, 10), random.Next(6, 10), random.Next(4, 7));
        kinds = [.. Enumerable.Range(1, PieceKind.Count - 1).OrderBy(_ => random.Next()).Take(12)];
        (objects, codes) = (new string[rows, columns], new int[rows, columns]);
        var covers = random.Next(0, 40);
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                (objects[row, column], codes[row, column]) = Cell(row, column, covers);
        if (random.Next(2) == 0)
            AddShape();
        if (HasBombPair)
            objects[rows - 1, 0] = objects[rows - 1, 1] = $"1:{PieceKind.ColourBomb}";
        if (HasBombPair)
            codes[rows - 1, 0] = codes[rows - 1, 1] = CellCode.Plain;
    }

    /// <summary>Two colour bombs lie side by side in the lower left corner.</summary>
    public bool HasBombPair => colours == 5;

    public Board Build()
    {
        var board = BoardBuilder.Build(BoardCase.Parse(Write(), "record")[0]);
        foreach (var (row, column) in shapes)
        {
            List<Cell> cells =
            [
                .. CellShapes.RectangleShape(2, 2).Select(cell => board.Grid[row + cell.Row, column + cell.Column]),
            ];
            Shapes[random.Next(Shapes.Length)](board, cells);
        }

        foreach (var cell in board.Grid)
            if (cell.Piece != null)
                Prepare(board, cell.Piece);
        return board;
    }

    private (string Object, int Code) Cell(int row, int column, int covers)
    {
        if (random.Next(100) < 4)
            return ("-", VacantCodes[random.Next(VacantCodes.Length)]);
        var code = random.Next(100) < covers ? FilledCodes[random.Next(FilledCodes.Length)] : CellCode.Plain;
        // Steps of two between rows and one between columns leave no match on the board.
        var colour = (row * 2 + column) % colours + 1;
        var drawn = random.Next(100);
        if (drawn < PlainShare)
            return (Text(colour), code);
        if (drawn < 70)
            return ($"{colour}:{Specials[random.Next(Specials.Length)]}", code);
        var (kind, count) = (kinds[random.Next(kinds.Length)], random.Next(1, 4));
        // Bugs and eggs are told by 0 to 2.
        return ($"{colour}:{kind}:{(kind is PieceKind.Creature or PieceKind.Egg ? count - 1 : count)}", code);
    }

    private void AddShape()
    {
        var (row, column) = (random.Next(rows - 2), random.Next(columns - 1));
        shapes.Add((row, column));
        var code = ShapeCodes[random.Next(ShapeCodes.Length)];
        foreach (var cell in CellShapes.RectangleShape(2, 2))
            (objects[row + cell.Row, column + cell.Column], codes[row + cell.Row, column + cell.Column]) = ("-", code);
    }

    private List<string> Write()
    {
        List<string> lines = ["case record", $"colours {colours}", $"level {random.Next(5, 40)}", "board"];
        for (var row = 0; row < rows; row++)
            lines.Add(string.Join(' ', Enumerable.Range(0, columns).Select(column => objects[row, column])));
        lines.Add("codes");
        for (var row = 0; row < rows; row++)
            lines.Add(string.Join(' ', Enumerable.Range(0, columns).Select(column => codes[row, column])));
        lines.Add(
            random.Next(4) switch
            {
                0 => "objectives Jelly Stone",
                1 => $"orders {random.Next(colours)}={random.Next(20, 90)} {OrderId.Licorice}=3",
                2 => $"orders {random.Next(colours)}=200 {random.Next(7, 56)}=40",
                _ => "target 1000000",
            }
        );
        for (var stick = random.Next(6); stick > 0; stick--)
        {
            var (row, column) = (random.Next(rows - 1), random.Next(columns - 1));
            lines.Add(
                $"stick {row},{column} " + (random.Next(2) == 0 ? $"{row + 1},{column} 2" : $"{row},{column + 1}")
            );
        }

        var ends = Enumerable
            .Range(0, random.Next(5))
            .Select(_ => $"{random.Next(rows)},{random.Next(columns)}")
            .Distinct();
        lines.AddRange(ends.Chunk(2).Where(pair => pair.Length == 2).Select(pair => $"teleport {pair[0]} {pair[1]}"));
        return lines;
    }

    /// <summary>The texts and registers without which a kind only stands there.</summary>
    private void Prepare(Board board, Engine.SceneObject piece)
    {
        switch (piece.Kind())
        {
            case PieceKind.Licorice when random.Next(2) == 0:
                CasePiece.SetText(piece, "layer", Text(random.Next(1, 3)));
                break;
            case PieceKind.CollectorJar:
                CasePiece.SetText(piece, "hide", "3");
                board.HoneyJars.HoneyJarsOnBoard.AddOnce(piece);
                break;
            case PieceKind.Lock:
                CasePiece.SetText(piece, "hide", "1");
                board.Locks.LocksOnBoard.AddOnce(piece);
                break;
            case PieceKind.IceBag:
                CasePiece.SetText(piece, "hide", "5");
                board.IceBags.IceBagsOnBoard.AddOnce(piece);
                break;
            case PieceKind.PartyPack:
                CasePiece.SetText(piece, "total", "4");
                board.PartyPacks.PartyPacksOnBoard.AddOnce(piece);
                break;
            case PieceKind.GiftBox:
                board.GiftBoxes.GiftBoxesOnBoard.AddOnce(piece);
                break;
            case PieceKind.Painter:
                CasePiece.SetText(piece, "direction", Text(random.Next(1, 5)));
                break;
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
