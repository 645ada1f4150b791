using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For a player who has all lives: friends can be asked for lives to keep for later, and be sent some. Nothing in this
/// edition opens it.
/// </summary>
public sealed class FullLifeScreen : Component
{
    private const float ButtonTime = 0.5f;

    protected override void OnEnable() => Analytics.Instance.LogScreen("fulllife_screen");

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), ButtonTime);

    public void OnAskLivesButtonPressed(Button button) => this.Tap(button, nameof(OnAskLives), ButtonTime);

    public void OnSendLivesButtonPressed(Button button) => this.Tap(button, nameof(OnSendLives), ButtonTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnAskLives() => Leave("Facebook-Lives");

    public void OnSendLives() => Leave("Facebook-SendLives");

    private void Leave(string window)
    {
        OnClose();
        LoginGate.Open(window);
    }
}
