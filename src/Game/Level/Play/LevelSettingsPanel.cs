using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pauses a level: its button opens a panel with switches for sound and music, and ways to the help, the settings and
/// out.
/// </summary>
public partial class LevelSettingsPanel : Component
{
    private const float ToggleTime = 0.6f,
        TapTime = 0.5f,
        ClosingTime = 0.25f;

    /// <summary>Drawing orders. The open panel lies on the plane of the windows, below all of them.</summary>
    private const byte BoardPlane = 0,
        WindowPlane = 1;
    private const int OrderOnBoard = 4,
        OrderBelowWindows = -500;

    /// <summary>Names in the template: the main button, and the tweens that open and close the panel.</summary>
    private const string MainButton = "btn-settings-main",
        Opening = "0",
        Closing = "1";

    /// <summary>What the main button opens.</summary>
    public SceneObject? Content;

    /// <summary>Darkens the paused board; a press on it goes on with the level.</summary>
    public SceneObject? Shade;

    public bool IsOpen { get; private set; }

    /// <summary>Makes the level wait while the panel is open.</summary>
    private IDisposable? pause;

    /// <summary>A tap on the main button. It counts only while the board takes touches.</summary>
    public void OnMainButton()
    {
        if (MayPause(LevelScreen.Instance!))
            PressMainButton();
    }

    /// <summary>Pauses the level, or goes on with it. The back key does so at any time.</summary>
    public void PressMainButton()
    {
        var screen = LevelScreen.Instance!;
        if (screen.IsHelpOpen)
            return;
        GameUIController.Instance.OnButtonTap(Object.Find(MainButton));
        OpenOrClose();
        if (IsOpen)
            screen.HidePowerPanel();
        else
            screen.ShowPowerPanel();
    }

    public void OpenOrClose()
    {
        InputController.Instance.DisableInputFor(ToggleTime);
        if (IsOpen)
            Close();
        else
            Open();
    }

    public void Close()
    {
        pause?.Dispose();
        IsOpen = false;
        if (Content == null || !Content.ActiveSelf)
            return;
        Tween.RestartAll(Content, Closing);
        if (Shade != null)
            Tween.RestartAll(Shade, Closing);
        ShowMainButton();
        CallLater(nameof(HideContent), ClosingTime);
    }

    public void HideContent()
    {
        if (IsOpen)
            return;
        ShowContent(false);
        // A hint that was due while the level was paused has been given up.
        HintFinder.ResumeHints();
    }

    // ---- Buttons ----

    public void OnExitButtonPressed(Button button) => Press(button, nameof(OnExit));

    public void OnHelpButtonPressed(Button button) => Press(button, nameof(OnHelp));

    public void OnSettingsButtonPressed(Button button) => Press(button, nameof(OnSettings));

    private void Press(Button button, string action)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(TapTime);
        GameUIController.Instance.OnButtonTap(button);
        CallLater(action, TapTime);
    }

    public void OnExit() => LevelScreen.Instance!.OnQuitButtonPressed();

    public void OnHelp() => ScreenStack.Instance.OpenScreen("HowToPlay");

    public void OnSettings()
    {
        Close();
        LevelScreen.Instance!.ShowPowerPanel();
        ScreenStack.Instance.OpenScreen("Settings");
    }

    public void OnSoundPressed()
    {
        AudioManager.ToggleSound();
        ShowSwitches();
    }

    public void OnMusicPressed()
    {
        AudioManager.ToggleMusic();
        ShowSwitches();
    }

    protected override void OnDisable()
    {
        pause?.Dispose();
        IsOpen = false;
        ShowContent(false);
        ShowMainButton();
    }

    private void Open()
    {
        pause?.Dispose();
        pause = LevelScreen.Instance!.Pauses.For("pause panel");
        IsOpen = true;
        CancelCalls(nameof(HideContent));
        if (Content == null)
            return;
        ShowContent(true);
        ShowSwitches();
        ShowMainButton();
        Tween.RestartAll(Content, Opening);
        if (Shade != null)
            Tween.RestartAll(Shade, Opening);
    }

    private void ShowContent(bool open)
    {
        // The open panel covers the stars, the praise and whatever still flies over the board.
        var group = Object.Require<SortingGroup>();
        (group.Plane, group.SortingOrder) = open ? (WindowPlane, OrderBelowWindows) : (BoardPlane, OrderOnBoard);
        if (Content != null)
            Content.SetActive(open);
        if (Shade != null)
            Shade.SetActive(open);
    }

    private void ShowMainButton()
    {
        var picture = Object.Find(MainButton) is { } button ? button.Get<ImageView>() : null;
        if (picture != null)
            picture.Sprite = IsOpen ? "btn-play" : "btn-pause";
    }

    private void ShowSwitches()
    {
        if (Content == null)
            return;
        SetPicture("btn-sound", AudioManager.IsSoundOn ? "btn-sound-on" : "btn-sound-off");
        SetPicture("btn-music", AudioManager.IsMusicOn ? "btn-music-on" : "btn-music-off");
    }

    private void SetPicture(string button, string picture)
    {
        var found = Content!.Find(button);
        if (found != null)
            found.Require<ImageView>().Sprite = picture;
    }

    private static bool MayPause(LevelScreen screen)
    {
        if (!InputController.IsInputEnabled || !CloudWait.AllowsTouch || !screen.HasOpened)
            return false;
        var board = Board.Instance;
        var isBoardBusy = board != null && (board.Cascade.IsCascading || board.Busy.Any);
        return !isBoardBusy;
    }
}
