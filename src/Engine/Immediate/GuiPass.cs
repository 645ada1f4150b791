using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What one pass needs to know: where the next control goes.</summary>
internal sealed class GuiPass(GuiGroup screen)
{
    private int order;

    /// <summary>
    /// The screen, or the window or sheet that is being drawn. Whoever begins one puts the outer one back.
    /// </summary>
    internal GuiGroup Group { get; set; } = null!;

    internal GuiSkin Skin { get; set; } = GuiSkin.Default;

    internal void Begin(Vector2 size)
    {
        order = 0;
        (Group, Skin) = (screen, GuiSkin.Default);
        screen.Begin(new GuiArea(0, 0, size.X, size.Y));
    }

    internal void End() => screen.End();

    /// <summary>Later controls lie over earlier ones, whatever their kind.</summary>
    internal int NextOrder() => ++order;

    internal GuiText TakeText(GuiArea area) => Group.Texts.Take(area, NextOrder());

    internal GuiPicture TakePicture(GuiArea area) => Group.Pictures.Take(area, NextOrder());

    internal GuiButton TakeButton(GuiArea area) => Group.Buttons.Take(area, NextOrder());

    internal GuiClickArea TakeClickArea(GuiArea area) => Group.ClickAreas.Take(area, NextOrder());

    internal GuiField TakeField(GuiArea area) => Group.Fields.Take(area, NextOrder());
}
