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
        var x = 119f;
        LabelledField("Count", 27, ref thing.Count, 20, most: 3);
        var interval = row.Id == FromTopId.WaterDropByMatches ? "AutoMatch" : "Interval";
        // With both counters there is less room for each field.
        switch (row.Counters)
        {
            case ShownCounters.None:
                LabelledField(interval, 37, ref thing.Interval, 56);
                break;
            case ShownCounters.First:
                LabelledField(interval, 37, ref thing.Interval, 56);
                LabelledField("Counter", 38, ref thing.Counter, 40);
                break;
            case ShownCounters.Second:
                LabelledField(interval, 37, ref thing.Interval, 56);
                LabelledField("Counter", 38, ref thing.SecondCounter, 40);
                break;
            case ShownCounters.Both:
                LabelledField(interval, 37, ref thing.Interval, 34);
                LabelledField("CountInObj", 48, ref thing.Counter, 30);
                LabelledField("Counter", 38, ref thing.SecondCounter, 30);
                break;
        }

        if (row.HasColumn)
            LabelledField("Column", 37, ref thing.Columns, row.Counters == ShownCounters.Both ? 38 : 66);

        void LabelledField(string label, float labelWidth, ref string text, float width, int most = 93)
        {
            Label(x, y, label, labelWidth);
            Field(x + labelWidth, y, ref text, width, most);
            x += labelWidth + width + 3;
        }
    }
}
