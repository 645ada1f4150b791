using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a player who has all lives ask friends for more to keep for later, or send some to them. The developer panel
/// opens it.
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

    /// <summary>Players who are not logged in have to do that before the next window opens.</summary>
    private void Leave(string nextWindow)
    {
        OnClose();
        LoginGate.Open(nextWindow);
    }
}
