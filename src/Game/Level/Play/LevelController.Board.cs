using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows the objects on which the board lies, and takes it down when the level has ended.</summary>
public partial class LevelController
{
    // ---- The objects on which the board lies: names from the template Board ----

    /// <summary>Holds all others below.</summary>
    public SceneObject? BoardRoot { get; private set; }

    internal SceneObject? CellRoot { get; private set; }

    public SceneObject? PieceRoot { get; private set; }

    /// <summary>Sweets that wait until they fall onto the board.</summary>
    internal SceneObject? SpareRoot { get; private set; }

    internal void FindBoard()
    {
        BoardRoot = Object.Require("Board");
        CellRoot = BoardRoot.Require("Cells");
        PieceRoot = BoardRoot.Require("Pieces");
        SpareRoot = BoardRoot.Require("Spares");
    }

    /// <summary>The board stays hidden until the reader has filled it.</summary>
    public void FindAndHideBoard()
    {
        FindBoard();
        BoardRoot!.SetActive(false);
    }

    // ---- Taking down ----

    /// <summary>Takes the board down, and makes the screen ready for the next one.</summary>
    internal void RemoveBoard()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance!);
        if (board != null)
        {
            // The record is written while the screen still shows the goals.
            GoalsLeftRecord.Write(board, screen);
            board.Sticks.Clear();
            board.Boss.RemoveHealthBar();
        }

        TopPanels.Reset(screen);
        RemoveChildren(CellRoot);
        RemoveChildren(PieceRoot);
        RemoveChildren(SpareRoot);
        if (BoardRoot != null)
            RemoveLooseParts(BoardRoot);
    }

    private static void RemoveChildren(SceneObject? holder)
    {
        if (holder == null)
            return;
        foreach (var child in holder.Children)
            Destroy(child);
    }

    /// <summary>The lamps of the lanes and the music of a win hang on an object that outlives the level.</summary>
    private static void RemoveLooseParts(SceneObject boardRoot)
    {
        foreach (var child in boardRoot.Children)
            if (child.Name.StartsWith(LaneLook.LampsPrefix, StringComparison.Ordinal))
                Destroy(child);
        boardRoot.RemovePart(WinPraise.MusicName);
    }
}
