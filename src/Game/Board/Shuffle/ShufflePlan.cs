using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where the sweets will lie after a shuffle, so that the player has a sure move.</summary>
/// <param name="MoveCells">Get <paramref name="MovePieces"/>, three of a kind: they make the sure move.</param>
/// <param name="OtherCells">Get <paramref name="OtherPieces"/>, dealt by chance.</param>
internal sealed record ShufflePlan(
    List<Cell> MoveCells,
    List<SceneObject> MovePieces,
    List<Cell> OtherCells,
    List<SceneObject> OtherPieces
)
{
    private const int PiecesOfMove = 3;

    /// <summary>
    /// Finds all sweets and ghosts that can move. Null if there are no three of a kind among them, or no place where
    /// these would make a move.
    /// </summary>
    internal static ShufflePlan? Make(Grid grid)
    {
        var cells = grid.CellsWhere(cell =>
            cell.IsPlayable && cell.Piece != null && cell.Piece.Kind() is PieceKind.Sweet or PieceKind.Ghost
        );
        var pieces = cells.ConvertAll(cell => cell.Piece!);
        var movePieces = FindThreeAlike(pieces);
        if (movePieces is null)
            return null;

        Chance.Shuffle(cells);
        var moveCells = ShuffleMoveFinder.Find(cells);
        if (moveCells.Count < PiecesOfMove)
            return null;
        cells.RemoveAll(moveCells.Contains);
        pieces.RemoveAll(movePieces.Contains);
        return new ShufflePlan(moveCells, movePieces, cells, pieces);
    }

    /// <summary>Three sweets of the first colour that has as many, or else three ghosts.</summary>
    private static List<SceneObject>? FindThreeAlike(List<SceneObject> pieces)
    {
        var ofOneColour = pieces
            .Where(piece => piece.IsKind(PieceKind.Sweet))
            .GroupBy(piece => piece.Colour())
            .Where(group => group.Count() >= PiecesOfMove)
            .MinBy(group => group.Key);
        var ghosts = pieces.Where(piece => piece.IsKind(PieceKind.Ghost));
        List<SceneObject> three = [.. (ofOneColour ?? ghosts).Take(PiecesOfMove)];
        return three.Count == PiecesOfMove ? three : null;
    }
}
