namespace Pelloria.Game;

/// <summary>Finds what a colour bomb takes: all sweets of one colour.</summary>
public sealed class ColourBombTargets : PartOfBoard
{
    /// <summary>What a colour bomb sends its trails to.</summary>
    /// <param name="ToClear">The cells whose objects leave the board.</param>
    /// <param name="ToHit">Those that feel a blow when the trails land. Some are covered, and keep their
    /// objects.</param>
    internal sealed record Found(List<Cell> ToClear, List<Cell> ToHit)
    {
        internal static Found Nothing => new([], []);
    }

    /// <summary>The bomb itself, then everything of its colour from the top left.</summary>
    internal Found TakeColourOf(Cell bomb)
    {
        if (bomb.Piece == null)
            return Found.Nothing;
        List<Cell> origin = [];
        Blasts.TakeOrigin(bomb, origin);
        // Without the marker of bombs, its name is that of the sweets of its colour.
        bomb.Piece.Name = bomb.Piece.PlainName();
        return TakeAllNamed(bomb.Piece.Name, toClear: origin);
    }

    /// <summary>
    /// Takes every object of exactly this name. A blast takes each cell once in a cascade step, so none is found twice.
    /// </summary>
    internal Found TakeNamed(string name) => TakeAllNamed(name, toClear: []);

    /// <param name="toClear">Gets the cells that are found.</param>
    private Found TakeAllNamed(string name, List<Cell> toClear)
    {
        List<Cell> toHit = [];
        foreach (var cell in Grid.CellsWhere(cell => CanBombTake(cell, name, isSwapped: false)))
        {
            var isBomb = cell.Piece!.Name.Contains(PieceNames.BombMarker);
            if (!isBomb && Board.Blasts.TakeWithoutHit(cell, toClear))
                toHit.Add(cell);
        }

        return new Found(toClear, toHit);
    }

    /// <summary>The sweets that a swapped bomb turns into specials, in board order. This takes none of them.</summary>
    /// <param name="except">The cell of the bomb.</param>
    internal List<Cell> PlainSweetsNamed(string name, Cell except) =>
        Grid.CellsWhere(cell =>
            cell != except && CanBombTake(cell, name, isSwapped: true) && Board.HoldsKind(cell, PieceKind.Sweet)
        );

    /// <summary>Whether a colour bomb that takes things of this name takes what stands on the cell.</summary>
    /// <param name="isSwapped">The bomb was swapped with another special. Else it looks for its colour by
    /// itself.</param>
    internal static bool CanBombTake(Cell cell, string name, bool isSwapped)
    {
        if (cell.Piece == null || cell.Piece.Name != name || !CellCode.IsMatchable(cell.Code))
            return false;
        var kind = cell.Piece.Kind();
        var sparedKind = isSwapped ? PieceKind.RocketSquare : PieceKind.WobbleToy;
        return Trait.TakenByBomb.Has(kind) && kind != sparedKind;
    }
}
