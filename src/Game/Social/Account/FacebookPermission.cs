using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player has logged in without letting the game see their friends: asks once more.</summary>
public sealed class FacebookPermission : Component
{
    private const float CloseDelay = 0.3f, AskTime = 1;

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnGetFriendsButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, AskTime)) return;
        FacebookManager.Instance.Login();
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
