using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The controls in the windows of the level editor. Places and sizes count in a window of 480 by 320, from its upper
/// left corner.
/// </summary>
internal static class EditorControls
{
    /// <summary>Of a row in the lists of most windows.</summary>
    internal const float RowHeight = 25;

    /// <summary>Designers have known these two labels for years, in this spelling.</summary>
    internal const string ProbabilityText = "Probablity",
        VerticalText = "Verticle";

    private const float ControlHeight = 20;

    internal static void Label(float x, float y, string text, float width) =>
        Gui.Label(new GuiArea(x, y, width, ControlHeight), text);

    /// <returns>Whether it has just been pressed.</returns>
    internal static bool Button(float x, float y, string text, float width = 80, float height = ControlHeight) =>
        Gui.Button(new GuiArea(x, y, width, height), text);

    // ---- Pictures ----

    internal static void Picture(
        float x,
        float y,
        string name,
        float width = ControlHeight,
        float height = ControlHeight
    ) => Gui.Picture(new GuiArea(x, y, width, height), name);

    /// <param name="names">A picture, and perhaps a small one on it: "PowerGenerator+Candy_1".</param>
    internal static void PictureStack(float x, float y, string names)
    {
        const float smallSize = 0.6f;
        foreach (var (i, name) in names.Split('+').Index())
            new EditorPicture(name, Size: i == 0 ? 1 : smallSize).Draw(x, y, ControlHeight);
    }

    // ---- Fields ----

    /// <param name="maxLength">Characters that can be typed.</param>
    /// <returns>Whether the text has just been changed.</returns>
    internal static bool Field(float x, float y, ref string text, float width, int maxLength = 100)
    {
        // What a file has stays whole, even if nobody could type so much.
        var typed = Gui.TextField(new GuiArea(x, y, width, ControlHeight), text, Math.Max(maxLength, text.Length));
        if (typed == text)
            return false;
        text = typed;
        return true;
    }

    /// <summary>A field behind a label.</summary>
    /// <param name="x">Where the label begins.</param>
    internal static void LabelledField(
        float x,
        float y,
        string label,
        float labelWidth,
        ref string text,
        float width,
        int maxLength = 100
    )
    {
        Label(x, y, label, labelWidth);
        Field(x + labelWidth, y, ref text, width, maxLength);
    }

    /// <summary>A field for one entry of a list.</summary>
    internal static void EntryField(float x, float y, List<string> entries, int i, float width, int maxLength)
    {
        var text = entries[i];
        if (Field(x, y, ref text, width, maxLength))
            entries[i] = text;
    }

    // ---- Switches ----

    /// <returns>Whether it is on now.</returns>
    internal static bool Toggle(float x, float y, string text, ref bool isOn, float width, string picture = "") =>
        isOn = Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isOn, text, picture);

    /// <summary>One of several: a click on it chooses it, and only a click on another one ends that.</summary>
    /// <returns>Whether it has just been chosen.</returns>
    internal static bool RadioButton(float x, float y, string text, bool isChosen, float width) =>
        Gui.Toggle(new GuiArea(x, y, width, ControlHeight), isChosen, text) && !isChosen;

    /// <summary>A radio button that stands for one of the values that a setting may have.</summary>
    internal static void RadioButton<T>(float x, float y, string text, ref T setting, T value, float width)
    {
        if (RadioButton(x, y, text, isChosen: Equals(setting, value), width))
            setting = value;
    }

    // ---- Lists ----

    /// <param name="view">The part of the window in which the list is seen.</param>
    /// <param name="size">Of the whole list.</param>
    /// <param name="offset">How far it is scrolled.</param>
    internal static void Scroll(GuiArea view, Vector2 size, ref Vector2 offset, Action drawList)
    {
        offset = Gui.BeginScroll(view, offset, size);
        drawList();
        Gui.EndScroll();
    }
}
