using Pelloria.Game;

namespace Pelloria.Tools.PlayRecord;

/// <summary>
/// Makes a board with sweets, other pieces, covers, sticks and teleports in random places. On about every second one a
/// large thing lies on four cells.
/// </summary>
internal sealed class RandomBoard
{
    private const int KindsOnBoard = 12;

    private static readonly int[] SpecialKinds =
    [
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.ColourBomb,
        PieceKind.WrapperPlus,
        PieceKind.RocketSquare,
    ];

    /// <summary>Codes of cells that begin with a piece.</summary>
    private static readonly int[] FilledCodes = [.. CellCode.All(StartSweets.StartsWithSweet)];

    /// <summary>Codes of holes, and of cells that begin without a piece.</summary>
    private static readonly int[] VacantCodes = [.. CellCode.All(code => !StartSweets.StartsWithSweet(code))];

    private readonly Random random;
    private readonly int rowCount;
    private readonly int columnCount;
    private readonly int colourCount;

    /// <summary>Those of <see cref="PieceKind"/> that may lie on this board beside sweets.</summary>
    private readonly int[] kinds;

    /// <summary>Percentage of the cells with a code that is drawn. All others are plain.</summary>
    private readonly int coveredPercentage;

    /// <summary>What lies on each cell, in the words of <see cref="CasePiece"/>.</summary>
    private readonly string[,] pieces;

    /// <summary>Of each cell, see <see cref="CellCode"/>.</summary>
    private readonly int[,] codes;

    /// <summary>The upper left cell of the thing that lies on four cells; null without one.</summary>
    private readonly (int Row, int Column)? largeThing;

    internal RandomBoard(int seed)
    {
        random = new Random(seed);
        (rowCount, columnCount, colourCount) = (random.Next(6, 10), random.Next(6, 10), random.Next(4, 7));
        kinds = [.. Enumerable.Range(1, PieceKind.Count - 1).OrderBy(_ => random.Next()).Take(KindsOnBoard)];
        coveredPercentage = random.Next(0, 40);
        (pieces, codes) = (new string[rowCount, columnCount], new int[rowCount, columnCount]);
        for (var row = 0; row < rowCount; row++)
            for (var column = 0; column < columnCount; column++)
                (pieces[row, column], codes[row, column]) = ChooseCell(row, column);
        if (random.Next(2) == 0)
            largeThing = MakeRoomForLargeThing();
        if (HasBombPair)
            PutBombPair();
    }

    /// <summary>
    /// Boards of five colours have two colour bombs side by side in the lower left corner, to be swapped at once.
    /// </summary>
    internal bool HasBombPair => colourCount == 5;

    internal Board Build()
    {
        var board = BoardBuilder.Build(BoardCase.Parse(Write(), "record")[0]);
        if (largeThing is { } corner)
            LargeThings.AddAny(board, CellsFrom(corner).Select(cell => board.Grid[cell.Row, cell.Column]), random);
        foreach (var cell in board.Grid)
            if (cell.Piece != null)
                PieceDetails.Set(cell.Piece, random);
        return board;
    }

    // ---- Choosing ----

    private (string Piece, int Code) ChooseCell(int row, int column)
    {
        const int vacantPercentage = 4;
        if (random.Next(100) < vacantPercentage)
            return (CasePiece.NoPiece, AnyOf(VacantCodes));
        var code = random.Next(100) < coveredPercentage ? AnyOf(FilledCodes) : CellCode.Plain;
        // Neighbours below differ by two colours and those beside by one, so there is no match at the start.
        var colour = (row * 2 + column) % colourCount + 1;
        return (ChoosePiece(colour), code);
    }

    private string ChoosePiece(int colour)
    {
        const int sweets = 60,
            specials = 10;
        var percentage = random.Next(100);
        if (percentage < sweets)
            return $"{colour}";
        if (percentage < sweets + specials)
            return $"{colour}:{AnyOf(SpecialKinds)}";
        var (kind, count) = (AnyOf(kinds), random.Next(1, 4));
        // These two count from 0.
        if (kind is PieceKind.Creature or PieceKind.Egg)
            count--;
        return $"{colour}:{kind}:{count}";
    }

    private int AnyOf(int[] choices) => choices[random.Next(choices.Length)];

    private (int Row, int Column) MakeRoomForLargeThing()
    {
        // Not in the last row, where the pair of colour bombs may lie.
        var corner = (random.Next(rowCount - 2), random.Next(columnCount - 1));
        var code = AnyOf(LargeThings.CodesBelow);
        foreach (var (row, column) in CellsFrom(corner))
            (pieces[row, column], codes[row, column]) = (CasePiece.NoPiece, code);
        return corner;
    }

    /// <summary>The four cells of which this one is the upper left.</summary>
    private static IEnumerable<(int Row, int Column)> CellsFrom((int Row, int Column) corner) =>
        CellShapes.RectangleShape(2, 2).Select(cell => (corner.Row + cell.Row, corner.Column + cell.Column));

    private void PutBombPair()
    {
        for (var column = 0; column < 2; column++)
        {
            pieces[rowCount - 1, column] = $"1:{PieceKind.ColourBomb}";
            codes[rowCount - 1, column] = CellCode.Plain;
        }
    }

    // ---- Writing the board as a BoardCase ----

    private List<string> Write() =>
        [
            "case record",
            $"colours {colourCount}",
            $"level {random.Next(5, 40)}",
            "board",
            .. WriteRows(pieces),
            "codes",
            .. WriteRows(codes),
            WriteGoal(),
            .. WriteSticks(),
            .. WriteTeleports(),
        ];

    private IEnumerable<string> WriteRows<T>(T[,] cells) =>
        Enumerable
            .Range(0, rowCount)
            .Select(row => string.Join(' ', Enumerable.Range(0, columnCount).Select(column => cells[row, column])));

    private string WriteGoal() =>
        random.Next(4) switch
        {
            0 => "objectives Jelly Stone",
            1 => $"orders {random.Next(colourCount)}={random.Next(20, 90)} {OrderId.Licorice}=3",
            2 => $"orders {random.Next(colourCount)}=200 {random.Next(7, 56)}=40",
            _ => "target 1000000",
        };

    /// <summary>Those below a cell break after two hits. Those beside one never do.</summary>
    private IEnumerable<string> WriteSticks()
    {
        for (var left = random.Next(6); left > 0; left--)
        {
            var (row, column) = (random.Next(rowCount - 1), random.Next(columnCount - 1));
            var neighbour = random.Next(2) == 0 ? $"{row + 1},{column} 2" : $"{row},{column + 1}";
            yield return $"stick {row},{column} {neighbour}";
        }
    }

    private IEnumerable<string> WriteTeleports()
    {
        var ends = Enumerable
            .Range(0, random.Next(5))
            .Select(_ => $"{random.Next(rowCount)},{random.Next(columnCount)}")
            .Distinct();
        return ends.Chunk(2).Where(pair => pair.Length == 2).Select(pair => $"teleport {pair[0]} {pair[1]}");
    }
}
