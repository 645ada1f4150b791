using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which things enter from the top, how many and how often.</summary>
public sealed partial class GameEditor
{
    private const float RowHeight = 25;

    /// <summary>In the order of the list. "{colour}" stands for the name of the colour, "{c}" in pictures for its number.</summary>
    private static readonly FromTopRow[] FromTopRows =
    [
        new(0, 1, "Rainbow", "butterflyMain", ShownCounters.None), new(1, 1, "Tin", "Licorice", ShownCounters.Second), new(63, 1, "Tin Auto", "Licorice", ShownCounters.Second),
        new(5, 1, "Stripe H R", "Candy_6_Stripe_Side", ShownCounters.First), new(123, 7, "Stripe H", "Candy_{c}_Stripe_Side", ShownCounters.First),
        new(6, 1, "Stripe V R", "Candy_6_Stripe_Up", ShownCounters.First), new(130, 7, "Stripe V", "Candy_{c}_Stripe_Up", ShownCounters.First),
        new(7, 1, "Wrap R", "Candy_6_Wrapper", ShownCounters.None), new(137, 7, "wrap", "Candy_{c}_Wrapper", ShownCounters.First), new(122, 1, "RocketBox R", "Candy_6_SqM", ShownCounters.First),
        new(144, 7, "RocketBox", "Candy_{c}_SqM", ShownCounters.First),
        new(12, 7, "ClrBlstBlue,ClrBlstOrng,ClrBlstPrpl,ClrBlstYlow,ClrBlstGren,ClrBlstRed,ClrBlstPnk", "Candy_{c}_Blast", ShownCounters.Both),
        new(45, 7, "Yogurt B,Yogurt O,Yogurt C,Yogurt Y,Yogurt G,Yogurt R,Yogurt P", "Candy_{c}_Cherry", ShownCounters.None, HasColumn: false),
        new(52, 1, "Gift pack", "party-pack", ShownCounters.Both), new(61, 1, "Egg", "water-drop", ShownCounters.Second), new(62, 1, "Egg Auto", "water-drop", ShownCounters.First),
        new(64, 7, "Counter", "counter_{c}", ShownCounters.Both),
        new(71, 7, "CandyBagBlue,CandyBagOrange,CandyBagPurple,CandyBagYellow,CandyBagGreen,CandyBagRed,CandyBagPink", "candyBag{c}", ShownCounters.Second, HasColumn: false),
        new(78, 1, "2 Layer Tin", "Licorice2", ShownCounters.None), new(79, 1, "2  L  Tin Auto", "Licorice2", ShownCounters.First),
        new(80, 7, "BunchOfBlue,BunchOfOrng,BunchOfChoclte,BunchOfYellow,BunchOfGreen,BunchOfRed,BunchOfPink", "Candy_{c}", ShownCounters.First),
        new(87, 7, "CounterBig", "counterBig_{c}", ShownCounters.First), new(94, 1, "PretzelJar", "pretzelJar", ShownCounters.First, HasColumn: false),
        new(95, 1, "Pretzel", "pretzel", ShownCounters.First, HasColumn: false), new(96, 1, "Pretzel Auto", "pretzel", ShownCounters.First, HasColumn: false),
        new(19, 7, "Mystery", "mysteryObj{c}", ShownCounters.First), new(26, 1, "OpenClose", "openClose", ShownCounters.Second),
        new(27, 7, "Yogurt-M", "Candy_{c}_Cherry", ShownCounters.First, HasColumn: false), new(8, 1, "2 Layer Tin-M", "Licorice2", ShownCounters.First, HasColumn: false),
        new(11, 1, "Rainbow-M", "butterflyMain", ShownCounters.First, HasColumn: false), new(34, 1, "Stripe H-M", "Candy_6_Stripe_Side", ShownCounters.First, HasColumn: false),
        new(35, 1, "Stripe V-M", "Candy_6_Stripe_Up", ShownCounters.First, HasColumn: false), new(36, 1, "Wrap-M", "Candy_6_Wrapper", ShownCounters.First, HasColumn: false),
        new(38, 1, "EMOpen", "EMOpenClose-open", ShownCounters.None), new(39, 1, "EMClose", "EMOpenClose", ShownCounters.None), new(97, 1, "Dbl Counter", "double-counter", ShownCounters.None),
        new(98, 1, "Ingredient", "Glass_02", ShownCounters.None), new(99, 1, "Sqm-Rocket", "Candy_6_Wrapper_Plus", ShownCounters.None), new(100, 7, "Gift", "giftPacking{c}", ShownCounters.Both),
        new(107, 1, "Pineapple", "pineApple", ShownCounters.None), new(108, 7, "Key", "Candy_{c}_key", ShownCounters.Second), new(115, 7, "PowerGen", "PowerGenerator+Candy_{c}", ShownCounters.None),
        new(151, 7, "ColorShell", "ColorShell-{c}", ShownCounters.Second), new(158, 1, "EggPos", "positive-egg", ShownCounters.First),
    ];

    private Vector2 fromTopScroll;

    /// <summary>Which counters a thing has; with both, the first is the count that it shows.</summary>
    private enum ShownCounters
    {
        None,
        First,
        Second,
        Both,
    }

    private void FromTopWindow()
    {
        if (Toggle(5, 5, 100, ref HasThingsFromTop, "From Top"))
            Scroll(new GuiArea(5, 30, 470, 262), new Vector2(466, 15 + FromTopRows.Sum(row => row.Count) * RowHeight), ref fromTopScroll, FromTopList);
        if (Press(395, 295, 80, "Back")) OpenPanel();
    }

    private void FromTopList()
    {
        var y = 15f;
        foreach (var row in FromTopRows)
        {
            for (var i = 0; i < row.Count; i++, y += RowHeight)
            {
                var names = row.Text.Split(',');
                var isOn = Toggle(5, y, 90, ComesFromTop, row.First + i, names[i % names.Length]);
                Pictures(97, y, row.Picture.Replace("{c}", Text(i + 1)));
                if (isOn) FromTopFields(row, row.First + i, y);
            }
        }
    }

    private void FromTopFields(FromTopRow row, int id, float y)
    {
        // All fields fit beside each other; with both counters there is less room for each.
        var (x, isTight) = (119f, row.Counters == ShownCounters.Both);
        void Add(string label, float labelWidth, List<string> texts, float width, int most = 93)
        {
            Label(x, y, labelWidth, label);
            Field(x + labelWidth, y, width, texts, id, most);
            x += labelWidth + width + 3;
        }

        Add("Count", 27, TopCounts, 20, 3);
        Add(id == FromTopId.WaterDropByMatches ? "AutoMatch" : "Interval", 37, TopIntervals, isTight ? 34 : 56);
        if (row.Counters is ShownCounters.First or ShownCounters.Both) Add(isTight ? "CountInObj" : "Counter", isTight ? 48 : 38, TopCounters, isTight ? 30 : 40);
        if (row.Counters is ShownCounters.Second or ShownCounters.Both) Add("Counter", 38, SecondTopCounters, isTight ? 30 : 40);
        if (row.HasColumn) Add("Column", 37, TopColumns, isTight ? 38 : 66);
    }

    private sealed record FromTopRow(int First, int Count, string Text, string Picture, ShownCounters Counters, bool HasColumn = true);
}
