using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Has the level read, and sends the player back to the map when that is not possible.</summary>
public partial class GameProcess
{
    /// <summary>Size of a cell on the board.</summary>
    public const float CellSize = 0.79f;

    /// <summary>Finds the board and its containers below this object; the reader shows the board again.</summary>
    public void TakeBoard()
    {
        gameBoard = Object.Require("Board");
        gameBoard.SetActive(false);
        _BlockRoot = gameBoard.Require("_BlockRoot");
        _CandyRoot = gameBoard.Require("_CandyRoot");
        _Temp = gameBoard.Require("_Temp");
        _GarbaseRoot = gameBoard.Require("_GarbaseRoot");
    }

    /// <summary>The routine that awaits this one stops with the controller when the level cannot be read.</summary>
    public IEnumerator<Wait> LoadLevel()
    {
        try
        {
            LevelReader.instance!.ReadLevel(UserProfile.CurrentLevel);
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
        GamePlay.instance!.CellMaker.GetAdjacentJellys();
        GamePlay.instance!.Birds.AddBlastParticlesInPrincess();
        GamePlay.instance!.Mines.connectedMineList = GamePlay.instance!.Mines.mineListingProcess();
        LevelReader.instance!.EnsureMove();
    }

    private static void LeaveBrokenLevel(LevelException fault)
    {
        var screen = GamePlayUI.instance!;
        Log.Error($"Level {UserProfile.CurrentLevel} ({screen.levelName}, {screen.levelType}) cannot be played. {fault.Message}");
        LevelReader.instance!.PassOver();
        Destroy(LevelReader.instance!);
        screen.Abandon();
        var popup = StackManager.instance.ShowMessage("txt_error", "msg_levelError", true);
        // Who makes the level can mend it.
        if (!GameEditor.withCreator || popup == null) return;
        if (popup.txtContent != null) popup.txtContent.Text = fault.Message;
        // The window in which they have chosen it may still be open.
        StackManager.DrawAbove(popup.Object, 1);
    }
}
