using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the player that progress is safe with an account.</summary>
public sealed class SaveYourProgress : Component
{
    public void OnFacebookConnectButton() => LoginGate.AskToLogIn();

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnCloseButton), Constants.MethodInvokeDelay);

    public void OnCloseButton() => StackManager.instance.Close(Object);
}
