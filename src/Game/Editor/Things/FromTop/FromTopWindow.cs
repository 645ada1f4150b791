using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for what enters from the top: which things, how many and how often.
/// </summary>
internal sealed class FromTopWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>Room above the first row.</summary>
    private const float ListTop = 15;

    /// <summary>How far the list is scrolled.</summary>
    private Vector2 offset;

    internal override void Draw()
    {
        var height = ListTop + FromTopRow.All.Sum(row => row.RowCount) * RowHeight;
        if (Toggle(5, 5, "From Top", ref Level.HasThingsFromTop, width: 100))
            Scroll(new GuiArea(X: 5, Y: 30, Width: 470, Height: 262), new Vector2(466, height), ref offset, DrawList);
        WindowButton(395, 295, "Back", EditorWindowId.Panel);
    }

    private void DrawList()
    {
        var y = ListTop;
        foreach (var row in FromTopRow.All)
            for (var i = 0; i < row.RowCount; i++)
            {
                var thing = Level.ThingsFromTop[row.Id + i];
                Toggle(5, y, row.NameOf(i), ref thing.IsOn, width: 90);
                PictureStack(97, y, row.PictureOf(i));
                if (thing.IsOn)
                    DrawFields(new FieldLine(left: 119, y), row, thing);
                y += RowHeight;
            }
    }

    private static void DrawFields(FieldLine line, FromTopRow row, FromTopSettings thing)
    {
        // With two counters there is less room for each field.
        var isFull = row.Counters == ShownCounters.Both;
        var counterWidth = isFull ? 30 : 40;

        line.Add("Count", labelWidth: 27, ref thing.Count, width: 20, maxLength: 3);
        // All things that come by matches have a number of matches here, not of moves. Only for drops the label says
        // so.
        var interval = row.Id == FromTopId.WaterDropByMatches ? "AutoMatch" : "Interval";
        line.Add(interval, labelWidth: 37, ref thing.Interval, width: isFull ? 34 : 56);
        // A thing has one of the two counters, both or none. Designers call the only one "Counter", whichever it is.
        if (isFull)
            line.Add("CountInObj", labelWidth: 48, ref thing.Counter, counterWidth);
        else if (row.Counters.HasFlag(ShownCounters.First))
            line.Add("Counter", labelWidth: 38, ref thing.Counter, counterWidth);
        if (row.Counters.HasFlag(ShownCounters.Second))
            line.Add("Counter", labelWidth: 38, ref thing.SecondCounter, counterWidth);
        if (row.HasColumn)
            line.Add("Column", labelWidth: 37, ref thing.Columns, width: isFull ? 38 : 66);
    }
}
