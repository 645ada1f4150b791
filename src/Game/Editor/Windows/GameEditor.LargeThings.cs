using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where the objects of several cells lie: a row of fields for each.</summary>
public sealed partial class GameEditor
{
    private Vector2 slotScroll, pictureScroll;

    /// <summary>A column of the rows: what it is called, and its texts. A size that stands in two lists is typed once.</summary>
    private readonly record struct SlotField(string Label, List<string> Texts, List<string>? Twin = null, int Most = 2, float Width = 26);

    /// <param name="numbers">Room before each row for its number; 0 for none.</param>
    private static void SlotRows(float x, float y, float height, ref Vector2 offset, int slots, SlotField[] fields, Action<int, float, float>? more = null, float numbers = 0)
    {
        var at = x + numbers;
        foreach (var field in fields)
        {
            Label(at, y, field.Width + 14, field.Label);
            at += field.Width + 14;
        }

        Scroll(new GuiArea(x, y + 18, at - x + (more is null ? 6 : 98), height), new Vector2(at - x, slots * 22), ref offset, () =>
        {
            for (var slot = 0; slot < slots; slot++)
            {
                var left = numbers;
                if (numbers > 0) Label(0, slot * 22, numbers, Text(slot + 1));
                foreach (var field in fields)
                {
                    if (Field(left, slot * 22, field.Width, field.Texts, slot, field.Most) && field.Twin is { } twin) twin[slot] = field.Texts[slot];
                    left += field.Width + 14;
                }

                more?.Invoke(slot, left, slot * 22);
            }
        });
    }

    private void Flips(List<bool> flips, int slot, float x, float y) => Toggle(x, y, 45, flips, slot, "Flip");

    /// <summary>A strip of pictures with their numbers, to look up.</summary>
    private void PictureStrip(float y, int count, Func<int, string> label, Func<int, string> picture) =>
        Scroll(new GuiArea(0, y, 478, 60), new Vector2(count * 60, 56), ref pictureScroll, () =>
        {
            for (var i = 1; i <= count; i++)
            {
                Label((i - 1) * 60 + 4, 0, 56, label(i));
                Picture((i - 1) * 60 + 4, 18, picture(i), 36, 36);
            }
        });

    private static void ColourKey(float y)
    {
        for (var colour = 1; colour < 8; colour++)
        {
            Label(50 * colour, y, 14, Text(colour));
            Picture(50 * colour + 12, y, $"Candy_{colour}");
        }
    }

    private void LargeThingButtons(float x, float y)
    {
        if (Press(x, y, 60, "check")) ShowLargeThings();
        Back(x + 65, y, "Back");
    }

    /// <summary>This also takes objects off the board, so it asks first.</summary>
    private void Forget(Func<string, bool> isMeant) => Leave(() =>
    {
        Restore(isMeant);
        ShowLargeThings();
    });

    /// <summary>The grid is there as long as the switch is on.</summary>
    private bool GridToggle(float y, float width, ref bool isUsed, string text)
    {
        var wasUsed = isUsed;
        if (Toggle(5, y, width, ref isUsed, text) != wasUsed) ShowBoard();
        return isUsed;
    }
}
