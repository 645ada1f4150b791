using static Pelloria.Game.Tests.Boards.CodeNames;

namespace Pelloria.Game.Tests.Boards;

/// <summary>What a random board is made of. Percentages say how likely something is for each cell.</summary>
internal sealed record RandomBoard
{
    /// <summary>Special sweets.</summary>
    public static readonly int[] SpecialKinds =
    [
        PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper,
        PieceKind.ColourBomb, PieceKind.WrapperPlus, PieceKind.RocketSquare,
    ];

    /// <summary>What may lie over a sweet.</summary>
    private static readonly int[] CoverCodes =
    [
        StoneCode.Two + OverStrongJelly, StoneCode.Two + OverPlain,
        StoneCode.One + OverStrongJelly, StoneCode.One + OverJelly, StoneCode.One + OverPlain,
        CellCode.FirstWired + OverStrongJelly, CellCode.FirstWired + OverJelly, CellCode.FirstWired + OverPlain,
        CellCode.StrongJelly, CellCode.Jelly,
    ];

    public required int Rows { get; init; }
    public required int Columns { get; init; }
    public required int Colours { get; init; }

    /// <summary>Percentage of cells that are missing.</summary>
    public int Holes { get; init; }

    /// <summary>Lays some sticks and teleports at random places.</summary>
    public bool HasSticksAndTeleports { get; init; }

    /// <summary>Percentage of sweets that are one of <see cref="Kinds"/>.</summary>
    public int Specials { get; init; }

    /// <summary>Percentage of cells with one of <see cref="CoverCodes"/>.</summary>
    public int Covers { get; init; }

    public string[] Kinds { get; init; } = [.. SpecialKinds.Select(kind => $"{kind}")];

    /// <summary>Further lines of the written board.</summary>
    public string[] Settings { get; init; } = [];

    /// <summary>Writes a board as tests/boards/README.md explains it.</summary>
    public BoardCase Write(Random random)
    {
        List<string> lines = ["case random", $"colours {Colours}", $"seed {random.Next(1000)}", .. Settings, "board"],
            codes = ["codes"];
        for (var row = 0; row < Rows; row++)
        {
            List<string> words = [];
            List<int> codesOfRow = [];
            for (var column = 0; column < Columns; column++)
            {
                var isCovered = random.Next(100) < Covers;
                codesOfRow.Add(isCovered ? CoverCodes[random.Next(CoverCodes.Length)] : CellCode.Plain);
                words.Add(WriteCell(random, row, column));
            }

            lines.Add(string.Join(' ', words));
            codes.Add(string.Join(' ', codesOfRow));
        }

        if (HasSticksAndTeleports)
            AddSticksAndTeleports(codes, random, Rows, Columns);
        return BoardCase.Parse([.. lines, .. codes], "random")[0];
    }

    private string WriteCell(Random random, int row, int column)
    {
        if (random.Next(100) < Holes)
            return CasePiece.NoCell;
        // Steps of two between rows and one between columns leave no match on the board.
        var colour = (row * 2 + column) % Colours + 1;
        var isSpecial = random.Next(100) < Specials;
        return isSpecial ? $"{colour}:{Kinds[random.Next(Kinds.Length)]}" : $"{colour}";
    }

    private static void AddSticksAndTeleports(List<string> lines, Random random, int rows, int columns)
    {
        for (var stick = random.Next(10); stick > 0; stick--)
        {
            var (row, column) = (random.Next(rows - 1), random.Next(columns - 1));
            var other = random.Next(2) == 0 ? $"{row + 1},{column} 1" : $"{row},{column + 1}";
            lines.Add($"stick {row},{column} {other}");
        }

        var ends = Enumerable
            .Range(0, random.Next(6))
            .Select(_ => $"{random.Next(rows)},{random.Next(columns)}")
            .Distinct();
        lines.AddRange(ends.Chunk(2).Where(pair => pair.Length == 2).Select(pair => $"teleport {pair[0]} {pair[1]}"));
    }
}
