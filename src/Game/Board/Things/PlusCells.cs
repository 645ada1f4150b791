using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Plus cells show two arrows (<see cref="PlusArrows"/>) and hold no sweets: these fall through. The first plain sweet
/// that falls through one in a move turns into a special, which blasts in the form of a plus.
/// </summary>
public sealed class PlusCells : BoardThing
{
    internal readonly List<Cell> ArrowCells = [];

    /// <summary>Arrows that have made their special in this move.</summary>
    [UntilNextMove]
    private List<Cell> usedArrowCells = [];

    /// <summary>Turns a cell of the new board into arrows.</summary>
    internal void PlaceArrows(Cell cell)
    {
        PlusArrows.AddTo(cell);
        if (cell.Piece != null)
            ShowPicture(cell.Piece, isShown: false);
        // Sweets fall through holes, and so through arrows.
        cell.Code = CellCode.Hole;
        ArrowCells.Add(cell);
        LoadSoundSet("PlusGenSounds");
    }

    /// <summary>
    /// Called for pieces that begin to fall, but not after a slide, unless their column has a teleport. For the board
    /// it lies on its new cell at once, but players see it on its way: this waits at each arrow there until it comes
    /// by.
    /// </summary>
    /// <param name="target">Where it will land.</param>
    internal IEnumerator<Wait> FollowFall(SceneObject piece, Cell? target)
    {
        if (target is null || ArrowCells.Count == 0)
            yield break;
        var arrowsAbove = ArrowCells.FindAll(arrows => arrows.Column == target.Column && arrows.Row < target.Row);
        foreach (var arrows in arrowsAbove.Except(FindPassed(piece)).OrderBy(arrows => arrows.Row).ToList())
        {
            while (piece != null && !IsBelow(arrows, piece))
                yield return Wait.Frame;
            yield return StartRoutine(PassArrows(piece, arrows));
        }
    }

    /// <summary>
    /// Arrows that a piece has left behind with an earlier fall. A new piece has no cell yet, and has passed none.
    /// </summary>
    private List<Cell> FindPassed(SceneObject piece) =>
        Grid.FindCell(piece) is { } cell
            ? ArrowCells.FindAll(arrows => arrows.Row < cell.Row && IsBelow(arrows, piece))
            : [];

    private static bool IsBelow(Cell arrows, SceneObject piece) => piece.Position.Y < arrows.Tile.Position.Y;

    /// <summary>
    /// The first plain sweet that passes arrows in a move becomes a special. Other pieces pass unchanged.
    /// </summary>
    private IEnumerator<Wait> PassArrows(SceneObject? piece, Cell arrows)
    {
        if (piece == null || !piece.IsKind(PieceKind.Sweet))
            yield break;
        if (Grid.FindCell(piece) is not { } cell || !usedArrowCells.AddOnce(arrows))
            yield break;

        PlusArrows.ShowBlast(arrows);
        PlaySound(BoardClips.Instance.ArrowsBlast);
        ShowPicture(piece);
        piece.Name = PieceNames.SweetName(piece.Colour());
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, SpecialType.WrapperPlus));
    }
}
