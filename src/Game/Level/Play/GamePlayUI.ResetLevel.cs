using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears the screen of a level that has ended. The next one finds it as new.</summary>
public partial class GamePlayUI
{
    private static readonly string[] StarMarks = ["star-panel-1/star-enable", "star-panel-2/star-enable", "star-panel-3/star-enable"];

    public void ResetLevel()
    {
        isEggLevel = false;
        // First: a lesson gives back what it has lifted as long as it is there.
        if (GamePlayRootPanel != null && GamePlayRootPanel.Get<ReadHelp>() is { } lesson) lesson.Leave();
        Show(freeMovesButton, false);
        if (GameProcess.instance != null) GameProcess.instance!.RemoveBoardData();
        EmptyStarBar();
        if (txtScore != null) txtScore.Text = "0";
        if (txtMoves != null) txtMoves.Text = "";
        if (GamePlayRootPanel == null) return;
        Remove<MatchIndicator>();
        Remove<GamePlay>();
        Remove<GameProcess>();
        // The bar was still filling itself.
        EmptyBar();
    }

    /// <summary>The level is over without a result: nobody can play it on.</summary>
    public void Abandon()
    {
        if (gameplayBG != null) gameplayBG.Stop();
        ResetLevel();
        OrientationDetector.instance.UnlockOrientation(true);
        InputController.instance.EnableInput();
        StackManager.instance.LeaveLevel();
    }

    private void EmptyStarBar()
    {
        if (TopPanel != null)
            foreach (var glow in Score.StarParts) TopPanel.ShowPart(glow, false);
        if (StarPanel == null) return;
        EmptyBar();
        foreach (var mark in StarMarks)
            if (StarPanel.Find(mark) is { } star && star.Get<ImageView>() is { } image && image != null) image.Enabled = false;
    }

    private void EmptyBar()
    {
        var fill = StarBar;
        if (fill == null) return;
        fill.FillAmount = 0;
        fill.Enabled = false;
    }

    private void Remove<T>() where T : Component
    {
        var part = GamePlayRootPanel!.Get<T>();
        if (part != null) Destroy(part);
    }
}
