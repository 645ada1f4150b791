using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for what enters from the top: which things, how many and how often.</summary>
public sealed partial class GameEditor
{
    /// <summary>The height of a row in the lists of many windows.</summary>
    private const float RowHeight = 25;

    /// <summary>A thing, or one thing in each colour.</summary>
    /// <param name="First">Its id (<see cref="FromTopId"/>), or that of the first colour.</param>
    /// <param name="Text">What it is called; several names with commas between them are for one colour each.</param>
    /// <param name="Counters">Which of its counters can be set.</param>
    /// <param name="Count">How many ids follow each other.</param>
    private sealed record FromTopRow(
        int First,
        string Text,
        string Picture,
        ShownCounters Counters,
        int Count = 1,
        bool HasColumn = true
    );

    /// <summary>With both counters, the first is the count that the thing shows.</summary>
    private enum ShownCounters
    {
        None,
        First,
        Second,
        Both,
    }

    /// <summary>In the order of the window. In pictures "{c}" stands for the number of the colour.</summary>
    private static readonly FromTopRow[] FromTopRows =
    [
        new(FromTopId.ColourBomb, "Rainbow", "butterflyMain", ShownCounters.None),
        new(FromTopId.Licorice, "Tin", "Licorice", ShownCounters.Second),
        new(FromTopId.LicoriceByMatches, "Tin Auto", "Licorice", ShownCounters.Second),
        new(FromTopId.StripeSide, "Stripe H R", "Candy_6_Stripe_Side", ShownCounters.First),
        new(FromTopId.StripesSideOfColour, "Stripe H", "Candy_{c}_Stripe_Side", ShownCounters.First, Count: Colours),
        new(FromTopId.StripeUp, "Stripe V R", "Candy_6_Stripe_Up", ShownCounters.First),
        new(FromTopId.StripesUpOfColour, "Stripe V", "Candy_{c}_Stripe_Up", ShownCounters.First, Count: Colours),
        new(FromTopId.Wrapper, "Wrap R", "Candy_6_Wrapper", ShownCounters.None),
        new(FromTopId.WrappersOfColour, "wrap", "Candy_{c}_Wrapper", ShownCounters.First, Count: Colours),
        new(FromTopId.RocketSquare, "RocketBox R", "Candy_6_SqM", ShownCounters.First),
        new(FromTopId.RocketSquaresOfColour, "RocketBox", "Candy_{c}_SqM", ShownCounters.First, Count: Colours),
        new(FromTopId.HoneyJars, "ClrBlstBlue,ClrBlstOrng,ClrBlstPrpl,ClrBlstYlow,ClrBlstGren,ClrBlstRed,ClrBlstPnk", "Candy_{c}_Blast", ShownCounters.Both, Count: Colours),
        new(FromTopId.IceCreamCupOfColour, "Yogurt B,Yogurt O,Yogurt C,Yogurt Y,Yogurt G,Yogurt R,Yogurt P", "Candy_{c}_Cherry", ShownCounters.None, Count: Colours, HasColumn: false),
        new(FromTopId.PartyPack, "Gift pack", "party-pack", ShownCounters.Both),
        new(FromTopId.WaterDrop, "Egg", "water-drop", ShownCounters.Second),
        new(FromTopId.WaterDropByMatches, "Egg Auto", "water-drop", ShownCounters.First),
        new(FromTopId.Counters, "Counter", "counter_{c}", ShownCounters.Both, Count: Colours),
        new(FromTopId.CandyBags, "CandyBagBlue,CandyBagOrange,CandyBagPurple,CandyBagYellow,CandyBagGreen,CandyBagRed,CandyBagPink", "candyBag{c}", ShownCounters.Second, Count: Colours, HasColumn: false),
        new(FromTopId.DoubleLicorice, "2 Layer Tin", "Licorice2", ShownCounters.None),
        new(FromTopId.DoubleLicoriceByMatches, "2  L  Tin Auto", "Licorice2", ShownCounters.First),
        new(FromTopId.Sweets, "BunchOfBlue,BunchOfOrng,BunchOfChoclte,BunchOfYellow,BunchOfGreen,BunchOfRed,BunchOfPink", "Candy_{c}", ShownCounters.First, Count: Colours),
        new(FromTopId.BigCounters, "CounterBig", "counterBig_{c}", ShownCounters.First, Count: Colours),
        new(FromTopId.PretzelJar, "PretzelJar", "pretzelJar", ShownCounters.First, HasColumn: false),
        new(FromTopId.Pretzel, "Pretzel", "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.PretzelByMatches, "Pretzel Auto", "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.Mysteries, "Mystery", "mysteryObj{c}", ShownCounters.First, Count: Colours),
        new(FromTopId.Cage, "OpenClose", "openClose", ShownCounters.Second),
        new(FromTopId.IceCreamCups, "Yogurt-M", "Candy_{c}_Cherry", ShownCounters.First, Count: Colours, HasColumn: false),
        new(FromTopId.DoubleLicorices, "2 Layer Tin-M", "Licorice2", ShownCounters.First, HasColumn: false),
        new(FromTopId.ColourBombs, "Rainbow-M", "butterflyMain", ShownCounters.First, HasColumn: false),
        new(FromTopId.StripesSide, "Stripe H-M", "Candy_6_Stripe_Side", ShownCounters.First, HasColumn: false),
        new(FromTopId.StripesUp, "Stripe V-M", "Candy_6_Stripe_Up", ShownCounters.First, HasColumn: false),
        new(FromTopId.Wrappers, "Wrap-M", "Candy_6_Wrapper", ShownCounters.First, HasColumn: false),
        new(FromTopId.OvenOpen, "EMOpen", "EMOpenClose-open", ShownCounters.None),
        new(FromTopId.OvenClosed, "EMClose", "EMOpenClose", ShownCounters.None),
        new(FromTopId.DoughnutBox, "Dbl Counter", "double-counter", ShownCounters.None),
        new(FromTopId.Ingredient, "Ingredient", "Glass_02", ShownCounters.None),
        new(FromTopId.WrapperPlus, "Sqm-Rocket", "Candy_6_Wrapper_Plus", ShownCounters.None),
        new(FromTopId.GiftBoxes, "Gift", "giftPacking{c}", ShownCounters.Both, Count: Colours),
        new(FromTopId.Pineapple, "Pineapple", "pineApple", ShownCounters.None),
        new(FromTopId.Keys, "Key", "Candy_{c}_key", ShownCounters.Second, Count: Colours),
        new(FromTopId.PowerGenerators, "PowerGen", "PowerGenerator+Candy_{c}", ShownCounters.None, Count: Colours),
        new(FromTopId.ShelledLicorices, "ColorShell", "ColorShell-{c}", ShownCounters.Second, Count: Colours),
        new(FromTopId.GoodEgg, "EggPos", "positive-egg", ShownCounters.First),
    ];

