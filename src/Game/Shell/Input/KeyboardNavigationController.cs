using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the game is played with mouse and keys. A desktop always has them.</summary>
public sealed class KeyboardNavigationController : Component
{
    /// <summary>A click chooses a sweet; one on its neighbour swaps the two.</summary>
    public static bool isKeyBoardNavigation = true;

    [Names(NameOf.Picture)]
    public string defaultCursor = "", clickCursor = "";

    protected override void OnCreate() => setDefaultCursor();

    public void setDefaultCursor() => DeviceScreen.SetCursor?.Invoke(defaultCursor);

    public void setClickCursor() => DeviceScreen.SetCursor?.Invoke(clickCursor);
}
