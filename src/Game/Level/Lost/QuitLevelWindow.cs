using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player really wants to give up the level, and shows what would be lost. The level is paused
/// meanwhile.
/// </summary>
public sealed class QuitLevelWindow : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>Seconds from the end of the level until its result is shown.</summary>
    private const float ResultDelay = 0.1f;

    /// <summary>
    /// The player has given up the level. Otherwise the girl and the bar of powers, which have left the screen for this
    /// window, come back when it closes.
    /// </summary>
    private bool hasGivenUp;

    /// <summary>
    /// The window opened because the player wants to close the program. The program closes as soon as the level is
    /// given up.
    /// </summary>
    private bool closesProgram;

    /// <summary>For the tournament over five levels: holds "Level-Back", the strip with all five.</summary>
    public SceneObject? LevelContainer;

    /// <summary>Shows the heart that would be lost.</summary>
    public SceneObject? MainContent;

    /// <summary>Takes the place of <see cref="MainContent"/> while a crown would be lost.</summary>
    public SceneObject? TrophyContent;

    internal void CloseProgramOnQuit() => closesProgram = true;

    bool IWindow.PausesLevel => true;

    void IWindow.OnClosed()
    {
        if (!hasGivenUp)
            GirlCharacter.SetHidden(false);
    }

    protected override void OnEnable()
    {
        hasGivenUp = false;
        if (LevelContainer != null && QuitStake.IsInFiveLevels)
            TournamentStrip.Show(LevelContainer.Require("Level-Back"));
        QuitStake.ShowCrownOrHeart(crown: TrophyContent, heart: MainContent);
        if (LifeController.Instance != null && !LifeController.Instance.HasCostLife)
            ShowNoLifeLost();
        GirlCharacter.HideFor(Object);
    }

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null && !hasGivenUp)
            LevelScreen.Instance.ShowPowerPanel();
    }

    private void ShowNoLifeLost()
    {
        if (MainContent != null)
            MainContent.Require("heart").Require<ImageView>().Sprite = "heart-infinite";
        var showsFiveLevels = LevelContainer != null && LevelContainer.ActiveSelf;
        if (Object.Find("Window/txt-content") is { } text)
            text.Require<TextView>().SetTextById(showsFiveLevels ? "txt_quitFiveFreeDesc" : "txt_quitLevelFreeDesc");
    }

    // ---- Buttons ----

    /// <summary>The player goes on with the level.</summary>
    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnQuitButtonPressed(Button button) => this.Tap(button, nameof(OnQuit), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnQuit()
    {
        hasGivenUp = true;
        OnClose();
        CloseWindowsOverLevel();
        if (LevelScreen.Instance != null)
            EndLevel(LevelScreen.Instance);
        // The result, which comes after its delay, finds a lost board.
        if (Board.Instance != null)
            Board.Instance.Outcome.Lose();
    }

    private void EndLevel(LevelScreen screen)
    {
        if (screen.Music != null)
            screen.Music.Stop();
        screen.Loss.GiveUp(ResultDelay, closesProgram);
    }

    /// <summary>When the program is to be closed, this window may have opened over others, such as the shop.</summary>
    private static void CloseWindowsOverLevel()
    {
        var windows = ScreenStack.Instance;
        if (!windows.IsScreenOpen(ScreenNames.Level))
            return;
        foreach (var window in windows.WindowsAbove(ScreenNames.Level).ToArray())
            windows.Close(window);
    }
}
