using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks those whose law wants it whether their data may be used. Only an answer leads on.</summary>
public sealed class GDPR_Personalized : ConsentWindow
{
    public TextView? middleText;

    protected override void OnEnable()
    {
        if (middleText != null) middleText.Text = string.Join('\n', Enumerable.Range(1, 4).Select(line => LocalizationExtention.GetTextFromID($"txtRewardsAdsDesc_{line}")));
    }

    public void OnAcceptButtonPressed() => Press(nameof(AcceptButton), 0.3f);

    public void OnNoThanksButtonPressed() => Press(nameof(NoThanksButton));

    public void AcceptButton()
    {
        GDPRController.ChoosePersonalized(isOn: true, isAnswer: true);
        GDPRController.onStartGamePlayEvent();
        CloseButton();
    }

    public void NoThanksButton()
    {
        if (StackManager.instance.SpawnUIScreen("GDPR_PersonalizedConformation") is { } window)
            window.Require<GDPR_PersonalizedConformation>().Opener = Object;
    }
}

/// <summary>Makes sure that the player wants their data left alone.</summary>
public sealed class GDPR_PersonalizedConformation : ConsentWindow
{
    /// <summary>The window that asked; it goes with this one.</summary>
    public SceneObject? Opener;

    /// <summary>The first questions end with it; later it changes an answer.</summary>
    public bool IsFirstAnswer = true;

    public void OnYesButtonPressed() => Press(nameof(YesButton));

    public void OnNoButtonPressed() => Press(nameof(CloseButton));

    public void YesButton()
    {
        if (IsFirstAnswer)
        {
            GDPRController.ChoosePersonalized(isOn: false, isAnswer: true);
            GDPRController.onStartGamePlayEvent();
        }
        else
        {
            GDPRController.ChangePersonalized(false);
            if (SettingsScreen.Instance != null) SettingsScreen.Instance.ShowSwitches();
        }

        CloseButton();
        if (Opener != null) StackManager.instance.Close(Opener);
    }
}
