using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small panel on the map, behind a round button: it leads to the settings, to the help, and out of an event or the
/// game.
/// </summary>
public sealed class SettingsPanel : Component
{
    private const float ToggleTime = 0.6f,
        TapDelay = 0.5f,
        ExitDelay = 0.7f,
        CloseTime = 0.35f;

    /// <summary>Names in the template: the movements, and the picture on the round button.</summary>
    private const string Opening = "0",
        Closing = "1",
        MainPicture = "btn-settings-main/Image";

    /// <summary>The buttons of the panel.</summary>
    public SceneObject? SettingContent;

    /// <summary>Darkens the map; a press on it closes the panel.</summary>
    public SceneObject? Shade;

    public bool IsOpen { get; private set; }

    /// <summary>A tap on the main button. It counts only while the game takes touches.</summary>
    public void OnMainButton()
    {
        if (InputController.IsInputEnabled)
            PressMainButton();
    }

    /// <summary>Opens or closes the panel. The back key comes here directly: it has shut the input itself.</summary>
    public void PressMainButton()
    {
        GameUIController.Instance.PlayTapSound(Object.Find(MainPicture));
        InputController.Instance.DisableInputFor(ToggleTime);
        if (IsOpen)
            Close();
        else
            Open();
    }

    public void OnSettingsButtonPressed(Button button) => this.Tap(button, nameof(OpenSettings), TapDelay);

    public void OnHelpButtonPressed(Button button) => this.Tap(button, nameof(OpenHelp), TapDelay);

    public void OnExitButtonPressed(Button button) => this.Tap(button, nameof(GoBack), ExitDelay);

    /// <summary>Gives the window the name that it has in a level: crash reports call it by that.</summary>
    public void OpenSettings()
    {
        Close();
        if (ScreenStack.Instance.OpenScreen("SettingsScreen") is { } window)
            window.Name = "Settings";
    }

    public void OpenHelp()
    {
        Close();
        ScreenStack.Instance.OpenScreen("HowToPlay");
    }

    /// <summary>Does what the back key does on the map: leaves an event, or asks whether to close the game.</summary>
    public void GoBack()
    {
        Close();
        if (InputController.IsInputEnabled)
            ScreenStack.Instance.RequestCloseTop();
    }

    public void Open()
    {
        CancelCalls(nameof(HideContent));
        SetOpen(true);
        ShowContent(true);
        Tween.RestartAll(Object, Opening);
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        SetOpen(false);
        Tween.RestartAll(Object, Closing);
        CallLater(nameof(HideContent), CloseTime);
    }

    public void HideContent() => ShowContent(false);

    /// <summary>A map that was left with the panel open comes back with a closed one.</summary>
    protected override void OnDisable()
    {
        SetOpen(false);
        HideContent();
    }

    private void SetOpen(bool isOpen)
    {
        IsOpen = isOpen;
        if (Object.Find(MainPicture) is { } picture)
            picture.Require<ImageView>().Sprite = isOpen ? "btn-close" : "btn-settings";
    }

    private void ShowContent(bool isShown)
    {
        if (SettingContent != null)
            SettingContent.SetActive(isShown);
        if (Shade != null)
            Shade.SetActive(isShown);
    }
}
