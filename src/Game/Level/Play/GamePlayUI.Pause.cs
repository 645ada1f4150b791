namespace Pelloria.Game;

/// <summary>Pausing a level, and leaving it: the back key, the program losing the focus, and giving up.</summary>
public partial class GamePlayUI : INavigationController
{
    /// <summary>The confirmation that fits what is being played.</summary>
    private static readonly (TournamentTypes Event, string Window)[] EventQuits =
    [
        (TournamentTypes.Level_10, "LevelTournament_10_QuitConfirm"),
        (TournamentTypes.Level_5, "LevelTournament_5_QuitConfirm"),
    ];

    private SettingsPanel_GamePlay? PausePanel => SettingsPanel == null ? null : SettingsPanel!.Get<SettingsPanel_GamePlay>();

    /// <summary>The back key pauses the level; it never closes the board.</summary>
    public bool OnBackButton()
    {
        var panel = PausePanel;
        if (!IsIntroLevel && panel != null) panel.OnSettingsMainButtonPressed(true);
        return false;
    }

    public void OnQuitButtonPressed()
    {
        var panel = PausePanel;
        if (!IsIntroLevel && panel is { isPanelOpen: true }) panel.ToggleSettingsPanel();
        var window = IsOrdinaryLevel ? ScreenNames.QuitLevel
            : Array.Find(EventQuits, quit => TournamentManager.Instance.CurrentActiveTournaments.Contains(quit.Event)).Window;
        if (window is not null) StackManager.instance.SpawnUIScreen(window, false, 0.7f);
    }

    /// <summary>The player has given up. The level ends here: nothing that looks for its end may start another one.</summary>
    public void OnLevelQuit(float delay)
    {
        if (GameProcess.instance != null) GameProcess.instance!.levelResultCalled = true;
        CallLater(nameof(OnLevelFail), delay);
    }

    protected override void OnPause(bool paused)
    {
        if (!RunsLevels) return;
        if (!paused)
        {
            CallLater(nameof(CheckForBannerAdSeparator), 0.5f);
            return;
        }

        // Makers of levels look from one window to the other.
        if (GameEditor.withCreator) return;
        var panel = PausePanel;
        if (panel != null && !panel.isPanelOpen && IsBoardWithPlayer) panel.OnSettingsMainButtonPressed(false);
    }

    /// <summary>Without a connection there is no banner, and nothing has to make room for it.</summary>
    public void CheckForBannerAdSeparator()
    {
        if (Internet.IsReachable) return;
        BannerAdController.UnloadBannerAd();
        Show(BannerAdSeparator, false);
    }

    private bool IsBoardWithPlayer => !IsIntroLevel && TakesTouches && !isPowerInUse && !isHelpOnScreen && !GamePlay.instance!.gameOver;
}
