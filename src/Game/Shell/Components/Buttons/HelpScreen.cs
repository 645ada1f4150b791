/*
 * A press closes the top window only while input is on; input is then shut briefly, so a quick
 * second tap is ignored.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes a window that only explains something.</summary>
public sealed class HelpScreen : Component
{
    public void OnCloseButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        ScreenStack.Instance.RequestCloseTop();
    }
}
