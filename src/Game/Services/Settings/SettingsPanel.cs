using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's small panel: settings, help and the way out of the game.</summary>
public sealed class SettingsPanel : Component
{
    private const float ToggleTime = 0.6f, TapTime = 0.5f, ExitDelay = 0.7f, CloseTime = 0.35f, Loading = 0.7f;
    private const string Opening = "0", Closing = "1", MainPicture = "btn-settings-main/Image";

    /// <summary>Its buttons.</summary>
    public SceneObject? SettingContent;

    /// <summary>Darkens the map; a press on it closes the panel.</summary>
    public SceneObject? Shade;

    public bool isPanelOpen;

    public void OnMainButton() => OnSettingsMainButtonPressed(false);

    /// <param name="ignoreTouch">Works while the game takes no touches.</param>
    public void OnSettingsMainButtonPressed(bool ignoreTouch)
    {
        if (!ignoreTouch && !InputController.canInput) return;
        GameUIController.instance.OnButtonTap(Object.Find(MainPicture), GameUIController.ButtonTypes.Circlebutton_blue, true);
        if (isPanelOpen || GamePlayUI.instance == null || !GamePlayUI.instance.isHelpOnScreen) ToggleSettingsPanel();
    }

    public void ToggleSettingsPanel()
    {
        InputController.instance.DisableInputForDelay(ToggleTime);
        if (isPanelOpen) DeactivateSettingsPanel();
        else ActivateSettingsPanel();
    }

    public void OnSettingsButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.purple_button, nameof(OnSettignTap), TapTime);

    public void OnHelpButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OnHelp), TapTime);

    public void OnExitButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(ExitEpisode), ExitDelay);

    /// <summary>A level that can be played anew has no place on the map.</summary>
    public void OnReplayButtonPressed()
    {
    }

    /// <summary>The window gets the same name as in a level.</summary>
    public void OnSettignTap()
    {
        DeactivateSettingsPanel();
        if (StackManager.instance.SpawnUIScreen("SettingsScreen", doRequireLoading: false, Loading) is { } window) window.Name = "Settings";
    }

    public void OnHelp()
    {
        DeactivateSettingsPanel();
        StackManager.instance.SpawnUIScreen("HowToPlay", doRequireLoading: false, Loading);
    }

    public void ExitEpisode()
    {
        DeactivateSettingsPanel();
        if (InputController.canInput) StackManager.instance.OnBackButtonPressed(false);
    }

    public void ActivateSettingsPanel()
    {
        CancelCalls(nameof(DisableSettingsContent));
        isPanelOpen = true;
        Show(true);
        Tween.RestartAll(Object, Opening);
    }

    public void DeactivateSettingsPanel()
    {
        if (!isPanelOpen) return;
        isPanelOpen = false;
        ShowMainPicture();
        Tween.RestartAll(Object, Closing);
        CallLater(nameof(DisableSettingsContent), CloseTime);
    }

    public void DisableSettingsContent() => Show(false);

    /// <summary>The map was left with the panel open.</summary>
    protected override void OnDisable()
    {
        isPanelOpen = false;
        Show(false);
    }

    private void Show(bool open)
    {
        if (SettingContent != null) SettingContent.SetActive(open);
        if (Shade != null) Shade.SetActive(open);
        ShowMainPicture();
    }

    private void ShowMainPicture()
    {
        if (Object.Find(MainPicture) is { } picture) picture.Require<ImageView>().Sprite = isPanelOpen ? "btn-close" : "btn-settings";
    }
}
