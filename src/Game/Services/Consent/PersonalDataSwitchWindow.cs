using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Changes the answer about the player's data: offers the opposite of what holds.</summary>
public sealed class PersonalDataSwitchWindow : ConsentWindow
{
    public SceneObject? SwitchOnButton, SwitchOffButton;

    protected override void OnStart()
    {
        if (SwitchOnButton != null) SwitchOnButton.SetActive(!ConsentController.AllowsAnalytics);
        if (SwitchOffButton != null) SwitchOffButton.SetActive(ConsentController.AllowsAnalytics);
    }

    public void OnOnButtonPressed() => Press(nameof(SwitchOn));

    public void OnOffButtonPressed() => Press(nameof(SwitchOff));

    public void SwitchOn()
    {
        ConsentController.ChangePersonalized(true);
        if (SettingsScreen.Instance != null) SettingsScreen.Instance.ShowSwitches();
        OnClose();
    }

    public void SwitchOff() => PersonalDataRefusalWindow.Ask(Object, isFirstAnswer: false);
}

/// <summary>What the player may read and ask for at any time.</summary>
public sealed class LegalScreen : ConsentWindow
{
    public void OnDeleteRequestButtonPressed() => Press(nameof(OnDeleteRequestButton), 0.3f);

    public void OnDeleteRequestButton()
    {
        OnClose();
        ScreenStack.Instance.OpenScreen("ErasureDataRequest");
    }
}
