/*
 * Holds the level paused while its panel is open, and releases that hold when the panel closes or
 * the component is disabled. A tap on the main button passes the checks on input and board, then
 * toggles the panel, and the bar of powers is hidden or shown to match. isPanelOpen drives the
 * rest: it picks the main button's picture and decides whether a delayed HideContent may still
 * act. The exit, help and settings buttons shut the input first and run their action by name after
 * the tap time.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The panel with which a player pauses a level: sound, music, leaving it.</summary>
public partial class SettingsPanel_GamePlay : Component
{
    /// <summary>
    /// ToggleTime outlasts the 0.25 seconds after which closed content is hidden, so the input is
    /// still shut when that happens.
    /// </summary>
    private const float ToggleTime = 0.6f, TapTime = 0.5f;
    private const byte WindowPlane = 1;
    private const int BelowWindows = -500, OrderOnBoard = 4;
    private const string Opening = "0", Closing = "1";

    /// <summary>What the main button opens.</summary>
    public SceneObject? SettingContent;

    /// <summary>Darkens the paused board; a press on it goes on with the level.</summary>
    public SceneObject? Shade;

    /// <summary>
    /// Changes as soon as opening or closing begins, not when the tween ends. It must be set before
    /// ShowMainButton, which reads it.
    /// </summary>
    public bool isPanelOpen;

    private IDisposable? pause;

    /// <param name="ignoreTouch">The back key: works while the board does not take touches.</param>
    public void OnSettingsMainButtonPressed(bool ignoreTouch)
    {
        // ignoreTouch skips only the checks in MayPause; an open help blocks the back key too.
        var screen = GamePlayUI.instance!;
        if (!ignoreTouch && !MayPause(screen)) return;
        if (screen.isHelpOnScreen) return;
        GameUIController.instance.OnButtonTap(Object.Find("btn-settings-main"), GameUIController.ButtonTypes.Circlebutton_blue, true);
        ToggleSettingsPanel();
        // Reads the state after the toggle: a panel that has just opened hides the powers.
        if (isPanelOpen) screen.HidePowerPanel();
        else screen.ShowPowerPanel();
    }

    public void OnMainButton() => OnSettingsMainButtonPressed(false);

    public void ToggleSettingsPanel()
    {
        InputController.instance.DisableInputForDelay(ToggleTime);
        if (isPanelOpen) DeactivateSettingsPanel();
        else Open();
    }

    /// <summary>
    /// Ends the pause even if the content is missing or already hidden; in that case no tween runs
    /// and no HideContent is scheduled, so hints are not resumed from here.
    /// </summary>
    public void DeactivateSettingsPanel()
    {
        pause?.Dispose();
        isPanelOpen = false;
        if (SettingContent == null || !SettingContent.ActiveSelf) return;
        Tween.RestartAll(SettingContent, Closing);
        if (Shade != null) Tween.RestartAll(Shade, Closing);
        ShowMainButton();
        // The content stays active for this long so that the closing tween can be seen.
        CallLater(nameof(HideContent), 0.25f);
    }

    public void HideContent()
    {
        // The panel may have been opened again since this call was scheduled.
        if (isPanelOpen) return;
        Show(false);
        // A hint that fell into the pause was given up.
        MatchIndicator.ResumeHints();
    }

    // ---- Buttons ----

    public void OnExitButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(TapTime);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.Red_button_type_1, true);
        // The delay equals the time without input, so no second tap gets in before the action
        // runs.
        CallLater(nameof(OnExit), TapTime);
    }

    public void OnExit() => GamePlayUI.instance!.OnQuitButtonPressed();

    public void OnHelpButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(TapTime);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.Circlebutton_blue, true);
        CallLater(nameof(OnHelp), TapTime);
    }

    public void OnHelp() => StackManager.instance.SpawnUIScreen("HowToPlay", doRequireLoading: true, 0.7f);

    public void OnSettingsButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(TapTime);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.Circlebutton_orange, true);
        CallLater(nameof(OnSetting), TapTime);
    }

    public void OnSetting()
    {
        // This way round the main button leaves the powers hidden, so they are brought back here.
        DeactivateSettingsPanel();
        GamePlayUI.instance!.ShowPowerPanel();
        StackManager.instance.SpawnUIScreen("Settings");
    }

    public void OnSoundPressed()
    {
        AudioManager.ToggleSoundStatus();
        ShowSwitches();
    }

    public void OnMusicPressed()
    {
        AudioManager.ToggleMusicStatus();
        ShowSwitches();
    }

    /// <summary>
    /// Puts the closed look in place at once, without tween or delay.
    /// </summary>
    protected override void OnDisable()
    {
        pause?.Dispose();
        isPanelOpen = false;
        Show(false);
        ShowMainButton();
    }

    private void Open()
    {
        // Lets go of an earlier hold before the field is overwritten, as nothing else here could
        // release it.
        pause?.Dispose();
        pause = GamePlayUI.instance!.Pauses.For("pause panel");
        isPanelOpen = true;
        // Closed at 0 s, opened at 0.1 s and closed again at 0.2 s, the first call would hide the
        // content at 0.25 s, early in the second closing.
        CancelCalls(nameof(HideContent));
        if (SettingContent == null) return;
        Show(true);
        ShowSwitches();
        ShowMainButton();
        Tween.RestartAll(SettingContent, Opening);
        if (Shade != null) Tween.RestartAll(Shade, Opening);
    }

    private void Show(bool open)
    {
        // Stars, praise and whatever still flies over the board lie below it, and all windows above.
        var group = Object.Require<SortingGroup>();
        (group.Plane, group.SortingOrder) = open ? (WindowPlane, BelowWindows) : ((byte)0, OrderOnBoard);
        if (SettingContent != null) SettingContent.SetActive(open);
        if (Shade != null) Shade.SetActive(open);
    }

    private void ShowMainButton()
    {
        var picture = Object.Find("btn-settings-main") is { } button ? button.Get<ImageView>() : null;
        if (picture != null) picture.Sprite = isPanelOpen ? "btn-play" : "btn-pause";
    }

    private void ShowSwitches()
    {
        if (SettingContent == null) return;
        SetPicture("btn-sound", AudioManager.SoundStatus ? "btn-sound-on" : "btn-sound-off");
        SetPicture("btn-music", AudioManager.MusicStatus ? "btn-music-on" : "btn-music-off");
    }

    private void SetPicture(string button, string picture)
    {
        // Relies on ShowSwitches having checked SettingContent for null.
        var found = SettingContent!.Find(button);
        if (found != null) found.Require<ImageView>().Sprite = picture;
    }

    /// <summary>
    /// Without a board nothing can be busy, so only the input and loading flags decide.
    /// </summary>
    private static bool MayPause(GamePlayUI screen) =>
        InputController.canInput && DataBaseManager.allowTouch && screen.enableTouchAfterGameLoading
        && (GamePlay.instance == null || !(GamePlay.instance.isAutoMatchOn || GamePlay.instance.Busy.Any));
}
