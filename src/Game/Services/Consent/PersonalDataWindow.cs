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

    public void OnNoThanks() => PersonalDataRefusalWindow.Ask(Object, isFirstAnswer: true);
}

/// <summary>Makes sure that the player wants their data left alone.</summary>
public sealed class PersonalDataRefusalWindow : ConsentWindow
{
    private SceneObject? opener;
    private bool isFirstAnswer = true;

    /// <param name="opener">The window that asked; it goes with a yes to this one.</param>
    /// <param name="isFirstAnswer">The first questions end with it; later it changes an answer.</param>
    internal static void Ask(SceneObject opener, bool isFirstAnswer)
    {
        if (ScreenStack.Instance.OpenScreen("GDPR_PersonalizedConformation") is not { } window) return;
        var question = window.Require<PersonalDataRefusalWindow>();
        (question.opener, question.isFirstAnswer) = (opener, isFirstAnswer);
    }

    public void OnYesButtonPressed() => Press(nameof(OnYes));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void OnYes()
    {
        if (isFirstAnswer)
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
        if (opener != null) ScreenStack.Instance.Close(opener);
    }
}
