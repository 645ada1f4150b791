using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows about the player's data.</summary>
public abstract class ConsentWindow : Component
{
    private const float PressPause = 0.5f;

    protected const float ActionDelay = 0.4f;

    public void OnPrivacyButtonPressed() => Press(nameof(OnPrivacyPolicyButton));

    public void OnTermButtonPressed() => Press(nameof(OnTermsOfServiceButton));

    public void OnCloseButtonPressed() => Press(nameof(OnClose));

    public void OnPrivacyPolicyButton() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButton() => PolicyPage.Open("terms");

    public void OnClose() => ScreenStack.Instance.Close(Object);

    protected void Press(string action, float delay = ActionDelay)
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        CallLater(action, delay);
    }
}
