using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player change their answer whether the game may use their data. Also serves the window about changed terms.
/// </summary>
public sealed class PersonalDataSwitchWindow : ConsentWindow
{
    /// <summary>
    /// Only the button that changes something is shown. The window about changed terms always shows both of its
    /// buttons, and leaves these fields empty.
    /// </summary>
    public SceneObject? SwitchOnButton,
        SwitchOffButton;

    protected override void OnStart()
    {
        if (SwitchOnButton != null)
            SwitchOnButton.SetActive(!ConsentController.AllowsUseOfData);
        if (SwitchOffButton != null)
            SwitchOffButton.SetActive(ConsentController.AllowsUseOfData);
    }

    public void OnOnButtonPressed() => Press(nameof(SwitchOn));

    public void OnOffButtonPressed() => Press(nameof(AskBeforeSwitchingOff));

    public void SwitchOn()
    {
        ConsentController.ChangePersonalData(isAllowed: true);
        if (SettingsScreen.Instance != null)
            SettingsScreen.Instance.ShowSwitches();
        OnClose();
    }

    public void AskBeforeSwitchingOff() => PersonalDataRefusalWindow.Ask(Object, isFirstAnswer: false);
}
