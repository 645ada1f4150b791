using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks those whose law wants it whether their data may be used. Only an answer leads on.</summary>
public sealed class PersonalDataWindow : ConsentWindow
{
    public TextView? MiddleText;

    protected override void OnEnable()
    {
        if (MiddleText != null) MiddleText.Text = string.Join('\n', Enumerable.Range(1, 4).Select(line => LocaleExtensions.GetText($"txtRewardsAdsDesc_{line}")));
    }

    public void OnAcceptButtonPressed() => Press(nameof(OnAccept), 0.3f);

    public void OnNoThanksButtonPressed() => Press(nameof(OnNoThanks));

    public void OnAccept()
    {
        ConsentController.ChoosePersonalized(isOn: true, isAnswer: true);
        ConsentController.TellConsentCompleted();
        OnClose();
    }

    public void OnNoThanks()
    {
        if (ScreenStack.Instance.OpenScreen("GDPR_PersonalizedConformation") is { } window)
            window.Require<PersonalDataRefusalWindow>().Opener = Object;
    }
}

/// <summary>Makes sure that the player wants their data left alone.</summary>
public sealed class PersonalDataRefusalWindow : ConsentWindow
{
    /// <summary>The window that asked; it goes with this one.</summary>
    public SceneObject? Opener;

    /// <summary>The first questions end with it; later it changes an answer.</summary>
    public bool IsFirstAnswer = true;

    public void OnYesButtonPressed() => Press(nameof(OnYes));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void OnYes()
    {
        if (IsFirstAnswer)
        {
            ConsentController.ChoosePersonalized(isOn: false, isAnswer: true);
            ConsentController.TellConsentCompleted();
        }
        else
        {
            ConsentController.ChangePersonalized(false);
            if (SettingsScreen.Instance != null) SettingsScreen.Instance.ShowSwitches();
        }

        OnClose();
        if (Opener != null) ScreenStack.Instance.Close(Opener);
    }
}
