using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players once more who have logged in, but don't let the game see their friends. Only the developer panel opens
/// it today.
/// </summary>
public sealed class FacebookPermission : Component
{
    private const float CloseDelay = 0.3f,
        AskTime = 1;

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnGetFriendsButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, AskTime))
            return;
        FacebookManager.Instance.Login();
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
