namespace Pelloria.Game;

/// <summary>
/// Makes the level a window among others: it opens under a loading screen, pauses when the player presses the back key
/// or looks at another program, and asks before it is given up.
/// </summary>
public partial class LevelScreen : IWindow, ICloseHandler
{
    internal LevelSettingsPanel? PausePanel => SettingsPanel == null ? null : SettingsPanel.Get<LevelSettingsPanel>();

    /// <summary>
    /// Asked whenever the player presses the back key, also when another window is on top. The key does nothing while
    /// the level opens, or while a power or a help has the player's attention.
    /// </summary>
    /// <returns>Whether the window on top may close.</returns>
    bool IWindow.OnBackKey(bool isOnTop)
    {
        if (!IsLevelRunning)
            return true;
        return HasOpened && !ArePowersDisabled && !IsHelpOpen;
    }

    /// <summary>The board lays itself out for the way the window is held now, even while turning is locked.</summary>
    void IWindow.OnStacked()
    {
        if (OrientationDetector.HasInstance)
            OrientationDetector.Instance.FollowWindowThoughLocked();
    }

    /// <summary>
    /// Asked next, if the level itself is on top. The back key pauses the level while the pause button is there; it
    /// never closes the board.
    /// </summary>
    public bool OnCloseRequested()
    {
        var panel = PausePanel;
        if (PauseButton.IsShown && panel != null)
            panel.TogglePause();
        return false;
    }

    /// <summary>Asks whether the player wants to give up the level.</summary>
    public void OnQuitButtonPressed()
    {
        var panel = PausePanel;
        if (!IsIntroLevel && panel is { IsOpen: true })
            panel.CloseForWindow();
        // It is open already if the player has tried to close the program.
        if (EventLevelWindows.Quit is { } window && !ScreenStack.Instance.IsScreenOpen(window))
            ScreenStack.Instance.OpenScreen(window);
    }

    /// <summary>The player looks at another program, or comes back.</summary>
    protected override void OnPause(bool paused)
    {
        const float checkDelay = 0.5f;
        if (!RunsLevels)
            return;
        if (!paused)
        {
            CallLater(nameof(HideBannerWithoutInternet), checkDelay);
            return;
        }

        // Makers of levels look from one program to the other, and want the level to go on.
        if (GameEditor.IsMakingLevels || IsIntroLevel)
            return;
        var panel = PausePanel;
        if (panel != null && !panel.IsOpen && CanPlayerAct)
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
