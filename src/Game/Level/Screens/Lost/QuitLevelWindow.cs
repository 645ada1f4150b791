using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks whether the player wants to give the level up, and shows what it would cost. The level is paused meanwhile.</summary>
public sealed class QuitLevelWindow : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>The player has chosen to go: the panels stay away.</summary>
    private bool isQuitting;

    private bool closesProgram;

    /// <summary>Holds "Level-Back", the levels of a tournament.</summary>
    public SceneObject? LevelContainer;

    /// <summary>What is shown usually, and while a crown is at stake.</summary>
    public SceneObject? MainContent, TrophyContent;

    /// <summary>The player wants to close the program, and is asked because of the level: whoever gives it up has left the game.</summary>
    internal void AskToClose() => closesProgram = true;

    bool IWindow.HoldsLevel => true;

    void IWindow.OnClosed()
    {
        if (!isQuitting) GirlCharacter.SetHidden(false);
    }

    protected override void OnEnable()
    {
        isQuitting = false;
        var theme = UserProfile.PlayedEventName;
        if (LevelContainer != null && theme.Length > 0 && theme != UserProfile.CurrentTheme
            && TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5)) TournamentStrip.Show(LevelContainer.Require("Level-Back"));
        ShowCrown();
        if (LifeController.Instance != null && !LifeController.Instance.HasCostLife) ShowFree();
        GirlCharacter.HideFor(Object);
    }

    /// <summary>No life is lost.</summary>
    private void ShowFree()
    {
        if (MainContent != null) MainContent.Require("heart").Require<ImageView>().Sprite = "heart-infinite";
        var isFive = LevelContainer != null && LevelContainer.ActiveSelf;
        if (Object.Find("Window/txt-content") is { } text) text.Require<TextView>().SetTextById(isFive ? "txt_quitFiveFreeDesc" : "txt_quitLevelFreeDesc");
    }

    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null && !isQuitting) LevelScreen.Instance.ShowPowerPanel();
    }

    public void OnKeepPlayingButtonPressed(Button button) =>
        this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnCloseButtonPressed(Button button) =>
        this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnQuitButtonPressed(Button button) =>
        this.Tap(button, nameof(OnQuit), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnQuit()
    {
        isQuitting = true;
        OnClose();
        // When the program is closed, the question may lie over other windows. They close with the level.
        var windows = ScreenStack.Instance;
        if (windows.IsScreenOpen(ScreenNames.Level))
            foreach (var window in windows.WindowsOver(ScreenNames.Level).ToArray()) windows.Close(window);
        var screen = LevelScreen.Instance;
        if (screen != null)
        {
            if (screen.Music != null) screen.Music.Stop();
            screen.OnLevelQuit(0.1f, closesProgram);
        }

        if (Board.Instance != null) Board.Instance.Outcome.Lose();
    }

    /// <summary>Only a new level ends a row of wins.</summary>
    private void ShowCrown()
    {
        var trophies = TrophyTournamentManager.Instance;
        var isAtStake = trophies.DoesCrownPay;
        if (MainContent != null) MainContent.SetActive(!isAtStake);
        if (TrophyContent == null) return;
        TrophyContent.SetActive(isAtStake);
        if (!isAtStake) return;
        var crown = trophies.GetCrown(true).ToString(CultureInfo.InvariantCulture);
        foreach (var part in TrophyContent.Require("Trophy").Children) part.SetActive(part.Name == crown);
    }
}
