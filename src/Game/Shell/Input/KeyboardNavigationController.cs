using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the mouse its looks, and knows that this edition is played with mouse and keys.
/// </summary>
public sealed class KeyboardNavigationController : Component
{
    /// <summary>Sweets can be swapped with two clicks, too: one on a sweet, and one on its neighbour.</summary>
    public static bool IsKeyboardNavigation => true;

    [Names(NameOf.Picture)]
    public string DefaultCursor = "",
        ClickCursor = "";

    protected override void OnCreate() => SetDefaultCursor();

    public void SetDefaultCursor() => DeviceScreen.Window.SetCursor(DefaultCursor);

    public void SetClickCursor() => DeviceScreen.Window.SetCursor(ClickCursor);
}
