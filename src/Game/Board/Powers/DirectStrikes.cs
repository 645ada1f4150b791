using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Some things withstand every blast, but not a hammer or a rocket that strikes them directly: the glass of a butterfly
/// breaks, an ice bag loses one of its count, a paint pot sprays, a flower ripens into a doll, and a doll is collected.
/// </summary>
public sealed class DirectStrikes : BoardPart
{
    internal void Strike(Cell cell)
    {
        if (HoldsKind(cell, PieceKind.Butterfly))
            Board.Butterflies.FreeAt(cell);
        else if (HoldsKind(cell, PieceKind.IceBag))
            Board.IceBagCounts.Strike(cell.Piece!);
        else if (HoldsKind(cell, PieceKind.ColourGenerator))
            Board.ColourGenerators.Hit(cell);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.TurnIntoDoll(cell);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll))
            StartRoutine(Board.CookieDolls.Collect(cell.Piece!));
    }
}
