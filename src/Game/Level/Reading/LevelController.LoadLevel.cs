using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Has the level read, and sends the player back to the map when that is not possible.</summary>
public partial class LevelController
{
    /// <summary>The object "Board", which holds the containers below.</summary>
    public SceneObject? BoardRoot { get; private set; }

    internal SceneObject? CellRoot { get; private set; }

    public SceneObject? PieceRoot { get; private set; }

    /// <summary>Sweets that wait until they are needed.</summary>
    internal SceneObject? SpareRoot { get; private set; }

    /// <summary>What is on the board for a moment only.</summary>
    private SceneObject? passingRoot;

    /// <summary>Takes the board below this object and hides it, until the reader has filled it.</summary>
    public void TakeBoard()
    {
        FindBoard();
        BoardRoot!.SetActive(false);
    }

    internal void FindBoard()
    {
        BoardRoot = Object.Require("Board");
        CellRoot = BoardRoot.Require("_BlockRoot");
        PieceRoot = BoardRoot.Require("_CandyRoot");
        passingRoot = BoardRoot.Require("_Temp");
        SpareRoot = BoardRoot.Require("_GarbaseRoot");
    }

    /// <summary>The routine that awaits this one stops with the controller when the level cannot be read.</summary>
    public IEnumerator<Wait> LoadLevel()
    {
        try
        {
            LevelReader.Instance!.ReadLevel();
        }
        catch (LevelException fault)
        {
            LeaveBrokenLevel(fault);
            // Nothing goes on with this level: whoever awaits the end of this routine has been removed with it.
            yield break;
        }

        yield return Wait.Frame;
        JoinCells();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>What needs the finished grid: neighbours, the glass over the birds, mines that lie side by side, and a first move.</summary>
    public void JoinCells()
    {
        Board.Instance!.CellMaker.LinkCells();
        Board.Instance!.Birds.AddGlassSplinters();
        Board.Instance!.Mines.Group();
        LevelReader.Instance!.EnsureMove();
    }

    private static void LeaveBrokenLevel(LevelException fault)
    {
        var screen = LevelScreen.Instance!;
        Log.Error($"Level {UserProfile.CurrentLevel} ({screen.LevelName}, {screen.LevelForm}) cannot be played. {fault.Message}");
        LevelReader.Instance!.PassOver();
        Destroy(LevelReader.Instance!);
        screen.Abandon();
        var popup = ScreenStack.Instance.ShowMessage("txt_error", "msg_levelError", true);
        // Who makes the level can mend it.
        if (!GameEditor.IsMakingLevels || popup == null) return;
        if (popup.ContentText != null) popup.ContentText.Text = fault.Message;
        // The window in which they have chosen it may still be open.
        ScreenStack.DrawAbove(popup.Object, 1);
    }
}
