using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Decides where the shuffled sweets will lie, so that the player has a sure move.</summary>
public sealed partial class Shuffle
{
    /// <summary>Where the sweets will lie.</summary>
    /// <param name="MoveCells">Get <paramref name="MovePieces"/>, so that the player has a sure move.</param>
    /// <param name="OtherCells">Get <paramref name="OtherPieces"/>, dealt by chance.</param>
    private sealed record Plan(
        List<Cell> MoveCells,
        List<SceneObject> MovePieces,
        List<Cell> OtherCells,
        List<SceneObject> OtherPieces
    );

    /// <summary>
    /// Finds all sweets and ghosts that can move. Three sweets of one colour, or three ghosts, are to make a move; null
    /// if there are no such three, or no place for them.
    /// </summary>
    private Plan? MakePlan()
    {
        var cells = Grid.CellsWhere(cell =>
            cell.IsPlayable && cell.Piece != null && cell.Piece.Kind() is PieceKind.Sweet or PieceKind.Ghost
        );
        var pieces = cells.ConvertAll(cell => cell.Piece!);
        var movePieces = ThreeAlike(pieces);
        if (movePieces is null)
            return null;

        ShuffleList(cells);
        var moveCells = HintFinder.Instance!.FindPlaceForMove(cells);
        if (moveCells.Count < 3)
            return null;
        cells.RemoveAll(moveCells.Contains);
        pieces.RemoveAll(movePieces.Contains);
        return new Plan(moveCells, movePieces, cells, pieces);
    }

    private static List<SceneObject>? ThreeAlike(List<SceneObject> pieces)
    {
        var ofOneColour = pieces
            .Where(piece => piece.IsKind(PieceKind.Sweet))
            .GroupBy(piece => piece.Colour())
            .Where(group => group.Count() >= 3)
            .MinBy(group => group.Key);
        var ghosts = pieces.Where(piece => piece.IsKind(PieceKind.Ghost));
        List<SceneObject> three = [.. (ofOneColour ?? ghosts).Take(3)];
        return three.Count == 3 ? three : null;
    }
}
