using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks a player who doesn't want their data to be used whether they are sure.</summary>
public sealed class PersonalDataRefusalWindow : ConsentWindow
{
    private SceneObject? opener;
    private bool isFirstAnswer = true;

    /// <param name="opener">The window in which the player has refused. A yes here closes it, too; after a no it is
    /// still open.</param>
    /// <param name="isFirstAnswer">True for a new player, who can then begin; false for one who changes an earlier
    /// answer.</param>
    internal static void Ask(SceneObject opener, bool isFirstAnswer)
    {
        if (ScreenStack.Instance.OpenScreen("GDPR_PersonalizedConformation") is not { } window)
            return;
        var question = window.Require<PersonalDataRefusalWindow>();
        question.opener = opener;
        question.isFirstAnswer = isFirstAnswer;
    }

    public void OnYesButtonPressed() => Press(nameof(Refuse));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void Refuse()
    {
        if (isFirstAnswer)
        {
            // The map stores this answer with all others.
            ConsentController.Consent.SetPersonalDataAnswer(isAllowed: false, isFinal: true);
            ConsentController.NotifyConsentCompleted();
        }
        else
        {
            ConsentController.ChangePersonalData(isAllowed: false);
            if (SettingsScreen.Instance != null)
                SettingsScreen.Instance.ShowSwitches();
        }

        OnClose();
        if (opener != null)
            ScreenStack.Instance.Close(opener);
    }
}
