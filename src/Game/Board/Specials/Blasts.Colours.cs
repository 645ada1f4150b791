using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds what a colour bomb takes: all sweets of one colour.</summary>
public sealed partial class Blasts
{
    /// <summary>What a colour bomb takes: itself, then everything of its colour from the top left.</summary>
    /// <param name="hit">Gets the cells to hit once the bomb's trails have landed. Covered ones, too, whose objects
    /// stay.</param>
    internal List<Cell> TakeColourOf(Cell? bomb, List<Cell> hit)
    {
        List<Cell> found = [];
        if (bomb is null || bomb.Piece == null)
            return found;
        TakeOrigin(bomb, found);
        // With the marker in its name nothing is like it: two bombs that were swapped leave the board to their
        // combination.
        if (!Board.Combinations.IsBombWithBomb)
            bomb.Piece.Name = bomb.Piece.PlainName();
        AddAlike(found, bomb.Piece.Name, hit);
        return found;
    }

    /// <summary>Every object of exactly this name that can be taken.</summary>
    /// <inheritdoc cref="TakeColourOf"/>
    internal List<Cell> TakeAlike(string name, List<Cell> hit)
    {
        List<Cell> found = [];
        AddAlike(found, name, hit);
        return found;
    }

    private void AddAlike(List<Cell> found, string name, List<Cell> hit)
    {
        foreach (var cell in Grid.CellsWhere(cell => CanBombTake(cell, name, isSwapped: false)))
        {
            var isBomb = cell.Piece!.Name.Contains(PieceNames.BombMarker);
            if (!isBomb && Admit(cell, found))
                hit.Add(cell);
        }
    }

    /// <summary>Whether a colour bomb that takes things of this name takes what stands on the cell.</summary>
    /// <param name="isSwapped">The bomb was swapped with another special. Else it looks for its colour by
    /// itself.</param>
    internal bool CanBombTake(Cell cell, string name, bool isSwapped) =>
        cell.Piece != null
        && cell.Piece.Name == name
        && IsTakenByBomb(cell.Piece.Kind(), isSwapped)
        && CellCode.IsMatchable(cell.Code);

    /// <summary>A bomb that was swapped leaves rocket squares alone, one that looks for itself wobble toys.</summary>
    private static bool IsTakenByBomb(int kind, bool isSwapped) =>
        Trait.TakenByBomb.Has(kind) && kind != (isSwapped ? PieceKind.RocketSquare : PieceKind.WobbleToy);
}
