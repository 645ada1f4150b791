/*
 * Sets a kept button's text and colours anew in each pass, while the base class records its
 * clicks.
 */
namespace Pelloria.Engine;

/// <summary>A button with a text among immediate controls.</summary>
internal sealed class GuiButton : GuiClickArea
{
    private readonly TextView label;

    internal GuiButton(SceneObject holder)
        : base("Button", holder)
    {
        label = Item.Add<TextView>();
        AddClickable(showsPress: true);
    }

    internal void Show(string text, GuiSkin skin)
    {
        Background.Color = skin.Button;
        // Place must have run before: the text wraps only if the area is higher than three font
        // sizes, 33 points at size 11.
        Write(label, text, skin.ButtonText, TextAlign.Center, skin.FontSize);
    }
}
