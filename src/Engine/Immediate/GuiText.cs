/*
 * Keeps one text view, added at construction, and passes it to Write on each Show.
 */
namespace Pelloria.Engine;

/// <summary>A text among immediate controls.</summary>
internal sealed class GuiText : GuiPart
{
    private readonly TextView label;

    /// <summary>
    /// The base constructor runs before this body uses Item.
    /// </summary>
    internal GuiText(SceneObject holder)
        : base("Text", holder) => label = Item.Add<TextView>();

    internal void Show(string text, Color color, TextAlign align, float size) => Write(label, text, color, align, size);
}
