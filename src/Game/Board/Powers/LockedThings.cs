using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What no blast reaches, but a hammer or a rocket does: the glass of a butterfly, one count of an ice bag, a paint
/// pot. A rocket also turns a flower into a doll, and collects a doll.
/// </summary>
public sealed class LockedThings : PartOfBoard
{
    internal void Strike(Cell cell)
    {
        if (HoldsKind(cell, PieceKind.Butterfly))
            Board.Butterflies.FreeAt(cell);
        else if (HoldsKind(cell, PieceKind.IceBag))
            Board.IceBags.Strike(cell.Piece!);
        else if (HoldsKind(cell, PieceKind.ColourGenerator))
            Board.ColourGenerators.Hit(cell);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.Flower))
            Board.Flowers.TurnIntoDoll(cell);
        else if (cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll))
            StartRoutine(Board.CookieDolls.Collect(cell.Piece!));
    }
}
