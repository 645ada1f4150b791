using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for what enters from the top: which things, how many and how often.</summary>
public sealed partial class GameEditor
{
    /// <summary>A row of the list, or a row for each colour of a thing.</summary>
    /// <param name="Id">From <see cref="FromTopId"/>. The ids of further colours follow it.</param>
    /// <param name="Names">A name for each colour, or a single one.</param>
    /// <param name="Picture">"{c}" stands for the number of the colour.</param>
    /// <param name="Counters">Which of its counters can be set.</param>
    private sealed record FromTopRow(
        int Id,
        string[] Names,
        string Picture,
        ShownCounters Counters,
        bool HasColours = false,
        bool HasColumn = true
    )
    {
        internal int RowCount => HasColours ? Colours : 1;
    }

    /// <summary>With both counters, the first is the count that the thing shows.</summary>
    private enum ShownCounters
    {
        None,
        First,
        Second,
        Both,
    }

    /// <summary>In the order of the window.</summary>
    private static readonly FromTopRow[] FromTopRows =
    [
        new(FromTopId.ColourBomb, ["Rainbow"], "butterflyMain", ShownCounters.None),
        new(FromTopId.Licorice, ["Tin"], "Licorice", ShownCounters.Second),
        new(FromTopId.LicoriceByMatches, ["Tin Auto"], "Licorice", ShownCounters.Second),
        new(FromTopId.StripeSide, ["Stripe H R"], "Candy_6_Stripe_Side", ShownCounters.First),
        new(FromTopId.StripesSideOfColour, ["Stripe H"], "Candy_{c}_Stripe_Side", ShownCounters.First, HasColours: true),
        new(FromTopId.StripeUp, ["Stripe V R"], "Candy_6_Stripe_Up", ShownCounters.First),
        new(FromTopId.StripesUpOfColour, ["Stripe V"], "Candy_{c}_Stripe_Up", ShownCounters.First, HasColours: true),
        new(FromTopId.Wrapper, ["Wrap R"], "Candy_6_Wrapper", ShownCounters.None),
        new(FromTopId.WrappersOfColour, ["wrap"], "Candy_{c}_Wrapper", ShownCounters.First, HasColours: true),
        new(FromTopId.RocketSquare, ["RocketBox R"], "Candy_6_SqM", ShownCounters.First),
        new(FromTopId.RocketSquaresOfColour, ["RocketBox"], "Candy_{c}_SqM", ShownCounters.First, HasColours: true),
        new(FromTopId.HoneyJars, ["ClrBlstBlue", "ClrBlstOrng", "ClrBlstPrpl", "ClrBlstYlow", "ClrBlstGren", "ClrBlstRed", "ClrBlstPnk"], "Candy_{c}_Blast", ShownCounters.Both, HasColours: true),
        new(FromTopId.IceCreamCupOfColour, ["Yogurt B", "Yogurt O", "Yogurt C", "Yogurt Y", "Yogurt G", "Yogurt R", "Yogurt P"], "Candy_{c}_Cherry", ShownCounters.None, HasColours: true, HasColumn: false),
        new(FromTopId.PartyPack, ["Gift pack"], "party-pack", ShownCounters.Both),
        new(FromTopId.WaterDrop, ["Egg"], "water-drop", ShownCounters.Second),
        new(FromTopId.WaterDropByMatches, ["Egg Auto"], "water-drop", ShownCounters.First),
        new(FromTopId.Counters, ["Counter"], "counter_{c}", ShownCounters.Both, HasColours: true),
        new(FromTopId.CandyBags, ["CandyBagBlue", "CandyBagOrange", "CandyBagPurple", "CandyBagYellow", "CandyBagGreen", "CandyBagRed", "CandyBagPink"], "candyBag{c}", ShownCounters.Second, HasColours: true, HasColumn: false),
        new(FromTopId.DoubleLicorice, ["2 Layer Tin"], "Licorice2", ShownCounters.None),
        new(FromTopId.DoubleLicoriceByMatches, ["2  L  Tin Auto"], "Licorice2", ShownCounters.First),
        new(FromTopId.Sweets, ["BunchOfBlue", "BunchOfOrng", "BunchOfChoclte", "BunchOfYellow", "BunchOfGreen", "BunchOfRed", "BunchOfPink"], "Candy_{c}", ShownCounters.First, HasColours: true),
        new(FromTopId.BigCounters, ["CounterBig"], "counterBig_{c}", ShownCounters.First, HasColours: true),
        new(FromTopId.PretzelJar, ["PretzelJar"], "pretzelJar", ShownCounters.First, HasColumn: false),
        new(FromTopId.Pretzel, ["Pretzel"], "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.PretzelByMatches, ["Pretzel Auto"], "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.Mysteries, ["Mystery"], "mysteryObj{c}", ShownCounters.First, HasColours: true),
        new(FromTopId.Cage, ["OpenClose"], "openClose", ShownCounters.Second),
        new(FromTopId.IceCreamCups, ["Yogurt-M"], "Candy_{c}_Cherry", ShownCounters.First, HasColours: true, HasColumn: false),
        new(FromTopId.DoubleLicorices, ["2 Layer Tin-M"], "Licorice2", ShownCounters.First, HasColumn: false),
        new(FromTopId.ColourBombs, ["Rainbow-M"], "butterflyMain", ShownCounters.First, HasColumn: false),
        new(FromTopId.StripesSide, ["Stripe H-M"], "Candy_6_Stripe_Side", ShownCounters.First, HasColumn: false),
        new(FromTopId.StripesUp, ["Stripe V-M"], "Candy_6_Stripe_Up", ShownCounters.First, HasColumn: false),
        new(FromTopId.Wrappers, ["Wrap-M"], "Candy_6_Wrapper", ShownCounters.First, HasColumn: false),
        new(FromTopId.OvenOpen, ["EMOpen"], "EMOpenClose-open", ShownCounters.None),
        new(FromTopId.OvenClosed, ["EMClose"], "EMOpenClose", ShownCounters.None),
        new(FromTopId.DoughnutBox, ["Dbl Counter"], "double-counter", ShownCounters.None),
        new(FromTopId.Ingredient, ["Ingredient"], "Glass_02", ShownCounters.None),
        new(FromTopId.WrapperPlus, ["Sqm-Rocket"], "Candy_6_Wrapper_Plus", ShownCounters.None),
        new(FromTopId.GiftBoxes, ["Gift"], "giftPacking{c}", ShownCounters.Both, HasColours: true),
        new(FromTopId.Pineapple, ["Pineapple"], "pineApple", ShownCounters.None),
        new(FromTopId.Keys, ["Key"], "Candy_{c}_key", ShownCounters.Second, HasColours: true),
        new(FromTopId.PowerGenerators, ["PowerGen"], "PowerGenerator+Candy_{c}", ShownCounters.None, HasColours: true),
        new(FromTopId.ShelledLicorices, ["ColorShell"], "ColorShell-{c}", ShownCounters.Second, HasColours: true),
        new(FromTopId.GoodEgg, ["EggPos"], "positive-egg", ShownCounters.First),
    ];

    /// <summary>Room above the first row.</summary>
    private const float ListTop = 15;

    private Vector2 fromTopScroll;

    private void FromTopWindow()
    {
        var height = ListTop + FromTopRows.Sum(row => row.RowCount) * RowHeight;
        if (Toggle(5, 5, "From Top", ref HasThingsFromTop, width: 100))
            Scroll(new GuiArea(5, 30, 470, 262), new Vector2(466, height), ref fromTopScroll, FromTopList);
        if (Press(395, 295, "Back"))
            OpenPanel();
    }

    private void FromTopList()
    {
        var y = ListTop;
        foreach (var row in FromTopRows)
            for (var i = 0; i < row.RowCount; i++)
            {
                var thing = ThingsFromTop[row.Id + i];
                var name = row.Names.Length > 1 ? row.Names[i] : row.Names[0];
                Toggle(5, y, name, ref thing.IsOn, width: 90);
                Pictures(97, y, row.Picture.Replace("{c}", Text(i + 1)));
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
