using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the mouse the game's own look, from the main scene on.</summary>
public sealed class MouseCursor : Component
{
    [Names(NameOf.Picture)]
    public string Picture = "";

    protected override void OnCreate() => DeviceScreen.Window.SetCursor(Picture);
}
