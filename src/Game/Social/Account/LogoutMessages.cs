using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks whether the player really wants to log out.</summary>
public abstract class LogoutMessage : Component
{
    private const float TapTime = 0.5f;

    /// <summary>Logs out.</summary>
    protected abstract void Disconnect();

    public void OnDisconnectButtonPressed(Button button) => Press(button, nameof(DisconnectAndClose));

    public void OnCancelButtonPressed(Button button) => Press(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => Press(button, nameof(OnClose));

    public void DisconnectAndClose()
    {
        Disconnect();
        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private void Press(Button button, string action) => this.Tap(button, action, TapTime);
}

/// <summary>Logs out of the friends' network.</summary>
public sealed class FacebookLogoutMessage : LogoutMessage
{
    protected override void Disconnect() => FacebookManager.Instance.Logout();
}

/// <summary>For an account that only other editions have: here the window just closes.</summary>
public sealed class AppleLogoutMessage : LogoutMessage
{
    protected override void Disconnect() { }
}
