using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks on the map whether the player wants to leave the game.</summary>
public sealed class QuitConfirmGame : Component
{
    private const float ActionDelay = 0.5f;

    public void OnCloseButtonPressed(SceneObject clickedButton) => Answer(clickedButton, GameUIController.ButtonTypes.close_button, nameof(OnClose));

    public void OnKeepPlayingButtonPressed(SceneObject clickedButton) =>
        Answer(clickedButton, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnQuitButtonPressed(SceneObject clickedButton) => Answer(clickedButton, GameUIController.ButtonTypes.purple_button, nameof(OnQuit));

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);

    /// <summary>The window closes too: the map is what the player comes back to.</summary>
    public void OnQuit()
    {
        GameUIController.instance.QuitGame(ActionDelay);
        StackManager.instance.OnBackButtonPressed(true);
    }

    private void Answer(SceneObject clickedButton, GameUIController.ButtonTypes kind, string action)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(ActionDelay);
        GameUIController.instance.OnButtonTap(clickedButton, kind, true);
        CallLater(action, ActionDelay);
    }
}
