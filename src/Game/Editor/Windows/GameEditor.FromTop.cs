/*
 * Draws the window for things that enter from the top and edits their settings in the same pass.
 * While its switch is on, FromTopWindow scrolls FromTopList, which walks FromTopRow.All and draws
 * one line for each thing. FromTopFields adds the fields of a thing that is switched on. The
 * controls write into the settings by ref, so nothing here has to be stored when the window
 * closes.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for what enters from the top: which things, how many and how often.</summary>
public sealed partial class GameEditor
{
    /// <summary>Room above the first row.</summary>
    private const float ListTop = 15;

    private Vector2 fromTopScroll;

    private void FromTopWindow()
    {
        // One row can stand for several things, so this sums RowCount: counts of 1 and 3 need 15 +
        // 4 * RowHeight. FromTopList must step the same way, or its last lines fall outside the
        // scrolled area.
        var height = ListTop + FromTopRow.All.Sum(row => row.RowCount) * RowHeight;
        if (Toggle(5, 5, "From Top", ref HasThingsFromTop, width: 100))
            Scroll(new GuiArea(5, 30, 470, 262), new Vector2(466, height), ref fromTopScroll, FromTopList);
        WindowButton(395, 295, "Back", EditorScreen.Panel);
    }

    private void FromTopList()
    {
        var y = ListTop;
        foreach (var row in FromTopRow.All)
            for (var i = 0; i < row.RowCount; i++)
            {
                // The things of a row have consecutive ids, counted from row.Id.
                var thing = ThingsFromTop[row.Id + i];
                Toggle(5, y, row.NameOf(i), ref thing.IsOn, width: 90);
                Pictures(97, y, row.PictureOf(i));
                if (thing.IsOn)
                    FromTopFields(y, row, thing);
                y += RowHeight;
            }
    }

    /// <summary>The fields of a thing stand beside each other, each behind its label.</summary>
    private static void FromTopFields(float y, FromTopRow row, FromTopSettings thing)
    {
        // NextField moves this on, so the order of the calls is the order on screen. After "Count"
        // it is 119 + 27 + 20 + 3 = 169.
        var x = 119f;
        NextField("Count", labelWidth: 27, ref thing.Count, width: 20, most: 3);
        var interval = row.Id == FromTopId.WaterDropByMatches ? "AutoMatch" : "Interval";
        // With both counters there is less room for each field.
        switch (row.Counters)
        {
            case ShownCounters.None:
                NextField(interval, labelWidth: 37, ref thing.Interval, width: 56);
                break;
            case ShownCounters.First:
                NextField(interval, labelWidth: 37, ref thing.Interval, width: 56);
                NextField("Counter", labelWidth: 38, ref thing.Counter, width: 40);
                break;
            case ShownCounters.Second:
                NextField(interval, labelWidth: 37, ref thing.Interval, width: 56);
                NextField("Counter", labelWidth: 38, ref thing.SecondCounter, width: 40);
                break;
            case ShownCounters.Both:
                NextField(interval, labelWidth: 37, ref thing.Interval, width: 34);
                NextField("CountInObj", labelWidth: 48, ref thing.Counter, width: 30);
                NextField("Counter", labelWidth: 38, ref thing.SecondCounter, width: 30);
                break;
        }

        // By now x is 265 without counters, 346 with one and 395 with both, which is why the field
        // gets narrower there.
        if (row.HasColumn)
            NextField("Column", labelWidth: 37, ref thing.Columns, width: row.Counters == ShownCounters.Both ? 38 : 66);

        void NextField(string label, float labelWidth, ref string text, float width, int most = 93)
        {
            LabelledField(x, y, label, labelWidth, ref text, width, most);
            x += labelWidth + width + 3;
        }
    }
}
