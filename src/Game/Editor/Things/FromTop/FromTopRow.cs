namespace Pelloria.Game;

/// <summary>
/// A row in the window for what enters from the top. A thing that comes in all colours has a row for each of them.
/// </summary>
/// <param name="Id">From <see cref="FromTopId"/>. The ids of further colours follow it.</param>
/// <param name="Name">What designers call it. A colour may follow (<see cref="ColourEndings"/>).</param>
/// <param name="Picture">"{c}" stands for the number of the colour.</param>
/// <param name="Counters">Which of its counters can be set.</param>
internal sealed record FromTopRow(int Id, string Name, string Picture, ShownCounters Counters, bool HasColumn = true)
{
    private const string ColourMark = "{c}";

    /// <summary>
    /// How the name goes on for each colour, in the spelling that designers know; null if it is the same for all.
    /// </summary>
    internal string[]? ColourEndings { get; private init; }

    internal int RowCount => Picture.Contains(ColourMark) ? EditorLevel.MaxColours : 1;

    /// <param name="row">From 0 on, also for a thing without colours.</param>
    internal string NameOf(int row) => Name + ColourEndings?[row];

    internal string PictureOf(int row) => Picture.Replace(ColourMark, TypedText.Text(row + 1));

    /// <summary>
    /// In the order of the window. The names are the designers' own: "Tin" is licorice, "Egg" a water drop, and
    /// "Yogurt" ice cream. "R" stands for any colour, "Auto" for things that come by matches in place of moves, and
    /// "-M" for several at once.
    /// </summary>
    internal static readonly FromTopRow[] All =
    [
        new(FromTopId.ColourBomb, "Rainbow", "butterflyMain", ShownCounters.None),
        new(FromTopId.Licorice, "Tin", "Licorice", ShownCounters.Second),
        new(FromTopId.LicoriceByMatches, "Tin Auto", "Licorice", ShownCounters.Second),
        new(FromTopId.StripeSide, "Stripe H R", "Candy_6_Stripe_Side", ShownCounters.First),
        new(FromTopId.StripesSideOfColour, "Stripe H", "Candy_{c}_Stripe_Side", ShownCounters.First),
        new(FromTopId.StripeUp, "Stripe V R", "Candy_6_Stripe_Up", ShownCounters.First),
        new(FromTopId.StripesUpOfColour, "Stripe V", "Candy_{c}_Stripe_Up", ShownCounters.First),
        new(FromTopId.Wrapper, "Wrap R", "Candy_6_Wrapper", ShownCounters.None),
        new(FromTopId.WrappersOfColour, "wrap", "Candy_{c}_Wrapper", ShownCounters.First),
        new(FromTopId.RocketSquare, "RocketBox R", "Candy_6_SqM", ShownCounters.First),
        new(FromTopId.RocketSquaresOfColour, "RocketBox", "Candy_{c}_SqM", ShownCounters.First),
        new(FromTopId.HoneyJars, "ClrBlst", "Candy_{c}_Blast", ShownCounters.Both)
        {
            ColourEndings = ["Blue", "Orng", "Prpl", "Ylow", "Gren", "Red", "Pnk"],
        },
        new(FromTopId.IceCreamCupOfColour, "Yogurt ", "Candy_{c}_Cherry", ShownCounters.None, HasColumn: false)
        {
            ColourEndings = ["B", "O", "C", "Y", "G", "R", "P"],
        },
        new(FromTopId.PartyPack, "Gift pack", "party-pack", ShownCounters.Both),
        new(FromTopId.WaterDrop, "Egg", "water-drop", ShownCounters.Second),
        new(FromTopId.WaterDropByMatches, "Egg Auto", "water-drop", ShownCounters.First),
        new(FromTopId.Counters, "Counter", "counter_{c}", ShownCounters.Both),
        new(FromTopId.CandyBags, "CandyBag", "candyBag{c}", ShownCounters.Second, HasColumn: false)
        {
            ColourEndings = ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"],
        },
        new(FromTopId.DoubleLicorice, "2 Layer Tin", "Licorice2", ShownCounters.None),
        new(FromTopId.DoubleLicoriceByMatches, "2  L  Tin Auto", "Licorice2", ShownCounters.First),
        new(FromTopId.Sweets, "BunchOf", "Candy_{c}", ShownCounters.First)
        {
            ColourEndings = ["Blue", "Orng", "Choclte", "Yellow", "Green", "Red", "Pink"],
        },
        new(FromTopId.BigCounters, "CounterBig", "counterBig_{c}", ShownCounters.First),
        new(FromTopId.PretzelJar, "PretzelJar", "pretzelJar", ShownCounters.First, HasColumn: false),
        new(FromTopId.Pretzel, "Pretzel", "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.PretzelByMatches, "Pretzel Auto", "pretzel", ShownCounters.First, HasColumn: false),
        new(FromTopId.Mysteries, "Mystery", "mysteryObj{c}", ShownCounters.First),
        new(FromTopId.Cage, "OpenClose", "openClose", ShownCounters.Second),
        new(FromTopId.SeveralIceCreamCups, "Yogurt-M", "Candy_{c}_Cherry", ShownCounters.First, HasColumn: false),
        new(FromTopId.SeveralDoubleLicorices, "2 Layer Tin-M", "Licorice2", ShownCounters.First, HasColumn: false),
        new(FromTopId.SeveralColourBombs, "Rainbow-M", "butterflyMain", ShownCounters.First, HasColumn: false),
        new(FromTopId.SeveralStripesSide, "Stripe H-M", "Candy_6_Stripe_Side", ShownCounters.First, HasColumn: false),
        new(FromTopId.SeveralStripesUp, "Stripe V-M", "Candy_6_Stripe_Up", ShownCounters.First, HasColumn: false),
        new(FromTopId.SeveralWrappers, "Wrap-M", "Candy_6_Wrapper", ShownCounters.First, HasColumn: false),
        // Designers know the two ovens by swapped names: "EMOpen" brings a shut one.
        new(FromTopId.ClosedOven, "EMOpen", "EMOpenClose-open", ShownCounters.None),
        new(FromTopId.OpenOven, "EMClose", "EMOpenClose", ShownCounters.None),
        new(FromTopId.DoughnutBox, "Dbl Counter", "double-counter", ShownCounters.None),
        new(FromTopId.Ingredient, "Ingredient", "Glass_02", ShownCounters.None),
        new(FromTopId.WrapperPlus, "Sqm-Rocket", "Candy_6_Wrapper_Plus", ShownCounters.None),
        new(FromTopId.GiftBoxes, "Gift", "giftPacking{c}", ShownCounters.Both),
        new(FromTopId.Pineapple, "Pineapple", "pineApple", ShownCounters.None),
        new(FromTopId.Keys, "Key", "Candy_{c}_key", ShownCounters.Second),
        new(FromTopId.PowerGenerators, "PowerGen", "PowerGenerator+Candy_{c}", ShownCounters.None),
        new(FromTopId.ShelledLicorices, "ColorShell", "ColorShell-{c}", ShownCounters.Second),
        new(FromTopId.GoodEgg, "EggPos", "positive-egg", ShownCounters.First),
    ];
}

/// <summary>
/// Which of the two numbers of a thing can be set. Mostly they are those that the game reads
/// (<see cref="FromTopCountedIds"/>); a few rows show what designers are used to.
/// </summary>
[Flags]
internal enum ShownCounters
{
    None = 0,

    /// <summary><see cref="FromTopSettings.Counter"/></summary>
    First = 1,

    /// <summary><see cref="FromTopSettings.SecondCounter"/></summary>
    Second = 2,
    Both = First | Second,
}
