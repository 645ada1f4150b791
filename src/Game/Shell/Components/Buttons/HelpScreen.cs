using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes a window that only explains something.</summary>
public sealed class HelpScreen : Component
{
    private const float TapPause = 0.5f;

    public void OnCloseButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(TapPause);
        ScreenStack.Instance.RequestCloseTop();
    }
}
