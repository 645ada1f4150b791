using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks whether the player wants to give the level up. It is paused meanwhile.</summary>
public sealed class QuitConfirmLevel : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>The player has chosen to go: the panels stay away.</summary>
    public bool isQuittingGame;

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable() => isQuittingGame = false;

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

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);

    public void OnQuit()
    {
        StackManager.instance.OnBackButtonPressed(true);
        var screen = GamePlayUI.instance;
        if (screen != null)
        {
            if (screen.gameplayBG != null) screen.gameplayBG.Stop();
            screen.OnLevelQuit(0.1f);
            isQuittingGame = true;
        }

        if (GamePlay.instance != null) GamePlay.instance!.gameOver = true;
    }
}
