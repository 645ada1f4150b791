/*
 * Draws windows whose settings are mostly parallel lists, in which one index stands for the same
 * lane, colour, bee or box throughout. Controls usually change these lists in place, and the
 * scroll offsets leftScroll and rightScroll are shared by several windows. Ice bags differ:
 * OpenIceBags splits their texts into iceBags, the rows edit that copy, and CloseIceBags joins it
 * again and stores it if it has changed. The texts for the bees are put together anew at each
 * draw.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Settings of single things: lanes, jelly monsters, ice bags, bees, generators and rockets.</summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// In the same order as the lists in ColorRocketWindow, which uses one index for both.
    /// </summary>
    private static readonly string[] Ways = ["Up", "Down", "Right", "Left"];

    /// <summary>Values of the ice bags, one text each, while their window is open.</summary>
    private readonly List<string>[] iceBags = [.. Enumerable.Range(0, 8).Select(_ => new List<string>())];

    // ---- Lanes ----

    private void MoveCandyWindow()
    {
        if (Toggle(0, 5, 100, ref swipeRow, "Move Row")) Lanes(0, swipeRowId, swipeRowDirection, swipeRowInterval, "L", "R", ref leftScroll);
        if (Toggle(240, 5, 110, ref swipeCol, "Move Column")) Lanes(240, swipeColId, swipeColDirection, swipeColInterval, "U", "D", ref rightScroll);
        if (swipeRow || swipeCol)
        {
            Label(5, 260, 50, "Mode: ");
            // Both choices show one bool, so exactly one of them is chosen.
            if (Choice(60, 260, 60, MovingMode, "Move")) MovingMode = true;
            if (Choice(120, 260, 60, !MovingMode, "Time")) MovingMode = false;
        }

        // Settings are picked by the start of their names: a field renamed to or from "swipe"
        // enters or leaves this reset.
        if (Press(150, 285, 80, "Reset")) Restore(name => name.StartsWith("swipe", StringComparison.Ordinal) || name == nameof(MovingMode));
        if (Press(250, 285, 80, "Menu")) OpenPanel();
    }

    /// <summary>
    /// Draws the rows or columns of the board, depending on the lists passed in, which need an
    /// entry for each of the MostLines lanes. A direction is stored as "0" for forward and "1" for
    /// back, so "0" is L for a row and U for a column.
    /// </summary>
    private static void Lanes(float x, List<bool> lanes, List<string> directions, List<string> intervals, string forward, string back, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 236, 225), new Vector2(232, MostLines * RowHeight), ref offset, () =>
        {
            for (var lane = 0; lane < MostLines; lane++)
            {
                var y = lane * RowHeight;
                if (!Toggle(0, y, 28, lanes, lane, Text(lane))) continue;
                if (Choice(35, y, 35, directions[lane] == "0", forward)) directions[lane] = "0";
                if (Choice(75, y, 35, directions[lane] == "1", back)) directions[lane] = "1";
                Label(120, y, 60, "Interval:");
                Field(175, y, 30, intervals, lane, 3);
            }
        });

    // ---- Jelly monsters ----

    private void MovingObjectWindow()
    {
        if (Toggle(5, 5, 200, ref MovingObjFromTop, "MovingObjectFromTop")) Monsters(0, topMovingObj, topMovingObjCount, topMovingObjInterval, topMovingObjAddMove, ref leftScroll);
        if (Toggle(245, 5, 200, ref MovingObjFromBottom, "MovingObjectFromBottom"))
            Monsters(240, bottomMovingObj, bottomMovingObjCount, bottomMovingObjInterval, bottomMovingObjAddMove, ref rightScroll);
        Label(10, 222, 120, "Exit At Bottom");
        Field(10, 240, 170, ref movingObjBottomExitCol, 99);
        Label(250, 222, 110, "Exit At Top");
        Field(250, 240, 170, ref movingObjTopExitCol, 99);
        if (Toggle(5, 268, 150, ref onBoardReverse, "On Board Moving Up"))
        {
            Label(15, 290, 30, "Ids");
            Field(45, 290, 170, ref onBoardReverseIds, 99);
        }

        if (Press(300, 290, 80, "Reset"))
            Restore(name => name is nameof(MovingObjFromTop) or nameof(MovingObjFromBottom) or nameof(onBoardReverse) or nameof(movingObjTopExitCol) or nameof(movingObjBottomExitCol));
        Back(390, 290, "Menu");
    }

    /// <summary>
    /// The content is 480 wide in a view of 238, so the later fields are reached by scrolling
    /// sideways. Places inside count from the corner of the content; x moves only the view.
    /// </summary>
    private static void Monsters(float x, List<bool> colours, List<string> counts, List<string> intervals, List<string> addMoves, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 238, 190), new Vector2(480, 7 * RowHeight), ref offset, () =>
        {
            for (var colour = 0; colour < 7; colour++)
            {
                var y = colour * RowHeight;
                // Lists count colours from 0, pictures and SweetNames from 1: index 0 shows
                // monster-body1 and SweetNames[1].
                Picture(88, y, $"monster-body{colour + 1}");
                if (!Toggle(0, y, 85, colours, colour, SweetNames[colour + 1])) continue;
                Label(113, y, 40, "Count");
                Field(150, y, 25, counts, colour, 3);
                Label(185, y, 50, "Interval");
                Field(235, y, 125, intervals, colour, 99);
                Label(370, y, 60, "AddMove");
                Field(430, y, 25, addMoves, colour, 3);
            }
        });

    // ---- Ice bags: their values are one text in the level, joined by "@" ----

    private void diamondWindow()
    {
        // An empty first list means that the window has just been opened. Reading always puts at
        // least one text into it, so this happens once, until CloseIceBags clears it.
        if (iceBags[0].Count == 0) OpenIceBags();
        if (Toggle(0, 5, 170, ref fromTop, "OnTopIcebag (ie. 2-5-7)"))
        {
            for (var colour = 1; colour < 8; colour++) IceBagRow(25 * colour, colour, topCount, FromTopId.ColourDiamonds + colour - 1);
            Label(20, 198, 240, "Interval - EntryColumn (ie. 2,5,7)");
            foreach (var (i, (_, columns)) in IceBagColumns.All.Index())
            {
                // Four to a line: i = 5 gives x = 1 * 120 = 120 and y = 215 + 1 * 20 = 235.
                var (x, y) = (i % 4 * 120, 215 + i / 4 * 20);
                Picture(x, y, $"Candy_{i + 1}_Diamond");
                Field(x + 20, y, 25, topInterval, FromTopId.ColourDiamonds + i, 2);
                Field(x + 48, y, 65, ref columns(this), 50);
            }
        }

        Label(0, 254, 200, "OnBoardIcebag (ie. 2,5,7)");
        IceBagRow(272, 0, boardIceBags, 0);
        Label(10, 295, 130, "ExitColumn (ie. 2,5,7)");
        Field(140, 295, 60, ref diamondExitCol, 50);
        if (Press(390, 295, 80, "Menu")) CloseIceBags();
    }

    /// <summary>
    /// The number of bags on the board, in a list of one because IceBagRow takes a list and an
    /// index.
    /// </summary>
    private readonly List<string> boardIceBags = ["0"];

    /// <summary>All rows as they were when the window opened: whoever only looks leaves the level as it is.</summary>
    private string openedIceBags = "";

    /// <summary>
    /// Row 0 is for the board and rows 1 to 7 are for the colours. Only the values within each
    /// count go in, as they would be stored.
    /// </summary>
    private string AllIceBags => string.Join('|', iceBags.Select((_, colour) => JoinIceBags(colour, CountOfIceBags(colour))));

    private string CountOfIceBags(int colour) => colour == 0 ? boardIceBags[0] : topCount[FromTopId.ColourDiamonds + colour - 1];

    /// <summary>How many there are, and the value of each. What is no number changes nothing.</summary>
    private void IceBagRow(float y, int colour, List<string> counts, int count)
    {
        if (colour > 0) Picture(0, y, $"Candy_{colour}_Diamond");
        Field(20, y, 25, counts, count, 1);
        if (!int.TryParse(counts[count], out var bags)) return;
        // The list only grows. If the count goes from 3 to 1, the other two values are hidden and
        // come back when it is raised again; JoinIceBags leaves them out if the window closes
        // first.
        var values = iceBags[colour];
        while (values.Count < bags) values.Add("");
        for (var i = 0; i < bags; i++) Field(50 + 47 * i, y, 44, values, i, 50);
    }

    private void OpenIceBags()
    {
        for (var colour = 1; colour < 8; colour++) ReadIceBags(colour, topCounter[FromTopId.ColourDiamonds + colour - 1]);
        ReadIceBags(0, colorDiamondCount);
        // Splitting an empty text gives one empty value, so counting the list would show 1 bag
        // where there is none.
        boardIceBags[0] = colorDiamondCount.Length == 0 ? "0" : Text(iceBags[0].Count);
        // Must come last, as it is built from the lists and the count read above.
        openedIceBags = AllIceBags;
    }

    private void ReadIceBags(int colour, string text)
    {
        // Both "0" and an empty text become one empty value, never an empty list.
        iceBags[colour].Clear();
        iceBags[colour].AddRange(text == "0" ? [""] : text.Split('@'));
    }

    private void CloseIceBags()
    {
        if (AllIceBags != openedIceBags)
        {
            colorDiamondCount = JoinIceBags(0, boardIceBags[0]);
            for (var colour = 1; colour < 8; colour++)
            {
                var slot = FromTopId.ColourDiamonds + colour - 1;
                topCounter[slot] = JoinIceBags(colour, topCount[slot]);
                // An empty count leaves the switch of this slot as it was; "0" turns it off and
                // any other text turns it on.
                if (topCount[slot].Length > 0) top[slot] = topCount[slot] != "0";
            }
        }

        // Marks the window as closed, so that the next opening reads the level again. It must
        // follow the joining above, which needs these values.
        iceBags[0].Clear();
        OpenPanel();
    }

    /// <summary>
    /// With the values "2-5", "7" and "3" and a count of "2", this gives "2-5@7".
    /// </summary>
    private string JoinIceBags(int colour, string count) => string.Join('@', iceBags[colour].Take(count.TryParseInt(0)));

    // ---- Bees and generators ----

    private void honeyBeeWindow()
    {
        if (Press(0, 0, 50, "Back", 17)) Open(EditorScreen.extraScreen);
        Label(70, 2, 200, "Enter Total HoneyBee Count  --> ");
        Field(270, 2, 40, ref HoneyBeeCount, 2);
        Label(340, 2, 130, "Use \"/\" For Interval");
        // Text that is no number counts as 0, and more than BeeRows is cut to that, so the rows
        // stay within the slots.
        var bees = Math.Clamp(HoneyBeeCount.TryParseInt(0), 0, BeeRows);
        if (bees > 0)
            SlotRows(20, 25, 260, ref slotScroll, bees,
                [new("HoneyBee", hBee_Count, Width: 50), new("Throw H_Comb", hComb_Count, Width: 70), new("On H_Comb", OnhComb_Count, Most: 20, Width: 110), new("HCombColumns", hComb_Columns, Most: 20, Width: 110)], numbers: 20);
        // Slots beyond the count become "0". A bee with "3", an empty field, "2" and another empty
        // field becomes "3_0_2_-1"; the defaults go only into this text, and the fields stay
        // empty.
        for (var bee = 0; bee < BeeRows; bee++)
            HoneyBeereInfo[bee] = bee < bees ? $"{Given(hBee_Count, bee, "0")}_{Given(hComb_Count, bee, "0")}_{Given(OnhComb_Count, bee, "0")}_{Given(hComb_Columns, bee, "-1")}" : "0";
    }

    private static string Given(List<string> texts, int i, string otherwise) => texts[i].Length > 0 ? texts[i] : otherwise;

    private void ColorGeneratorWindow()
    {
        Label(5, 5, 70, "Count :");
        Field(80, 5, 50, ref colorGeneratorCount, 99);
        if (Press(150, 285, 80, "Reset")) colorGeneratorCount = "0";
        Back(250, 285, "Menu");
    }

    // ---- Rockets ----

    private void ColorRocketWindow()
    {
        Label(5, 5, 100, "Direction");
        List<bool>[] ways = [rocketUpIds, rocketDownIds, rocketRightIds, rocketLeftIds];
        Scroll(new GuiArea(0, 30, 270, 250), new Vector2(260, rocketUpIds.Count * RowHeight), ref leftScroll, () =>
        {
            // The list for up sets the number of boxes, so the other three need at least as many
            // entries.
            for (var box = 0; box < rocketUpIds.Count; box++)
                for (var way = 0; way < ways.Length; way++)
                {
                    var isOn = ways[way][box];
                    // The toggle returns the new state; the same state as before means that it was
                    // not clicked.
                    if (Gui.Toggle(new GuiArea(10 + 60 * way, box * RowHeight, 55, 20), isOn, Ways[way]) == isOn) continue;
                    // At most one.
                    foreach (var other in ways) other[box] = false;
                    // Uses the state read before the loop cleared it: clicking the way that is on
                    // leaves none, and clicking another one moves the choice there.
                    ways[way][box] = !isOn;
                }
        });
        Label(5, 290, 100, "Adjecent Count :");
        Field(110, 290, 100, ref rocketAdjecentCount, 99);
        if (Press(300, 290, 80, "Reset")) Restore(name => name is nameof(rocketAdjecentCount) or nameof(rocketUpIds) or nameof(rocketDownIds) or nameof(rocketRightIds) or nameof(rocketLeftIds));
        Back(390, 290, "Menu");
    }

    private void SquareMatchWindow()
    {
        if (Toggle(5, 2, 80, ref SquareMatchUpdate, "Update"))
        {
            Label(10, 30, 150, "No Of Roccket");
            Field(160, 30, 20, ref NoOFRocket, 2);
            Label(10, 60, 130, "Probability");
            // The position of a name here is its index in RocketTragetPro, so reordering the names
            // would attach them to other values.
            foreach (var (i, target) in new[] { "Objective", "Powers", "Obstacles", "Candy" }.Index())
            {
                Label(10, 85 + 25 * i, 80, target);
                Field(90, 85 + 25 * i, 60, RocketTragetPro, i, 3);
            }
        }

        Back(210, 5, "Back");
    }
}
