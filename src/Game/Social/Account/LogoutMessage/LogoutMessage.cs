using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that ask whether the player really wants to log out of an account.</summary>
public abstract class LogoutMessage : Component
{
    protected abstract void LogOut();

    public void OnDisconnectButtonPressed(Button button) => Press(button, nameof(LogOutAndClose));

    public void OnCancelButtonPressed(Button button) => Press(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => Press(button, nameof(OnClose));

    public void LogOutAndClose()
    {
        LogOut();
        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private void Press(Button button, string action) => this.Tap(button, action, ButtonTaps.TapTime);
}