    private Vector2 fromTopScroll;

    private void FromTopWindow()
    {
        if (Toggle(5, 5, 100, ref HasThingsFromTop, "From Top"))
            Scroll(
                new GuiArea(5, 30, 470, 262),
                new Vector2(466, ListTop + FromTopRows.Sum(row => row.Count) * RowHeight),
                ref fromTopScroll,
                FromTopList
            );
        if (Press(395, 295, 80, "Back"))
            OpenPanel();
    }

    /// <summary>Room above the first row.</summary>
    private const float ListTop = 15;

    private void FromTopList()
    {
        var y = ListTop;
        foreach (var row in FromTopRows)
        {
            var names = row.Text.Split(',');
            for (var i = 0; i < row.Count; i++)
            {
                var isOn = Toggle(5, y, 90, ComesFromTop, row.First + i, names[i % names.Length]);
                Pictures(97, y, row.Picture.Replace("{c}", Text(i + 1)));
                if (isOn)
                    FromTopFields(row, row.First + i, y);
                y += RowHeight;
            }
        }
    }

    private void FromTopFields(FromTopRow row, int id, float y)
    {
        // All fields stand beside each other; with both counters there is less room for each.
        var (x, isTight) = (119f, row.Counters == ShownCounters.Both);
        Add("Count", 27, TopCounts, 20, 3);
        Add(id == FromTopId.WaterDropByMatches ? "AutoMatch" : "Interval", 37, TopIntervals, isTight ? 34 : 56);
        if (row.Counters is ShownCounters.First or ShownCounters.Both)
            Add(isTight ? "CountInObj" : "Counter", isTight ? 48 : 38, TopCounters, isTight ? 30 : 40);
        if (row.Counters is ShownCounters.Second or ShownCounters.Both)
            Add("Counter", 38, SecondTopCounters, isTight ? 30 : 40);
        if (row.HasColumn)
            Add("Column", 37, TopColumns, isTight ? 38 : 66);

        void Add(string label, float labelWidth, List<string> texts, float width, int most = 93)
        {
            Label(x, y, labelWidth, label);
            Field(x + labelWidth, y, width, texts, id, most);
            x += labelWidth + width + 3;
        }
    }
}
