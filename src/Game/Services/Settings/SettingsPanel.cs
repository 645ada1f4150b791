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

    public bool IsOpen;

    public void OnMainButton() => OnSettingsMainButtonPressed(false);

    /// <param name="ignoreTouch">Works while the game takes no touches.</param>
    public void OnSettingsMainButtonPressed(bool ignoreTouch)
    {
        if (!ignoreTouch && !InputController.IsInputEnabled) return;
        GameUIController.Instance.OnButtonTap(Object.Find(MainPicture));
        if (IsOpen || LevelScreen.Instance == null || !LevelScreen.Instance.IsHelpOpen) ToggleSettingsPanel();
    }

    public void ToggleSettingsPanel()
    {
        InputController.Instance.DisableInputFor(ToggleTime);
        if (IsOpen) DeactivateSettingsPanel();
        else ActivateSettingsPanel();
    }

    public void OnSettingsButtonPressed(Button button) => this.Tap(button, nameof(OnSettings), TapTime);

    public void OnHelpButtonPressed(Button button) => this.Tap(button, nameof(OnHelp), TapTime);

    public void OnExitButtonPressed(Button button) => this.Tap(button, nameof(ExitEpisode), ExitDelay);

    /// <summary>A level that can be played anew has no place on the map.</summary>
    public void OnReplayButtonPressed()
    {
    }

    /// <summary>The window gets the same name as in a level.</summary>
    public void OnSettings()
    {
        DeactivateSettingsPanel();
        if (ScreenStack.Instance.OpenScreen("SettingsScreen", requiresLoading: false, Loading) is { } window) window.Name = "Settings";
    }

    public void OnHelp()
    {
        DeactivateSettingsPanel();
        ScreenStack.Instance.OpenScreen("HowToPlay", requiresLoading: false, Loading);
    }

    public void ExitEpisode()
    {
        DeactivateSettingsPanel();
        if (InputController.IsInputEnabled) ScreenStack.Instance.OnBackButtonPressed(false);
    }

    public void ActivateSettingsPanel()
    {
        CancelCalls(nameof(DisableSettingsContent));
        IsOpen = true;
        Show(true);
        Tween.RestartAll(Object, Opening);
    }

    public void DeactivateSettingsPanel()
    {
        if (!IsOpen) return;
        IsOpen = false;
        ShowMainPicture();
        Tween.RestartAll(Object, Closing);
        CallLater(nameof(DisableSettingsContent), CloseTime);
    }

    public void DisableSettingsContent() => Show(false);

    /// <summary>The map was left with the panel open.</summary>
    protected override void OnDisable()
    {
        IsOpen = false;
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
        if (Object.Find(MainPicture) is { } picture) picture.Require<ImageView>().Sprite = IsOpen ? "btn-close" : "btn-settings";
    }
}
