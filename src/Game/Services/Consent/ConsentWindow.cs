using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows about the player's data.</summary>
public abstract class ConsentWindow : Component
{
    private const float PressPause = 0.5f;

    protected const float ActionDelay = 0.4f;

    public void OnPrivacyButtonPressed() => Press(nameof(OnPrivacyPolicyButton));

    public void OnTermButtonPressed() => Press(nameof(OnTermsOfServiceButton));

    public void OnCloseButtonPressed() => Press(nameof(CloseButton));

    public void OnPrivacyPolicyButton() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButton() => PolicyPage.Open("terms");

    public void CloseButton() => StackManager.instance.Close(Object);

    protected void Press(string action, float delay = ActionDelay)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        CallLater(action, delay);
    }
}
