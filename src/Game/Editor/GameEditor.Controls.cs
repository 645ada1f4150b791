using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The controls of all windows. A call says first where the control is and how wide: x, y and width, in a window of 480
/// by 320, counted from the upper left.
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

    private static void Label(float x, float y, float width, string text) =>
        Gui.Label(new GuiArea(x, y, width, ControlHeight), text);

    private static bool Press(float x, float y, float width, string text, float height = ControlHeight) =>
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
    private static bool Field(float x, float y, float width, ref string text, int most = 100)
    {
        // What a file has stays whole, even if nobody could type so much.
        var typed = Gui.TextField(new GuiArea(x, y, width, ControlHeight), text, Math.Max(most, text.Length));
        if (typed == text)
            return false;
        text = typed;
        return true;
    }

    /// <summary>A field for one of several texts.</summary>
    private static bool Field(float x, float y, float width, List<string> texts, int i, int most)
    {
        var text = texts[i];
        if (!Field(x, y, width, ref text, most))
            return false;
        texts[i] = text;
        return true;
    }

    /// <returns>Whether it is on now.</returns>
    private static bool Toggle(float x, float y, float width, ref bool isOn, string text, string picture = "") =>
        isOn = Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isOn, text, picture);

    /// <summary>One of several: a click on it chooses it, and only another one ends that.</summary>
    /// <returns>Whether it has just been chosen.</returns>
    private static bool Choice(float x, float y, float width, bool isChosen, string text) =>
        Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isChosen, text) && !isChosen;

    /// <param name="offset">How far the content is scrolled.</param>
    private static void Scroll(GuiArea view, Vector2 size, ref Vector2 offset, Action content)
    {
        offset = Gui.BeginScroll(view, offset, size);
        content();
        Gui.EndScroll();
    }
}
