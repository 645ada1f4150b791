using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>For those who have all their lives: they can ask friends for some to keep, and send some.</summary>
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
