using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks on the map whether the player wants to leave the game.</summary>
public sealed class QuitConfirmGame : Component
{
    /// <summary>
    /// Seconds from a tap to what it does. The program ends after the same time once more, when the window has closed.
    /// </summary>
    private const float ActionDelay = 0.5f;

    public void OnCloseButtonPressed(SceneObject clickedButton) => Answer(clickedButton, nameof(OnClose));

    public void OnKeepPlayingButtonPressed(SceneObject clickedButton) => Answer(clickedButton, nameof(OnClose));

    public void OnQuitButtonPressed(SceneObject clickedButton) => Answer(clickedButton, nameof(OnQuit));

    public void OnClose() => ScreenStack.Instance.RequestCloseTop();

    /// <summary>
    /// The window closes, too: if nothing can be saved, the game stays open, and the player finds the map.
    /// </summary>
    public void OnQuit()
    {
        GameUIController.Instance.QuitGame(ActionDelay);
        ScreenStack.Instance.RequestCloseTop();
    }

    private void Answer(SceneObject clickedButton, string action)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ActionDelay);
        GameUIController.Instance.PlayTapSound(clickedButton);
        CallLater(action, ActionDelay);
    }
}
