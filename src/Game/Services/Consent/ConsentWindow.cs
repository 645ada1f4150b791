using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows about the player's data: buttons that lead to the terms and the privacy policy, and one that
/// closes the window.
/// </summary>
public abstract class ConsentWindow : Component
{
    /// <summary>Seconds between a tap on a button and what it does. Some buttons are a little quicker.</summary>
    protected const float ActionDelay = 0.4f,
        QuickDelay = 0.3f;

    public void OnPrivacyButtonPressed() => Press(nameof(OpenPrivacyPolicy));

    public void OnTermButtonPressed() => Press(nameof(OpenTerms));

    public void OnCloseButtonPressed() => Press(nameof(OnClose));

    public void OpenPrivacyPolicy() => PolicyPage.Open(PolicyPage.Privacy);

    public void OpenTerms() => PolicyPage.Open(PolicyPage.Terms);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Answers a tap on a button with a sound, and does a moment later what the button is for.</summary>
    /// <param name="action">The name of the method that does it.</param>
    protected void Press(string action, float delay = ActionDelay) => this.Tap(button: null, action, delay);

    protected static void PlayTapSound() => GameUIController.Instance.PlayTapSound();
}
