using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the player that progress is safe with an account.</summary>
public sealed class SaveYourProgress : Component
{
    public void OnFacebookConnectButton() => LoginGate.AskToLogIn();

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnCloseButton), Constants.TapDelay);

    public void OnCloseButton() => ScreenStack.Instance.Close(Object);
}
