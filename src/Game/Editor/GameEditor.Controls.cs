using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The controls of all windows. Places and sizes count in a window of 480 by 320, from its upper left corner.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Of a row in the lists of most windows.</summary>
    private const float RowHeight = 25;

    private const float ControlHeight = 20;

    /// <summary>Names of the colours by their number. The first stands for none.</summary>
    internal static readonly string[] SweetNames =
    [
        "",
        "Blue",
        "Orange",
        "Chocolate",
        "Yellow",
        "Green",
        "Red",
        "Pink",
    ];

    private static void Label(float x, float y, string text, float width) =>
        Gui.Label(new GuiArea(x, y, width, ControlHeight), text);

    /// <summary>A button.</summary>
    /// <returns>Whether it has just been pressed.</returns>
    private static bool Button(float x, float y, string text, float width = 80, float height = ControlHeight) =>
        Gui.Button(new GuiArea(x, y, width, height), text);

    private static void Picture(
        float x,
        float y,
        string name,
        float width = ControlHeight,
        float height = ControlHeight
    ) => Gui.Picture(new GuiArea(x, y, width, height), name);

    /// <param name="most">Characters that can be typed.</param>
    /// <returns>Whether the text has just been changed.</returns>
    private static bool Field(float x, float y, ref string text, float width, int most = 100)
    {
        // What a file has stays whole, even if nobody could type so much.
        var typed = Gui.TextField(new GuiArea(x, y, width, ControlHeight), text, Math.Max(most, text.Length));
        if (typed == text)
            return false;
        text = typed;
        return true;
    }

    /// <summary>A field behind a label.</summary>
    /// <param name="x">Where the label begins.</param>
    private static void LabelledField(
        float x,
        float y,
        string label,
        float labelWidth,
        ref string text,
        float width,
        int most = 100
    )
    {
        Label(x, y, label, labelWidth);
        Field(x + labelWidth, y, ref text, width, most);
    }

    /// <summary>A field for one of several texts.</summary>
    private static void Field(float x, float y, List<string> texts, int i, float width, int most)
    {
        var text = texts[i];
        if (Field(x, y, ref text, width, most))
            texts[i] = text;
    }

    /// <returns>Whether it is on now.</returns>
    private static bool Toggle(float x, float y, string text, ref bool isOn, float width, string picture = "") =>
        isOn = Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isOn, text, picture);

    /// <summary>One of several: a click on it chooses it, and only another one ends that.</summary>
    /// <returns>Whether it has just been chosen.</returns>
    private static bool Choice(float x, float y, string text, bool isChosen, float width) =>
        Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isChosen, text) && !isChosen;

    /// <summary>One of several values: a click on it chooses this option.</summary>
    private static void Choice<T>(float x, float y, string text, ref T chosen, T option, float width)
    {
        if (Choice(x, y, text, Equals(chosen, option), width))
            chosen = option;
    }

    /// <param name="offset">How far the content is scrolled.</param>
    private static void Scroll(GuiArea view, Vector2 size, ref Vector2 offset, Action content)
    {
        offset = Gui.BeginScroll(view, offset, size);
        content();
        Gui.EndScroll();
    }
}
