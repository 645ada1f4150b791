/*
 * Turns taps on the buttons of the settings into other windows, the review page, a copied id or
 * the way out. Most handlers hand the name of a second method to Press, which drops the tap while
 * input is off, and otherwise plays the sound and lets Start schedule that method. The scheduled
 * method then either opens a window over the settings with Open, or closes them first with Leave.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where the settings lead. A tap is answered at once and acts a moment later.</summary>
public sealed partial class SettingsScreen
{
    private const float AvatarDelay = 0.35f;

    private static StackManager Stack => StackManager.instance;

    public void OnPersonlizedButtonPressed() => Press(nameof(OnPersonlizedButton), Constants.MethodInvokeDelay);

    public void OnLegalButtonPressed() => Press(nameof(OnLegalButton), LegalDelay);

    public void OnHelpButtonPressed() => Press(nameof(OnHelpButton), Constants.MethodInvokeDelay);

    public void OnAvatarButtonPressed() => Press(nameof(OnAvatarButton), AvatarDelay);

    public void OnSupportButtonPressed() => Press(nameof(OnSupportButton), LegalDelay);

    public void OnRateButtonPressed() => Press(nameof(OnRateButton), Constants.MethodInvokeDelay);

    public void OnMoreGamesButtonPressed() => Press(nameof(OnMoreGamesButton), Constants.MethodInvokeDelay);

    public void OnRestorePurchasesButtonPressed() => Press(nameof(OnRestoreButton), CloseDelay);

    public void OnCopyToClipboardPressed() => Press(nameof(OnCopyToClipboard), CopyDelay);

    /// <summary>These have nothing to do on a desktop.</summary>
    public void OnGoogleButtonPressed() => InputController.instance.DisableInputForDelay(PressPause);

    public void OnFAQButtonPressed() => InputController.instance.DisableInputForDelay(PressPause);

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), CloseDelay);

    public void OnExitButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Red_button_type_1, nameof(ExitEpisode), Constants.MethodInvokeDelay);

    public void OnPersonlizedButton() => Open("GDPR_PersonalizedOnOFF");

    public void OnLegalButton() => Open("LegalScreen");

    public void OnHelpButton() => Open("HowToPlay");

    /// <summary>
    /// The window's name is read when the delayed call runs, not at the tap.
    /// </summary>
    public void OnMoreGamesButton() => Open(SpotAdController.instance.CatalogueName);

    public void OnRateButton() => UserProfile.instance.OpenApplicationReviewPage();

    public void OnAvatarButton() => Leave("UserAvatarSelection");

    public void OnSupportButton() => Leave("SupportScreen");

    /// <summary>The choice comes in the place of this window, so this one goes without a movement.</summary>
    public void OnSelectLanguageButtonPressed()
    {
        // This handler bypasses Press and leaves without a delay, so it has to check the input
        // itself.
        if (!InputController.canInput) return;
        // Must be set before Leave closes the window, as closing is what these values govern.
        if (Object.Get<WindowTransition>() is { } transition) (transition.doAnimateOnDespawn, transition.DespawnDelay) = (false, 0);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        Leave("SelectLanguage");
    }

    public void OnClose() => Stack.Close(Object);

    /// <summary>Leaves the levels of a theme for the road.</summary>
    public void ExitEpisode()
    {
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode = false;
        // The settings close before the stack gets the back press, which is thus not spent on this
        // window.
        Stack.Close(Object);
        Stack.OnBackButtonPressed(true);
        InputController.instance.DisableInputForDelay(PressPause);
    }

    public void OnCopyToClipboard()
    {
        // The id is empty until the cloud has given one; then nothing is copied and no toast
        // appears.
        if (SupportId.Length == 0) return;
        SupportId.CopyToClipboard();
        // The toast is found by the name it gets below. While one is there, another tap copies
        // again but adds no second toast.
        if (Object.Find("CustomToast") != null || Templates.Load("CustomToast") is not { } template) return;
        var toast = template.Spawn(Object);
        toast.Name = "CustomToast";
        toast.Require<CustomToast>().messageContent = "settings";
    }

    private static void Open(string window) => Stack.SpawnUIScreen(window);

    private void Leave(string window)
    {
        OnClose();
        Open(window);
    }

    private void Press(string action, float delay)
    {
        if (!InputController.canInput) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        Start(action, delay);
    }

    /// <summary>
    /// Input pauses for 0.5 seconds whatever the delay: with AvatarDelay the action runs after 0.35
    /// seconds, and taps stay blocked for another 0.15. The action is called by name, so it must
    /// remain a method of this component.
    /// </summary>
    private void Start(string action, float delay)
    {
        InputController.instance.DisableInputForDelay(PressPause);
        CallLater(action, delay);
    }
}
