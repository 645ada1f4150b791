namespace Pelloria.Game;

/// <summary>Finds what a colour bomb takes: all sweets of one colour.</summary>
public sealed class ColourBombTargets : BoardPart
{
    /// <summary>What a colour bomb sends its trails to.</summary>
    /// <param name="ToClear">The cells whose objects leave the board.</param>
    /// <param name="ToHit">Those that feel a blow when the trails land. Some are covered, and keep their
    /// objects.</param>
    internal sealed record Found(List<Cell> ToClear, List<Cell> ToHit);

    /// <summary>
    /// Takes every object of exactly this name, such as "Candy_3", from the top left. A blast takes each cell once in a
    /// cascade step, so none is found twice.
    /// </summary>
    /// <param name="bomb">If the bomb goes off by itself, its cell is cleared with the others, and comes first.</param>
    internal Found CollectNamed(string name, Cell? bomb = null)
    {
        List<Cell> toClear = bomb is null ? [] : [bomb];
        List<Cell> toHit = [];
        foreach (var cell in Grid.CellsWhere(cell => CanBombClear(cell, name)))
            if (Board.Blasts.TryTake(cell, toClear))
                toHit.Add(cell);
        return new Found(toClear, toHit);
    }

    /// <summary>The sweets that a swapped bomb turns into specials, in board order. This takes none of them.</summary>
    /// <param name="except">The cell of the bomb.</param>
    internal List<Cell> FindPlainSweets(string name, Cell except) =>
        Grid.CellsWhere(cell => cell != except && CanBombClear(cell, name) && Board.HoldsKind(cell, PieceKind.Sweet));

    /// <summary>Whether a colour bomb that takes things of this name takes what stands on the cell.</summary>
    internal static bool CanBombClear(Cell cell, string name) =>
        CellCode.IsMatchable(cell.Code)
        && cell.Piece != null
        && cell.Piece.Name == name
        && Trait.ClearedByBomb.Has(cell.Piece.Kind());
}
