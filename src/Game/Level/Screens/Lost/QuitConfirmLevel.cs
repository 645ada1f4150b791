using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks whether the player wants to give the level up, and shows what it would cost. The level is paused meanwhile.</summary>
public sealed class QuitConfirmLevel : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>The player has chosen to go: the panels stay away.</summary>
    public bool isQuittingGame;

    /// <summary>The player wants to close the program, and was asked because of the level: who gives it up has left the game.</summary>
    public bool ClosesProgram;

    /// <summary>Holds "Level-Back", the levels of a tournament.</summary>
    public SceneObject? LevelContainer;

    /// <summary>What is shown usually, and while a crown is at stake.</summary>
    public SceneObject? MainContent, TrophyContent;

    bool IWindow.HoldsLevel => true;

    void IWindow.OnClosed()
    {
        if (!isQuittingGame) Girl_Character.SetHidden(false);
    }

    protected override void OnEnable()
    {
        isQuittingGame = false;
        var theme = UserProfile.RunningEvent;
        if (LevelContainer != null && theme.Length > 0 && theme != UserProfile.CurrentTheme
            && TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5)) TournamentStrip.Show(LevelContainer.Require("Level-Back"));
        ShowCrown();
        if (LifeController.instance != null && !LifeController.instance.HasCostLife) ShowFree();
        Girl_Character.HideFor(Object);
    }

    /// <summary>No life is lost.</summary>
    private void ShowFree()
    {
        if (MainContent != null) MainContent.Require("heart").Require<ImageView>().Sprite = "heart-infinite";
        var isFive = LevelContainer != null && LevelContainer.ActiveSelf;
        if (Object.Find("Window/txt-content") is { } text) text.Require<TextView>().setTextWithID(isFive ? "txt_quitFiveFreeDesc" : "txt_quitLevelFreeDesc", false);
    }

    protected override void OnDisable()
    {
        if (GamePlayUI.instance != null && !isQuittingGame) GamePlayUI.instance.ShowPowerPanel();
    }

    public void OnKeepPlayingButtonPressed(Button button) =>
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose), CloseDelay);

    public void OnCloseButtonPressed(Button button) =>
        this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), CloseDelay);

    public void OnQuitButtonPressed(Button button) =>
        this.Tap(button, GameUIController.ButtonTypes.purple_button, nameof(OnQuit), CloseDelay);

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnQuit()
    {
        isQuittingGame = true;
        OnClose();
        // When the program is closed, the question may lie over other windows. They close with the level.
        var windows = StackManager.instance;
        if (windows.isScreenAvailable(ScreenNames.GamePlay))
            foreach (var window in windows.WindowsOver(ScreenNames.GamePlay).ToArray()) windows.Close(window);
        var screen = GamePlayUI.instance;
        if (screen != null)
        {
            if (screen.gameplayBG != null) screen.gameplayBG.Stop();
            screen.OnLevelQuit(0.1f, ClosesProgram);
        }

        if (GamePlay.instance != null) GamePlay.instance.Lose();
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
        var crown = trophies.GetCurrentTrophyNO(true).ToString(CultureInfo.InvariantCulture);
        foreach (var part in TrophyContent.Require("Trophy").Children) part.SetActive(part.Name == crown);
    }
}
