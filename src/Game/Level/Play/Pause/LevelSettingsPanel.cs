using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pauses a level: its button opens a panel with switches for sound and music, and ways to the help, the settings and
/// out.
/// </summary>
public sealed class LevelSettingsPanel : Component
{
    /// <summary>Seconds without taps while the panel opens or closes.</summary>
    private const float ToggleTime = 0.6f;

    /// <summary>Seconds until a closed panel is out of sight, and is hidden.</summary>
    private const float ClosingTime = 0.25f;

    /// <summary>Ids of the tweens in the template.</summary>
    private const string OpeningTween = "0",
        ClosingTween = "1";

    /// <summary>What the main button opens.</summary>
    public SceneObject? Content;

    /// <summary>Darkens the paused board; a press on it goes on with the level.</summary>
    public SceneObject? Shade;

    private readonly PausePanelLook look;

    /// <summary>Makes the level wait while the panel is open.</summary>
    private IDisposable? pause;

    public LevelSettingsPanel() => look = new PausePanelLook(this);

    public bool IsOpen { get; private set; }

    /// <summary>A tap on the main button. It counts only while the board rests.</summary>
    public void OnMainButton()
    {
        if (CanPause(LevelScreen.Instance!))
            TogglePause();
    }

    private static bool CanPause(LevelScreen screen)
    {
        if (!InputController.IsInputEnabled || !CloudWait.AllowsTouch || !screen.HasOpened)
            return false;
        var board = Board.Instance;
        var isBoardBusy = board != null && (board.Cascade.IsCascading || board.Busy.Any);
        return !isBoardBusy;
    }

    /// <summary>
    /// Pauses the level, or goes on with it. The back key does so even while something holds the board.
    /// </summary>
    public void TogglePause()
    {
        var screen = LevelScreen.Instance!;
        if (screen.IsHelpOpen)
            return;
        GameUIController.Instance.PlayTapSound(Object.Find(PausePanelLook.MainButton));
        InputController.Instance.DisableInputFor(ToggleTime);
        if (IsOpen)
        {
            Resume();
            return;
        }

        Open();
        screen.HidePowerPanel();
    }

    private void Resume()
    {
        Close();
        LevelScreen.Instance!.ShowPowerPanel();
    }

    /// <summary>
    /// Closes the panel, as a window takes its place. The bar of powers comes back when that has closed.
    /// </summary>
    internal void CloseForWindow()
    {
        InputController.Instance.DisableInputFor(ToggleTime);
        Close();
    }

    // ---- Opening and closing ----

    private void Open()
    {
        pause = LevelScreen.Instance!.Pauses.For("pause panel");
        IsOpen = true;
        CancelCalls(nameof(HideContent));
        if (Content == null)
            return;
        look.ShowContent(true);
        look.ShowSwitches();
        look.ShowMainButton();
        Tween.RestartAll(Content, OpeningTween);
        if (Shade != null)
            Tween.RestartAll(Shade, OpeningTween);
    }

    /// <summary>The level goes on, and the panel folds up.</summary>
    public void Close()
    {
        EndPause();
        if (Content == null || !Content.ActiveSelf)
            return;
        Tween.RestartAll(Content, ClosingTween);
        if (Shade != null)
            Tween.RestartAll(Shade, ClosingTween);
        look.ShowMainButton();
        CallLater(nameof(HideContent), ClosingTime);
    }

    private void EndPause()
    {
        pause?.Dispose();
        IsOpen = false;
    }

    protected override void OnDisable()
    {
        EndPause();
        look.ShowContent(false);
        look.ShowMainButton();
    }

    public void HideContent()
    {
        if (IsOpen)
            return;
        look.ShowContent(false);
        // A hint that was due while the level was paused has been given up.
        HintFinder.ResumeHints();
    }

    // ---- Buttons ----

    public void OnExitButtonPressed(Button button) => Press(button, nameof(OnExit));

    public void OnHelpButtonPressed(Button button) => Press(button, nameof(OnHelp));

    public void OnSettingsButtonPressed(Button button) => Press(button, nameof(OnSettings));

    private void Press(Button button, string action) => this.Tap(button, action, ButtonTaps.TapTime);

    public void OnExit() => LevelScreen.Instance!.OnQuitButtonPressed();

    public void OnHelp() => ScreenStack.Instance.OpenScreen("HowToPlay");

    public void OnSettings()
    {
        Resume();
        ScreenStack.Instance.OpenScreen("Settings");
    }

    public void OnSoundPressed()
    {
        AudioManager.ToggleSound();
        look.ShowSwitches();
    }

    public void OnMusicPressed()
    {
        AudioManager.ToggleMusic();
        look.ShowSwitches();
    }
}
