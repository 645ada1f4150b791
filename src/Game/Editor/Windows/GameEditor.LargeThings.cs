using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The controls that the windows of large objects share: above all a row of fields for each object, which say where it
/// lies.
/// </summary>
public sealed partial class GameEditor
{
    private const float SlotHeight = 22,
        FieldGap = 14;

    private Vector2 slotScroll,
        pictureScroll;

    /// <summary>A column of these rows: what it is called, and its texts.</summary>
    /// <param name="Twin">A list that always gets the same texts: a size stands in two lists, and is typed
    /// once.</param>
    /// <param name="Most">Characters that can be typed.</param>
    private readonly record struct SlotField(
        string Label,
        List<string> Texts,
        List<string>? Twin = null,
        int Most = 2,
        float Width = 26
    );

    /// <param name="more">Adds other controls to the row of a slot, at this place.</param>
    /// <param name="numbers">Room before each row for its number; 0 for none.</param>
    private static void SlotRows(
        float x,
        float y,
        float height,
        ref Vector2 offset,
        int slots,
        SlotField[] fields,
        Action<int, float, float>? more = null,
        float numbers = 0
    )
    {
        const float headHeight = 18,
            scrollBar = 6,
            roomForMore = 98;
        var at = x + numbers;
        foreach (var field in fields)
        {
            Label(at, y, field.Width + FieldGap, field.Label);
            at += field.Width + FieldGap;
        }

        var width = at - x;
        var view = new GuiArea(x, y + headHeight, width + (more is null ? scrollBar : roomForMore), height);
        Scroll(view, new Vector2(width, slots * SlotHeight), ref offset, () =>
        {
            for (var slot = 0; slot < slots; slot++)
            {
                if (numbers > 0)
                    Label(0, slot * SlotHeight, numbers, Text(slot + 1));
                var end = SlotRow(numbers, slot, fields);
                more?.Invoke(slot, end, slot * SlotHeight);
            }
        });
    }

    /// <returns>Where the row ends.</returns>
    private static float SlotRow(float x, int slot, SlotField[] fields)
    {
        foreach (var field in fields)
        {
            var isChanged = Field(x, slot * SlotHeight, field.Width, field.Texts, slot, field.Most);
            if (isChanged && field.Twin is { } twin)
                twin[slot] = field.Texts[slot];
            x += field.Width + FieldGap;
        }

        return x;
    }

    private void Flips(List<bool> flips, int slot, float x, float y) => Toggle(x, y, 45, flips, slot, "Flip");

    /// <summary>A strip of pictures with their numbers, to look up.</summary>
    private void PictureStrip(int count, Func<int, string> label, Func<int, string> picture) =>
        Scroll(new GuiArea(0, 258, 478, 60), new Vector2(count * 60, 56), ref pictureScroll, () =>
        {
            for (var i = 1; i <= count; i++)
            {
                Label((i - 1) * 60 + 4, 0, 56, label(i));
                Picture((i - 1) * 60 + 4, 18, picture(i), 36, 36);
            }
        });

    /// <summary>Says which number stands for which colour.</summary>
    private static void ColourKey(float y)
    {
        for (var colour = 1; colour < AnyAndColours; colour++)
        {
            Label(50 * colour, y, 14, Text(colour));
            Picture(50 * colour + 12, y, $"Candy_{colour}");
        }
    }

    private void LargeThingButtons()
    {
        if (Press(320, 2, 60, "check"))
            ShowLargeThings();
        Back(385, 2, "Back");
    }

    /// <summary>Resets the settings of a window. That also takes its things off the board, so it asks first.</summary>
    private void Forget(Func<string, bool> isMeant) => Leave(() =>
    {
        Restore(isMeant);
        ShowLargeThings();
    });

    /// <summary>
    /// The switch of a kind whose window has a grid beside it. The grid is there as long as it is on.
    /// </summary>
    private bool GridToggle(float y, float width, ref bool isUsed, string text)
    {
        var wasUsed = isUsed;
        if (Toggle(5, y, width, ref isUsed, text) != wasUsed)
            ShowBoard();
        return isUsed;
    }
}
