namespace Pelloria.Game;

/// <summary>
/// Finds the cells on which large things will lie, unless that is known since their places were read. The cells are
/// made after that, because those under large things get other codes.
/// </summary>
public partial class LevelReader
{
    private void FindFootprints()
    {
        Board.HiddenObjects.FindCells(document);
        Board.Bears.FindCells(document);
    }
}
