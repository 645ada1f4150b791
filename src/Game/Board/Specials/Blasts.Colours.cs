using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds what a colour bomb takes: all sweets of one colour.</summary>
public sealed partial class Blasts
{
    /// <summary>What a colour bomb sends its trails to.</summary>
    /// <param name="ToClear">The cells whose objects leave the board.</param>
    /// <param name="ToHit">Those that feel a blow when the trails land. Some are covered, and keep their
    /// objects.</param>
    internal sealed record ColourTargets(List<Cell> ToClear, List<Cell> ToHit)
    {
        internal static ColourTargets None => new([], []);
    }

    /// <summary>The bomb itself, then everything of its colour from the top left.</summary>
    internal ColourTargets TakeColourOf(Cell? bomb)
    {
        var targets = ColourTargets.None;
        if (bomb is null || bomb.Piece == null)
            return targets;
        TakeOrigin(bomb, targets.ToClear);
        // Without the marker of bombs, its name is that of the sweets of its colour.
        bomb.Piece.Name = bomb.Piece.PlainName();
        AddNamed(bomb.Piece.Name, targets);
        return targets;
    }

    /// <summary>Every object of exactly this name that a colour bomb takes.</summary>
    internal ColourTargets TakeNamed(string name)
    {
        var targets = ColourTargets.None;
        AddNamed(name, targets);
        return targets;
    }

    private void AddNamed(string name, ColourTargets targets)
    {
        foreach (var cell in Grid.CellsWhere(cell => CanBombTake(cell, name, isSwapped: false)))
        {
            var isBomb = cell.Piece!.Name.Contains(PieceNames.BombMarker);
            var isFirstBlast = !isBomb && takenCells.AddOnce(cell);
            if (!isFirstBlast)
                continue;
            ListToClear(cell, targets.ToClear);
            targets.ToHit.Add(cell);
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
