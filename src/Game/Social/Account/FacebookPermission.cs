using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players who have logged in, but don't let the game see their friends, to log in again and allow that, too. The
/// developer panel opens it.
/// </summary>
public sealed class FacebookPermission : Component
{
    private const float CloseDelay = 0.3f;

    /// <summary>Seconds for which no other tap acts, while the network asks the player.</summary>
    private const float LoginTime = 1;

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnGetFriendsButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button, LoginTime))
            return;
        FacebookManager.Instance.Login();
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
