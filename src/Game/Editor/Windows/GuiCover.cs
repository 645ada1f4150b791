using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>An empty button over other controls, so that these take no clicks.</summary>
internal static class GuiCover
{
    /// <summary>
    /// To be called when everything below it has been drawn. It changes the skin, so whoever draws on sets another one.
    /// </summary>
    internal static void Draw(GuiArea area, Color color)
    {
        Gui.Skin = GuiSkin.Default with { Button = color };
        Gui.Button(area, "");
    }
}
