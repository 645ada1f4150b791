using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the components that share the window of the settings: how their buttons answer taps, and how they lead to
/// other windows.
/// </summary>
public abstract class SettingsPart : Component
{
    /// <summary>Seconds without input after a login or logout, and after the way back from a season.</summary>
    protected const float AccountPause = 0.5f;

    /// <summary>Plays the sound of a tap, if it counts, and does a moment later what the button is for.</summary>
    /// <param name="action">The name of the method that does it.</param>
    protected void Press(string action, float delay) => this.Tap(button: null, action, delay);

    protected static void Open(string window) => ScreenStack.Instance.OpenScreen(window);

    /// <summary>Opens a window in the place of the settings.</summary>
    protected void ReplaceBy(string window)
    {
        ScreenStack.Instance.Close(Object);
        Open(window);
    }
}
