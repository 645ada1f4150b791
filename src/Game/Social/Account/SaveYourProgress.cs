using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells players without an account that their progress is safe with one, and lets them log in.</summary>
public sealed class SaveYourProgress : Component
{
    public void OnFacebookConnectButton() => LoginGate.OpenLogin();

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(Close), GameUIController.LongTapDelay);

    public void Close() => ScreenStack.Instance.Close(Object);
}
