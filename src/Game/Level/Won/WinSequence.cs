using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the celebration of a won level to the window with its result, or back to the map of a tournament.
/// </summary>
internal sealed class WinSequence(LevelController level)
{
    /// <summary>Reports say that the tutorial ends with this level.</summary>
    private const int LastTutorialLevel = 5;

    internal IEnumerator<Wait> Run(Board board, LevelScreen screen)
    {
        ClosePanels(screen);
        var win = RecordWin();
        board.Outcome.ClearWin();

        // The celebration's banner is still on the screen. The board may be taken down meanwhile.
        while (board != null && board.Victory.IsShown)
            yield return Wait.Frame;
        RemoveLevel(screen);
        ShowResult(screen, win);
    }

    private static void ClosePanels(LevelScreen screen)
    {
        var pausePanel = screen.PausePanel;
        if (pausePanel is { IsOpen: true })
            pausePanel.Close();
        screen.ShowLeagueBox(false);
        LevelGhostBox.Hide(screen);
    }

    /// <summary>Records the win with the points of the celebration, and opens the next level.</summary>
    private WonLevel RecordWin()
    {
        var win = level.WinRecorder.RecordCelebration();
        // A tournament opens its next level itself.
        if (!TimedEvents.Instance.IsInTournament)
            win.UnlocksLevel = LevelUnlocking.AdvanceNewest(win.Level, win.EventName);
        LatestWin.Record(win);
        return win;
    }

    private static void RemoveLevel(LevelScreen screen)
    {
        screen.HideCompanions();
        screen.HidePanels();
        screen.TopPanel.SetShown(false);
        screen.ResetLevel();
    }

    private static void ShowResult(LevelScreen screen, WonLevel win)
    {
        if (TimedEvents.Instance.IsInTournament)
        {
            new WonTournamentLevel(screen).ShowNextStep();
            return;
        }

        if (LevelScoreboard.IsDueAfter(win))
            LevelScoreboard.OpenSample();
        else
            ScreenStack.Instance.OpenScreen(ScreenNames.LevelComplete);
        if (win.Level == LastTutorialLevel)
            Analytics.Instance.LogTutorialEnd();
        Analytics.Instance.LogLevelEnd(win.Level);
    }
}
