namespace Pelloria.Game;

/// <summary>
/// The good surprises that mysteries and good bugs may bring, as rows for the windows of the level editor. Documents
/// have a number for each of them.
/// </summary>
internal static class GoodSurprises
{
    /// <summary>These numbers are from 0 to 89. Some of them are nothing.</summary>
    internal const int Numbers = 90;

    /// <summary>A number whose meaning depends on the list: for good bugs it is a gift box of any colour.</summary>
    internal const int PartyPackOfMysteries = 41;

    /// <summary>
    /// Eight surprises of a kind, with numbers in a row: one of any colour, then one of each. Bombs have the numbers 17
    /// for any colour, 18 for blue, and so on to 24 for pink.
    /// </summary>
    /// <param name="First">The number of the first one, as documents have it.</param>
    /// <param name="Picture">"{c}" stands for the number of the colour.</param>
    /// <param name="CountEnding">
    /// How the elements end that say how many of them come: "HcCount" for "blueHcCount". Empty if there are none.
    /// </param>
    private sealed record Family(int First, string Word, string Picture, string CountEnding = "");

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

    private static readonly Family[] Common =
    [
        new(First: 0, "Balloon", "Candy_{c}"),
        new(First: 9, "StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up"),
        new(First: 17, "Bomb", "Candy_{c}_Wrapper"),
        new(First: 33, "HonCom", "Candy_{c}_Blast", "HcCount"),
        new(First: 74, "StripeH", "Candy_{c}_Stripe_Side"),
        new(First: 82, "StripeV", "Candy_{c}_Stripe_Up"),
    ];

    private static readonly SurpriseRow RainbowBalloon = new(Id: 8, "Rainbow Balloon", "butterflyMain");

    internal static readonly SurpriseRow[] OfMysteries = InOrder(
        [.. Common, new(First: 66, "plus", "Candy_{c}_SqM")],
        RainbowBalloon,
        new(PartyPackOfMysteries, "Party Pack", "party-pack", "partypackCount")
    );

    internal static readonly SurpriseRow[] OfGoodBugs = InOrder(
        [
            .. Common,
            new(First: 41, "Gift", "giftPacking{c}", "GiftCount"),
            new(First: 49, "Key", "Candy_{c}_key"),
            new(First: 57, "RocketBox", "Candy_{c}_SqM"),
        ],
        RainbowBalloon
    );

    private static SurpriseRow[] InOrder(Family[] families, params SurpriseRow[] others) =>
        [.. families.SelectMany(RowsOf).Concat(others).OrderBy(row => row.Id)];

    private static IEnumerable<SurpriseRow> RowsOf(Family family)
    {
        for (var colour = 0; colour < ColourWords.Length; colour++)
        {
            var text = TextOf(ColourWords[colour], family.Word);
            // A surprise of any colour has no picture.
            var picture = colour == 0 ? "" : family.Picture.Replace("{c}", TypedText.Text(colour));
            var count =
                family.CountEnding.Length == 0 ? "" : SurpriseCountElements.Colours[colour] + family.CountEnding;
            yield return new SurpriseRow(family.First + colour, text, picture, count);
        }
    }

    /// <summary>What designers read: "Red Bomb". They know two of the words misspelt, so these stay.</summary>
    private static string TextOf(string colour, string word) =>
        $"{colour} {word}" switch
        {
            "Purple plus" => "Purpe plus",
            "Normal Key" => "Norma Key",
            // This one has its colour in the picture only.
            _ when word == "RocketBox" => word,
            var text => text,
        };
}
