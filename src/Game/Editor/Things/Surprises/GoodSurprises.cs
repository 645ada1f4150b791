namespace Pelloria.Game;

/// <summary>
/// The good surprises that mysteries and good bugs may bring, as rows for the windows of the level editor. Documents
/// have a number for each of them.
/// </summary>
internal static class GoodSurprises
{
    /// <summary>These numbers are from 0 to 89. Some of them are nothing.</summary>
    internal const int IdCount = 90;

    /// <summary>
    /// The game makes a gift box of this number for both. Only the window for mysteries calls it a party pack.
    /// </summary>
    internal const int PartyPackOfMysteries = 41,
        FirstGiftOfGoodBugs = 41;

    /// <summary>
    /// Eight surprises of a kind, with numbers in a row: one of any colour, then one of each. Bombs have the numbers 17
    /// for any colour, 18 for blue, and so on to 24 for pink.
    /// </summary>
    /// <param name="First">The number of the first one, as documents have it.</param>
    /// <param name="Text">What designers read. "{colour}" stands for "Blue" and the like.</param>
    /// <param name="Picture">"{c}" stands for the number of the colour.</param>
    /// <param name="CountEnding">
    /// How the elements end that say how many sweets or hits they take: "HcCount" for "blueHcCount". Empty if there are
    /// none.
    /// </param>
    private sealed record Family(int First, string Text, string Picture, string CountEnding = "")
    {
        /// <param name="colour">0 for any.</param>
        internal SurpriseRow RowOf(int colour)
        {
            var text = Text.Replace("{colour}", ColourWords[colour]);
            // A surprise of any colour has no picture.
            var picture = colour == 0 ? "" : Picture.Replace("{c}", TypedText.Text(colour));
            var count = CountEnding.Length == 0 ? "" : SurpriseCountElements.Colours[colour] + CountEnding;
            return new SurpriseRow(First + colour, Misspelt.GetValueOrDefault(text, text), picture, count);
        }
    }

    private static readonly string[] ColourWords =
    [
        "Normal",
        "Blue",
        "Orange",
        "Purple",
        "Yellow",
        "Green",
        "Red",
        "Pink",
    ];

    /// <summary>Texts that designers have known for years in another spelling.</summary>
    private static readonly Dictionary<string, string> Misspelt = new()
    {
        ["Purple plus"] = "Purpe plus",
        ["Normal Key"] = "Norma Key",
    };

    /// <summary>What both may bring.</summary>
    private static readonly Family[] Common =
    [
        new(First: 0, "{colour} Balloon", "Candy_{c}"),
        new(First: 9, "{colour} StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up"),
        new(First: 17, "{colour} Bomb", "Candy_{c}_Wrapper"),
        new(First: 33, "{colour} HonCom", "Candy_{c}_Blast", "HcCount"),
        new(First: 74, "{colour} StripeH", "Candy_{c}_Stripe_Side"),
        new(First: 82, "{colour} StripeV", "Candy_{c}_Stripe_Up"),
    ];

    private static readonly SurpriseRow RainbowBalloon = new(Id: 8, "Rainbow Balloon", "butterflyMain");

    internal static readonly SurpriseRow[] OfMysteries = InOrder(
        [.. Common, new(First: 66, "{colour} plus", "Candy_{c}_SqM")],
        RainbowBalloon,
        new(PartyPackOfMysteries, "Party Pack", "party-pack", "partypackCount")
    );

    internal static readonly SurpriseRow[] OfGoodBugs = InOrder(
        [
            .. Common,
            new(FirstGiftOfGoodBugs, "{colour} Gift", "giftPacking{c}", "GiftCount"),
            new(First: 49, "{colour} Key", "Candy_{c}_key"),
            // The picture shows the colour.
            new(First: 57, "RocketBox", "Candy_{c}_SqM"),
        ],
        RainbowBalloon
    );

    private static SurpriseRow[] InOrder(Family[] families, params SurpriseRow[] others)
    {
        var rows = families.SelectMany(family => Enumerable.Range(0, ColourWords.Length).Select(family.RowOf));
        return [.. rows.Concat(others).OrderBy(row => row.Id)];
    }
}
