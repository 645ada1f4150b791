using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Pausing a level, and leaving it: the back key, the program losing the focus, its window being closed, and giving up.</summary>
public partial class LevelScreen : IBackKeyHandler
{
    /// <summary>The confirmation that fits what is being played.</summary>
    private static readonly (TournamentType Event, string Window)[] EventQuits =
    [
        (TournamentType.Level_10, "LevelTournament_10_QuitConfirm"),
        (TournamentType.Level_5, "LevelTournament_5_QuitConfirm"),
    ];

    private LevelSettingsPanel? PausePanel => SettingsPanel == null ? null : SettingsPanel!.Get<LevelSettingsPanel>();

    /// <summary>The back key pauses the level while the pause button is there; it never closes the board.</summary>
    public bool OnBackButton()
    {
        var panel = PausePanel;
        if (isPauseShown && panel != null) panel.OnSettingsMainButtonPressed(true);
        return false;
    }

    public void OnQuitButtonPressed()
    {
        var panel = PausePanel;
        if (!IsIntroLevel && panel is { IsOpen: true }) panel.OpenOrClose();
        // The window's X may have asked, too.
        if (QuitWindow is { } window && !ScreenStack.Instance.IsScreenOpen(window)) ScreenStack.Instance.OpenScreen(window, requiresLoading: false, 0.7f);
    }

    private static string? QuitWindow => IsOrdinaryLevel ? ScreenNames.QuitLevel
        : Array.Find(EventQuits, quit => TournamentManager.Instance.RunningEvents.Contains(quit.Event)).Window;

    /// <summary>The player has given up. The level ends here: nothing that looks for its end may start another one.</summary>
    /// <param name="delay">Until the loss is told.</param>
    /// <param name="closesProgram">The program ends with it.</param>
    public void OnLevelQuit(float delay, bool closesProgram = false)
    {
        closesAfterLoss = closesProgram;
        if (LevelController.Instance != null) LevelController.Instance!.GiveUp();
        CallLater(nameof(OnLevelFail), delay);
        Darkness.StayFor(delay);
    }

    // ---- Closing the program ----

    /// <summary>After so many seconds even a busy board lets the program close.</summary>
    private const float CloseTimeout = 10;

    /// <summary>When the player tried to close the program; none once the question has been seen.</summary>
    private float? closeRequestedAt;

    /// <summary>The player has given up to close the program.</summary>
    private bool closesAfterLoss;

    /// <summary>Asked when the player closes the window. The first time it says no if that would give up a level, and asks as soon as the board rests.</summary>
    public static bool MayClose()
    {
        var screen = Instance;
        if (screen == null || !screen.IsAtStake)
        {
            if (screen != null && screen.IsCelebrating) EndCelebration();
            // A lesson has no other way out.
            if (screen != null && screen.IsTaughtFirstMove) BoostScreen.TakeBackStart();
            return true;
        }

        // More clicks don't count until the question could be read, unless the game is paused or stays busy for too long.
        if (screen.closeRequestedAt is { } since && (Stage.Current.IsPaused || Clock.Real - since > CloseTimeout)) return true;
        // If a clip asks whether to stop, closing means "Stop", as soon as that button can be pressed.
        if (ServiceWindow.Newest is ClipScreen { IsAsking: true } clip && Stage.Current.Service<InputService>().InterfaceEnabled) clip.OnLeave();
        if (screen.closeRequestedAt is not null) return false;
        if (ScreenStack.Instance.IsScreenOpen(QuitWindow!)) return true;
        screen.closeRequestedAt = Clock.Real;
        screen.StartRoutine(screen.AskToClose());
        return false;
    }

    private bool IsCelebrating => RunsLevels && !IsIntroLevel && Board.Instance != null && Board.Instance!.IsWinSettled && IsResultDue;

    private static bool IsResultDue => LevelController.Instance != null && !LevelController.Instance!.HasEnded;

    /// <summary>Ends the celebration of a won level, so that nothing it still brings is lost.</summary>
    private static void EndCelebration()
    {
        const int most = 10;
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        Board.Instance!.ClosingSequence.RunToEnd();
        for (var steps = 0; steps < most && IsResultDue; steps++) Stage.Current.Step();
    }

    private IEnumerator<Wait> AskToClose()
    {
        try
        {
            // A clip or the till lies over any question: its own close button answers first.
            if (ServiceWindow.Newest is var over && over != null && over is not ClipScreen { IsAsking: true }) over.OnClose();
            if (over is ClipScreen { IsAsking: true } clip)
            {
                while (clip != null && clip.IsAsking)
                {
                    closeRequestedAt = Clock.Real;
                    yield return Wait.Frame;
                }

                // The player has chosen to go on watching.
                if (clip != null) yield break;
            }

            while (IsAtStake && (IsOpening || !InputController.IsInputEnabled)) yield return Wait.Frame;
            // It was won or lost meanwhile, or begins with a lesson.
            if (!IsAtStake)
            {
                DeviceScreen.Window.Close();
                yield break;
            }

            // An armed power would leave its help on the screen.
            if (Board.Instance!.PowerUse.ArmedPower is not 0 and var power) Board.Instance!.PowerUse.TriggerPower(power);
            // While it is open, no other window hears the back key.
            ExplainCombo(false);
            if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf) OnWatchVideoGreatButton();
            OnQuitButtonPressed();
            var question = ScreenStack.Instance.FindScreen(QuitWindow!)!;
            question.Require<QuitLevelWindow>().AskToClose();
            // The next click on the window's X is the answer.
            ScreenStack.DrawOnTop(question);
            closeRequestedAt = Clock.Real;
            for (var read = Clock.Real + DeviceScreen.FirstLook; Clock.Real < read && ScreenStack.Instance.IsScreenOpen(question.Name);) yield return Wait.Frame;
        }
        finally
        {
            closeRequestedAt = null;
        }
    }

    /// <summary>Whoever leaves now loses what the level has cost. Lessons cannot be interrupted, and level makers pay nothing.</summary>
    private bool IsAtStake =>
        RunsLevels && !GameEditor.IsMakingLevels && Stage.Current.DataFolder is not null && !IsIntroLevel && QuitWindow is not null
        && LevelController.Instance != null && !LevelController.Instance!.HasEnded
        && Board.Instance != null && Board.Instance!.CurrentLesson is null && !Board.Instance!.IsWinSettled;

    private bool IsTaughtFirstMove => RunsLevels && MovesLeft == TotalMoves && Board.Instance != null && Board.Instance!.CurrentLesson is not null;

    private bool IsOpening => Pauses.Has(LevelController.Opening);

    protected override void OnPause(bool paused)
    {
        if (!RunsLevels) return;
        if (!paused)
        {
            CallLater(nameof(CheckForBannerAdSeparator), 0.5f);
            return;
        }

        // Makers of levels look from one window to the other.
        if (GameEditor.IsMakingLevels) return;
        var panel = PausePanel;
        if (panel != null && !panel.IsOpen && IsBoardWithPlayer) panel.OnSettingsMainButtonPressed(false);
    }

    /// <summary>Without a connection there is no banner, and nothing has to make room for it.</summary>
    public void CheckForBannerAdSeparator()
    {
        if (Internet.IsReachable) return;
        BannerAdController.HideBanner();
        Show(BannerAdSeparator, false);
    }

    private bool IsBoardWithPlayer => !IsIntroLevel && TakesTouches && !IsPowerInUse && !IsHelpOpen && !Board.Instance!.IsGameOver;
}
