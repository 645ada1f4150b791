using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player has logged in without letting the game see their friends: asks once more.</summary>
public sealed class FacebookPermission : Component
{
    private const float CloseDelay = 0.3f, AskTime = 1;

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), CloseDelay);

    public void OnGetFriendsButtonPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1, AskTime)) return;
        FacebookManager.instance.Login();
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
