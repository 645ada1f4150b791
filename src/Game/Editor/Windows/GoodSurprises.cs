namespace Pelloria.Game;

/// <summary>
/// The good surprises that mysteries and good bugs may bring, as rows for the windows of the level editor. Documents
/// have a number for each of them.
/// </summary>
internal static class GoodSurprises
{
    /// <summary>These numbers are from 0 to 89. Some of them are nothing.</summary>
    internal const int Numbers = 90;

    /// <summary>For good bugs the same number is a gift box.</summary>
    internal const int PartyPackOfMysteries = 41;

    /// <summary>Eight surprises of a kind, with numbers in a row: one of any colour, then one of each.</summary>
    /// <param name="First">The number of the first one.</param>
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
        new(0, "Balloon", "Candy_{c}"),
        new(9, "StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up"),
        new(17, "Bomb", "Candy_{c}_Wrapper"),
        new(33, "HonCom", "Candy_{c}_Blast", "HcCount"),
        new(74, "StripeH", "Candy_{c}_Stripe_Side"),
        new(82, "StripeV", "Candy_{c}_Stripe_Up"),
    ];

    private static readonly SurpriseRow RainbowBalloon = new(8, "Rainbow Balloon", "butterflyMain");

    internal static readonly SurpriseRow[] OfMysteries = InOrder(
        [.. Common, new(66, "plus", "Candy_{c}_SqM")],
        RainbowBalloon,
        new(PartyPackOfMysteries, "Party Pack", "party-pack", "partypackCount")
    );

    internal static readonly SurpriseRow[] OfGoodBugs = InOrder(
        [
            .. Common,
            new(41, "Gift", "giftPacking{c}", "GiftCount"),
            new(49, "Key", "Candy_{c}_key"),
            new(57, "RocketBox", "Candy_{c}_SqM"),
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

    /// <summary>Two misspelt words are kept, for designers know them so.</summary>
    private static string TextOf(string colour, string word) =>
        $"{colour} {word}" switch
        {
            "Purple plus" => "Purpe plus",
            "Normal Key" => "Norma Key",
            _ => word == "RocketBox" ? word : $"{colour} {word}",
        };
}
