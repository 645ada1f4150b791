using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the reader build the board of the level, and takes it down when the level has ended. If the level cannot be
/// read, the player is back on the map and is told so.
/// </summary>
public partial class LevelController
{
    /// <summary>Seconds from the finished board until the level goes on.</summary>
    private const float RestAfterReading = 0.1f;

    /// <summary>The object "Board", which holds all others below.</summary>
    public SceneObject? BoardRoot { get; private set; }

    internal SceneObject? CellRoot { get; private set; }

    public SceneObject? PieceRoot { get; private set; }

    /// <summary>Sweets that wait until they fall onto the board.</summary>
    internal SceneObject? SpareRoot { get; private set; }

    /// <summary>Things that are on the board for a moment only.</summary>
    private SceneObject? passingRoot;

    /// <summary>The board stays hidden until the reader has filled it.</summary>
    public void FindAndHideBoard()
    {
        FindBoard();
        BoardRoot!.SetActive(false);
    }

    /// <summary>Finds the board and its parts below this object, by the names that the template gives them.</summary>
    internal void FindBoard()
    {
        BoardRoot = Object.Require("Board");
        CellRoot = BoardRoot.Require("_BlockRoot");
        PieceRoot = BoardRoot.Require("_CandyRoot");
        passingRoot = BoardRoot.Require("_Temp");
        SpareRoot = BoardRoot.Require("_GarbaseRoot");
    }

    /// <summary>
    /// Builds the board. If the level cannot be read, this controller is removed, and every routine that waits for this
    /// one ends with it.
    /// </summary>
    public IEnumerator<Wait> LoadLevel()
    {
        try
        {
            LevelReader.Instance!.ReadLevel();
        }
        catch (LevelException fault)
        {
            LeaveBrokenLevel(fault);
            yield break;
        }

        yield return Wait.Frame;
        FinishBoard();
        yield return Wait.Seconds(RestAfterReading);
    }

    /// <summary>
    /// The last steps, which need the finished board: they look at neighbouring cells, and make sure that there is a
    /// move.
    /// </summary>
    public void FinishBoard()
    {
        var board = Board.Instance!;
        board.CellMaker.LinkCells();
        board.BirdGlass.AddSplinters();
        board.MineGroups.FindAll();
        if (HintFinder.Instance != null)
            LevelReader.Instance!.Building!.EnsureMove();
    }

    private static void LeaveBrokenLevel(LevelException fault)
    {
        var screen = LevelScreen.Instance!;
        var level = $"Level {UserProfile.CurrentLevel} ({screen.LevelName}, {screen.LevelForm})";
        Log.Error($"{level} cannot be played. {fault.Message}");
        LevelReader.Instance!.PassOver();
        Destroy(LevelReader.Instance!);
        screen.Abandon();
        var popup = ScreenStack.Instance.ShowMessage("txt_error", "msg_levelError", isOnTop: true);
        if (GameEditor.IsMakingLevels && popup != null)
            ShowFault(popup, fault);
    }

    /// <summary>Tells somebody who makes levels what is wrong.</summary>
    private static void ShowFault(CommonPopup popup, LevelException fault)
    {
        if (popup.ContentText != null)
            popup.ContentText.Text = fault.Message;
        // The editor's window for choosing a level may still be open.
        WindowPlanes.LiftToOrder(popup.Object, 1);
    }

    /// <summary>Takes the board down, and makes the screen around it ready for the next one.</summary>
    internal void RemoveBoard()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance!);
        // First of all, as the board still knows its trays, and the rows their counts.
        if (board != null)
            GoalsLeftRecord.Write(board, screen);
        foreach (var container in (SceneObject?[])[CellRoot, PieceRoot, passingRoot, SpareRoot])
            if (container != null)
                foreach (var child in container.Children)
                    Destroy(child);
        if (board != null)
            board.Sticks.Clear();
        if (BoardRoot != null)
            RemoveLooseParts(BoardRoot);
        HeadPanels.Reset(screen);
        if (board != null)
            board.Boss.RemoveHealthBar();
    }

    /// <summary>The lamps of the lanes and the music of a win hang on an object that outlives the level.</summary>
    private static void RemoveLooseParts(SceneObject boardRoot)
    {
        foreach (var child in boardRoot.Children)
            if (child.Name.StartsWith(LaneLook.LampsPrefix, StringComparison.Ordinal))
                Destroy(child);
        if (boardRoot.Find(WinPraise.MusicName) is { } music)
            Destroy(music);
    }
}
