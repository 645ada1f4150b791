using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the windows of large objects share beside their tables: pictures that say what numbers mean, and some buttons.
/// </summary>
public sealed partial class GameEditor
{
    // ---- What numbers mean ----

    private Vector2 pictureScroll;

    /// <summary>A strip of pictures with their numbers, to look up.</summary>
    private void PictureStrip(int count, Func<int, string> label, Func<int, string> picture)
    {
        const float step = 60,
            side = 36;
        Scroll(new GuiArea(0, 258, 478, 60), new Vector2(count * step, 56), ref pictureScroll, () =>
        {
            for (var number = 1; number <= count; number++)
            {
                var x = (number - 1) * step + 4;
                Label(x, 0, label(number), width: 56);
                Picture(x, 18, picture(number), width: side, height: side);
            }
        });
    }

    /// <summary>Says which number stands for which colour.</summary>
    private static void ColourKey(float y)
    {
        const float step = 50;
        for (var colour = 1; colour <= Colours; colour++)
        {
            Label(step * colour, y, Text(colour), width: 14);
            Picture(step * colour + 12, y, $"Candy_{colour}");
        }
    }

    // ---- Buttons ----

    private static void FlipToggle(float x, float y, ref bool isOn) => Toggle(x, y, "Flip", ref isOn, width: 45);

    private void LargeThingButtons()
    {
        CheckButton();
        WindowButton(385, 2, "Back", EditorScreen.Extras);
    }

    /// <summary>Shows on the grid what has been typed.</summary>
    private void CheckButton()
    {
        if (Button(320, 2, "check", width: 60))
            ShowLargeThings();
    }

    /// <summary>
    /// The switch of a kind whose window has a grid beside it. The grid is there as long as it is on.
    /// </summary>
    private bool GridToggle(float y, float width, ref bool isUsed, string text)
    {
        var wasUsed = isUsed;
        if (Toggle(5, y, text, ref isUsed, width) != wasUsed)
            ShowBoard();
        return isUsed;
    }
}
