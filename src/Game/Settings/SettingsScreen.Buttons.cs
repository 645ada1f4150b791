using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the settings that lead to other windows. All but that of the language do their work a moment after
/// the tap.
/// </summary>
public sealed partial class SettingsScreen
{
    /// <summary>
    /// Seconds from a tap until it does its work. Some buttons take <see cref="GameUIController.LongTapDelay"/>.
    /// </summary>
    private const float OpenDelay = 0.4f,
        CloseDelay = 0.5f,
        CopyDelay = 0.2f;

    public void OnPersonalizedButtonPressed() => Press(nameof(OpenPersonalData), GameUIController.LongTapDelay);

    public void OnLegalButtonPressed() => Press(nameof(OpenTerms), OpenDelay);

    public void OnHelpButtonPressed() => Press(nameof(OpenHelp), GameUIController.LongTapDelay);

    public void OnSupportButtonPressed() => Press(nameof(OpenSupport), OpenDelay);

    public void OnRateButtonPressed() => Press(nameof(AskForRating), GameUIController.LongTapDelay);

    public void OnMoreGamesButtonPressed() => Press(nameof(OpenMoreGames), GameUIController.LongTapDelay);

    public void OnRestorePurchasesButtonPressed() => Press(nameof(RestorePurchases), CloseDelay);

    public void OnCopyToClipboardPressed() => Press(nameof(CopySupportId), CopyDelay);

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnExitButtonPressed(Button button) =>
        this.Tap(button, nameof(ExitEpisode), GameUIController.LongTapDelay);

    public void OpenPersonalData() => Open("GDPR_PersonalizedOnOFF");

    public void OpenTerms() => Open("LegalScreen");

    public void OpenHelp() => Open("HowToPlay");

    public void OpenMoreGames() => Open(OtherGamesController.Instance.CatalogueName);

    public void AskForRating() => PlayerFeedback.RequestRating();

    public void OpenSupport() => ReplaceBy("SupportScreen");

    /// <summary>Brings back what the player has bought on another device.</summary>
    public void RestorePurchases()
    {
        if (Internet.IsReachable)
            PurchaseRestoring.Start();
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }

    /// <summary>The list of languages opens in the place of this window, so this one goes without a movement.</summary>
    public void OnSelectLanguageButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        if (Object.Get<WindowTransition>() is { } transition)
        {
            transition.AnimatesOnClose = false;
            transition.CloseDelay = 0;
        }

        GameUIController.Instance.PlayTapSound();
        ReplaceBy("SelectLanguage");
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Leaves the levels of a season for the road.</summary>
    public void ExitEpisode()
    {
        ScreenStack.Instance.Close(Object);
        // The map leaves its season when it is to close.
        ScreenStack.Instance.RequestCloseTop();
        InputController.Instance.DisableInputFor(AccountPause);
    }

    public void CopySupportId()
    {
        if (IdForSupport.Length == 0)
            return;
        IdForSupport.CopyToClipboard();
        CustomToast.Show(Object, template: "CustomToast", CustomToast.Note.Copied);
    }
}
