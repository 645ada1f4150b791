using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows as much of the board as the open window of the level editor needs.</summary>
internal sealed class BoardView(GameEditor editor)
{
    /// <summary>The small grid that some windows have in place of the board.</summary>
    private readonly InnerGrid innerGrid = new(editor.InnerGridContainer, editor.Board);

    private readonly LargeObjectLayer largeObjects = new(editor.LargeObjectContainer, editor.Level, editor.Board);

    /// <summary>Shows the board or the small grid anew, with what the windows have changed.</summary>
    internal void Show()
    {
        var isBoardVisible = editor.Window.ShowsBoard;
        editor.CellContainer.SetActive(isBoardVisible);
        editor.ThingContainer.SetActive(isBoardVisible);
        editor.Board.Painter.Repaint();
        ShowNumbers(isBoardVisible);

        innerGrid.Clear();
        editor.Window.BuildGrid(innerGrid);
        ShowLargeObjects();
    }

    /// <summary>Shows cones and other objects of several cells, with what the windows have changed.</summary>
    internal void ShowLargeObjects()
    {
        if (editor.Window.ShowsBoard)
            largeObjects.Show(LargeObjectKinds.All, EditorBoard.FirstCell);
        else
            largeObjects.Show(editor.Window.KindsOnGrid ?? [], InnerGrid.FirstCell);
    }

    private void ShowNumbers(bool areVisible)
    {
        const float distance = 0.51f;
        foreach (var number in editor.NumberContainer.Children.ToArray())
            EngineObject.Destroy(number);
        var board = editor.Board;
        if (areVisible)
            GridNumbers.Add(editor.NumberContainer, board.Rows, board.Columns, EditorBoard.FirstCell, distance);
    }
}
