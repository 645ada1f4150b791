using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the game is played with mouse and keys. A desktop always has them.</summary>
public sealed class KeyboardNavigationController : Component
{
    /// <summary>A click chooses a sweet; one on its neighbour swaps the two.</summary>
    public static bool IsKeyboardNavigation = true;

    [Names(NameOf.Picture)]
    public string DefaultCursor = "", ClickCursor = "";

    protected override void OnCreate() => SetDefaultCursor();

    public void SetDefaultCursor() => DeviceScreen.Window.SetCursor(DefaultCursor);

    public void SetClickCursor() => DeviceScreen.Window.SetCursor(ClickCursor);
}
