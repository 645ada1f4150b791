using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pauses a level when the player presses the back key or looks at another window, and asks whether to give it up. What
/// happens when the program itself is closed stands in LevelScreen.Closing.cs.
/// </summary>
public partial class LevelScreen : IBackKeyHandler
{
    internal LevelSettingsPanel? PausePanel => SettingsPanel == null ? null : SettingsPanel.Get<LevelSettingsPanel>();

    /// <summary>The back key pauses the level while the pause button is there; it never closes the board.</summary>
    public bool OnBackButton()
    {
        var panel = PausePanel;
        if (isPauseShown && panel != null)
            panel.PressMainButton();
        return false;
    }

    /// <summary>Asks whether the player wants to give up the level.</summary>
    public void OnQuitButtonPressed()
    {
        var panel = PausePanel;
        if (!IsIntroLevel && panel is { IsOpen: true })
            panel.OpenOrClose();
        // It is open already if the player has tried to close the program.
        if (QuitWindow is { } window && !ScreenStack.Instance.IsScreenOpen(window))
            ScreenStack.Instance.OpenScreen(window, requiresLoading: false, WindowLoading);
    }

    /// <summary>
    /// The window that asks whether the player wants to give up; null where there is none for the event that is played.
    /// </summary>
    internal static string? QuitWindow
    {
        get
        {
            if (IsOrdinaryLevel)
                return ScreenNames.QuitLevel;
            var running = TournamentManager.Instance.RunningEvents;
            if (running.Contains(TournamentType.Level_10))
                return "LevelTournament_10_QuitConfirm";
            return running.Contains(TournamentType.Level_5) ? "LevelTournament_5_QuitConfirm" : null;
        }
    }

    /// <summary>The player looks at another window, or comes back.</summary>
    protected override void OnPause(bool paused)
    {
        if (!RunsLevels)
            return;
        if (!paused)
        {
            CallLater(nameof(HideBannerWithoutInternet), 0.5f);
            return;
        }

        // Makers of levels look from one window to the other, and want the level to go on.
        if (GameEditor.IsMakingLevels || IsIntroLevel)
            return;
        var panel = PausePanel;
        if (panel != null && !panel.IsOpen && HasFreeHand)
            panel.OnMainButton();
    }

    /// <summary>
    /// The connection may have been lost while the player was away. The layout then takes the place of the banner.
    /// </summary>
    public void HideBannerWithoutInternet()
    {
        if (!Internet.IsReachable)
            BannerAdController.HideBanner();
    }
}
