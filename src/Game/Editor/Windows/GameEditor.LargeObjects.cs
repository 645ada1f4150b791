/*
 * Draws the editor's windows for objects that cover several cells, and for bosses and worms. An
 * object is a slot: the same index into several parallel lists of texts, one list for each
 * property. Most windows hand their lists to SlotRows, which draws the table and writes typed text
 * straight back. Buttons then show the objects on the grid, restore lists by name or open another
 * screen. The ring windows also remember their texts at opening, to check only the changed slots
 * on the way back.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where the objects of several cells lie: a row of fields for each.</summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// Every table here uses slotScroll and every strip uses pictureScroll, whichever window is
    /// drawn.
    /// </summary>
    private Vector2 slotScroll, pictureScroll;

    /// <summary>A column of the rows: what it is called, and its texts. A size that stands in two lists is typed once.</summary>
    private readonly record struct SlotField(string Label, List<string> Texts, List<string>? Twin = null, int Most = 2, float Width = 26);

    /// <param name="numbers">Room before each row for its number; 0 for none.</param>
    private static void SlotRows(float x, float y, float height, ref Vector2 offset, int slots, SlotField[] fields, Action<int, float, float>? more = null, float numbers = 0)
    {
        // The headings lie outside the scrolled area and so start from x, while the rows inside it
        // start from 0. Both step by Width + 14, which keeps them in line: two fields of 26 at x =
        // 5 have headings at 5 and 45.
        var at = x + numbers;
        foreach (var field in fields)
        {
            Label(at, y, field.Width + 14, field.Label);
            at += field.Width + 14;
        }

        // The extra 80 leave room for what the callback draws behind the fields. WormHealth needs
        // all of it, as its last box ends at 66 + 14.
        Scroll(new GuiArea(x, y + 18, at - x + (more is null ? 6 : 80), height), new Vector2(at - x, slots * 22), ref offset, () =>
        {
            for (var slot = 0; slot < slots; slot++)
            {
                var left = numbers;
                if (numbers > 0) Label(0, slot * 22, numbers, Text(slot + 1));
                foreach (var field in fields)
                {
                    // The twin is written only when Field returns true, so two lists that differ
                    // stay so until then. It needs an entry for each slot, or the index fails.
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
                // Numbers count from 1 and places from 0, so number 1 stands at 4 and number 2 at
                // 64.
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

    private void ObjectButtons(float x, float y)
    {
        if (Press(x, y, 60, "check")) ShowObjects();
        Back(x + 65, y, "Back");
    }

    /// <summary>Objects go from the grid, too.</summary>
    private void Forget(Func<string, bool> isMeant)
    {
        // The lists have to be restored first, so that the objects are then shown from the
        // restored values.
        Restore(isMeant);
        ShowObjects();
    }

    /// <summary>The grid is there as long as the switch is on.</summary>
    private bool GridToggle(float y, float width, ref bool isUsed, string text)
    {
        // Toggle changes isUsed through the ref, so the old value must be read before. The board
        // is shown anew only when the switch changes, not at every drawing.
        var wasUsed = isUsed;
        if (Toggle(5, y, width, ref isUsed, text) != wasUsed) ShowBoard();
        return isUsed;
    }

    private void princessWindow()
    {
        Toggle(5, 2, 70, ref princess, "Bird");
        if (princess)
        {
            // One "Shape" field fills both princessRow and princessCol through the twin.
            SlotRows(5, 25, 205, ref slotScroll, Slots, [new("Row", princessX), new("Col", princessY), new("Shape", princessRow, princessCol)], (slot, x, y) => Flips(flipShape, slot, x, y));
            Toggle(80, 2, 80, ref isPrincessObj, "Objective");
            PictureStrip(258, 13, Text, shape => $"princess{shape}");
        }

        if (Press(165, 2, 50, "Reset")) Forget(name => name is nameof(princessX) or nameof(princessY) or nameof(princessRow) or nameof(princessCol) or nameof(customDesign));
        ObjectButtons(320, 2);
    }

    private void BigBombWindow()
    {
        if (GridToggle(2, 80, ref bigBombUsed, "BigBomb"))
            SlotRows(5, 25, 220, ref slotScroll, Slots,
                [new("Row", bigBombX), new("Col", bigBombY), new("Id", bigBombShape), new("Column", bigBombColumn, Most: 99, Width: 65)]);
        Label(5, 270, 100, "1 : 2x2");
        Label(5, 285, 100, "2 : 3x3");
        ObjectButtons(320, 2);
    }

    /// <summary>
    /// RingWindow and CheckRing find the lists by position: row, column, shape, the shape's twin,
    /// colours, counts. Both ring windows must keep this order.
    /// </summary>
    private void ringggWindow() => RingWindow(ref ringggUsed, "Ice Cake", [ringggX, ringggY, ringggRow, ringggCol, ringggCandyId, ringggCandyCount], 6, 9);

    private void newringggWindow()
    {
        RingWindow(ref newringggUsed, "BigBomb", [newringggX, newringggY, newringggRow, newringggCol, newringggCandyId, newringggCandyCount], 5, 6);
        Label(5, 262, 110, "Power Probablity");
        Powers(5, 282, FivePowers, ChanceList.BigBombRings);
    }

    private void RingWindow(ref bool isUsed, string name, List<string>[] lists, int few, int many)
    {
        // Only the first drawing after opening finds this empty and remembers the texts. Leaving
        // by "Back" empties it again for the next opening.
        if (ringsAtOpening.Count == 0)
            for (var slot = 0; slot < Slots; slot++) ringsAtOpening[slot] = RingText(lists, slot);
        if (Toggle(5, 2, 90, ref isUsed, name))
        {
            SlotRows(5, 25, 190, ref slotScroll, Slots,
                [new("Row", lists[0]), new("Col", lists[1]), new("Shape", lists[2], lists[3]), new("Colors", lists[4], Most: 50, Width: 90), new("Counts", lists[5], Most: 50, Width: 90)]);
            Label(100, 2, 150, $"shape 1 - {few} bombs");
            Label(220, 2, 150, $"shape 2 - {many} bombs");
            ColourKey(238);
        }

        // What follows runs only on the press that leaves the window.
        if (!Press(395, 2, 80, "Back")) return;
        // What nobody has touched stays, even if this window would not have let it be typed.
        for (var slot = 0; slot < Slots; slot++)
            if (ringsAtOpening.GetValueOrDefault(slot) != RingText(lists, slot)) CheckRing(lists, slot, few, many);
        ringsAtOpening.Clear();
        Open(EditorScreen.objectiveScreen);
    }

    private readonly Dictionary<int, string> ringsAtOpening = [];

    /// <summary>
    /// Joins the texts of all six lists, so even a new row or column makes the slot count as
    /// changed.
    /// </summary>
    private static string RingText(List<string>[] lists, int slot) => string.Join('|', lists.Select(texts => texts[slot]));

    /// <summary>A ring has a colour and a count for each of its bombs.</summary>
    private static void CheckRing(List<string>[] lists, int slot, int few, int many)
    {
        // Only the exact text "1" means the small ring; anything else, even an empty text, is
        // checked against the larger number.
        var bombs = lists[2][slot] == "1" ? few : many;
        // The lists from index 4 on are colours and counts. Each must split at commas into exactly
        // as many parts as there are bombs, none below 0. For 6 bombs, "1,2,3,1,2,3" passes and
        // "1,2,3" fails.
        var isGood = Array.TrueForAll(lists[4..], texts => texts[slot].Split(',') is var parts && parts.Length == bombs && Array.TrueForAll(parts, part => part.TryParseInt(-1) >= 0));
        // One bad text replaces both, so colours and counts fall back together.
        if (!isGood) lists[4][slot] = lists[5][slot] = "1";
    }

    private void coneWindow()
    {
        if (Toggle(5, 0, 90, ref isCone, "Decorative"))
        {
            // This table has ConeSlots rows, not Slots like the others.
            SlotRows(5, 20, 112, ref slotScroll, ConeSlots, [new("Row", coneX), new("Col", coneY), new("Shape", coneRow, coneCol), new("ID", coneVariationId)]);
            for (var shape = 1; shape <= 4; shape++)
            {
                Label(5, 140 + shape * 33, 50, $"shape{shape}");
                for (var look = 1; look <= ConeManager.VariationsOf(shape); look++) Picture(look * 60, 135 + shape * 33, $"Delicious{shape}_{look}", 40, 30);
            }

            // These headings stand above the pictures at the same steps of 60, and their number
            // follows the looks of shape 2.
            for (var look = 1; look <= ConeManager.VariationsOf(2); look++) Label(look * 60, 150, 50, $"V_ID {look}");
        }

        Back(340, 295, "Back", EditorScreen.objectiveScreen);
    }

    private void shapedHCWindow()
    {
        if (Toggle(5, 2, 90, ref shapedHC, "ShapedHC"))
            SlotRows(5, 25, 205, ref slotScroll, Slots,
                [new("Row", shapedHCX), new("Col", shapedHCY), new("Shape", shapedHCRow, shapedHCCol), new("Color", shapedHCColor), new("Count", shapedHCCount)]);
        PictureStrip(258, LevelReader.Honeycombs.Count, Text, shape => $"pattern4_{shape}");
        Back(395, 2, "Back");
    }

    private void HiddenObjectWindow()
    {
        if (Toggle(5, 0, 90, ref hiddenObj, "HiddenObj"))
        {
            SlotRows(5, 22, 230, ref slotScroll, Slots, [new("Row", hiddenObjX), new("Col", hiddenObjY), new("Type", hiddenObjType)]);
            Label(5, 275, 150, "ID  =  1 - Ver(3x1)");
            Label(5, 290, 150, "ID  =  2 - Hor(1x3)");
        }

        ObjectButtons(320, 2);
    }

    private void jamSliceWindow()
    {
        if (Toggle(5, 2, 100, ref jamSliceObjUsed, "Jam Slice"))
        {
            SlotRows(5, 25, 200, ref slotScroll, Slots, [new("Row", jamSliceObjX), new("Col", jamSliceObjY), new("Count", jamSliceObjCount), new("Color", jamSliceObjColor, Most: 20, Width: 90)]);
            ColourKey(255);
        }

        Back(395, 2, "Back");
    }

    private void positiveAreaWindow()
    {
        // There is no switch here, so the table is always drawn.
        SlotRows(5, 5, 235, ref slotScroll, Slots, [new("Row", posAreaX), new("Col", posAreaY), new("width", posAreaWidth), new("height", posAreaHeight)]);
        Label(5, 262, 110, "Power Probablity");
        Powers(5, 282, FivePowers, ChanceList.GoodAreas);
        if (Press(265, 2, 50, "Reset"))
            Forget(name => name is nameof(posAreaX) or nameof(posAreaY) or nameof(posAreaWidth) or nameof(posAreaHeight) or nameof(PosAreaPowerList) or nameof(PosAreaPowerProb));
        ObjectButtons(320, 2);
    }

    private void bigWormWindow()
    {
        if (Toggle(5, 2, 90, ref BigWormUsed, "Big Worm"))
        {
            // Without cages nothing stays open.
            if (!Toggle(350, 5, 100, ref BigWormWithCage, "With Cage")) Restore(name => name == nameof(ringggIsOpen));
            Label(90, 25, 60, "Health");
            // The heading depends on the same flag as the box that WormHealth draws for each slot.
            if (BigWormWithCage) Label(170, 25, 60, "IsOpen");
            SlotRows(5, 25, 265, ref slotScroll, Slots, [new("Row", ringggWormX), new("Col", ringggWormY)], WormHealth);
        }

        Back(345, 295, "Back");
        if (Press(350, 50, 80, "Reset")) Restore(name => name is nameof(ringggWormX) or nameof(ringggWormY) or nameof(ringggHealth) or nameof(ringggIsOpen));
    }

    private void WormHealth(int slot, float x, float y)
    {
        // The health is a text, but only two sizes are offered. A 6 shows as "8" and a 3 as "4";
        // the text itself changes only where Choice returns true.
        var isBig = Number(ringggHealth, slot) > 4;
        if (Choice(x, y, 30, !isBig, "4")) ringggHealth[slot] = "4";
        if (Choice(x + 32, y, 30, isBig, "8")) ringggHealth[slot] = "8";
        if (BigWormWithCage) Toggle(x + 66, y, 14, ringggIsOpen, slot, "");
    }

    private void IceCreamWindow()
    {
        if (Toggle(5, 2, 80, ref iceCreamUsed, "Popsicle"))
            SlotRows(5, 25, 205, ref slotScroll, Slots, [new("Row", iceCreamX), new("Col", iceCreamY), new("Shape", iceCreamShape), new("Count", iceCreamCount)]);
        // One number holds template and look, with the looks of a template in sequence. If there
        // were 3 looks, shape 5 would be template index 4 / 3 = 1 and look 4 % 3 + 1 = 2. The
        // label takes the first three characters, so a shorter template would throw.
        PictureStrip(258, GamePlay.PopsicleTemplates.Length * GamePlay.PopsicleLooks, shape => $"{shape} : {GamePlay.PopsicleTemplates[(shape - 1) / GamePlay.PopsicleLooks][..3]}",
            shape => $"pop_{(shape - 1) % GamePlay.PopsicleLooks + 1}");
        Back(395, 2, "Back");
    }

    // ---- Bosses, bears ("rockets") and worms ----

    private void MainBossWindow()
    {
        if (Press(50, 20, 150, "Boss1 - Mole")) Open(EditorScreen.bossScreen);
        if (Press(50, 70, 150, "Boss2 - Yeti")) Open(EditorScreen.boss2Screen);
        if (Press(50, 120, 150, "Worms")) Open(EditorScreen.wormsScreen);
        Back(330, 295, "Back", EditorScreen.objectiveScreen);
    }

    /// <summary>
    /// Both boss windows edit the same bears lists and differ only in the attack screen they open.
    /// </summary>
    private void boss1Window() => BossWindow(EditorScreen.attackScreen);

    private void boss2Window() => BossWindow(EditorScreen.boss2AttackScreen);

    private void BossWindow(EditorScreen attacks)
    {
        if (GridToggle(0, 90, ref bears, "Rockets"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", bearsX), new("Col", bearsY), new("Shape", bearsRow, bearsCol)], (slot, x, y) => Flips(flipShapeBears, slot, x, y));
            Strips("rockets");
        }

        if (Press(250, 2, 65, "Attacks Prob.")) Open(attacks);
        if (Press(320, 2, 60, "check")) ShowObjects();
        Back(385, 2, "Back", EditorScreen.MainBossScreen);
    }

    private void WormsWindow()
    {
        if (Toggle(5, 0, 90, ref worms, "Worms"))
        {
            SlotRows(5, 22, 200, ref slotScroll, Slots, [new("Row", wormsX), new("Col", wormsY), new("Shape", wormsRow, wormsCol)]);
            Strips("worm");
            Label(250, 285, 200, "3 x 3 worm - 4 %");
            Label(250, 298, 200, "2 x 2 worm - 2 %");
        }

        if (Press(320, 2, 60, "check")) ShowObjects();
        Back(385, 2, "Back", EditorScreen.MainBossScreen);
    }

    private static void Strips(string name)
    {
        // Index counts from 0 and shapes from 1; the four lines stand 15 apart, from 248 to 293.
        foreach (var (i, text) in new[] { "3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2" }.Index()) Label(5, 248 + i * 15, 230, $"shape {i + 1} - {text} {name}");
    }
}
