namespace Pelloria.Game;

/// <summary>
/// The elements of documents that say how many of a surprise come, or how many hits it takes. Most surprises have one
/// for each colour, such as "blueHcCount" for blue honey jars.
/// </summary>
internal static class SurpriseCountElements
{
    private const string PartyPacks = "partypackCount";

    private static readonly string[] HoneyJars = ForEachColour("HcCount");

    internal static readonly string[] GiftBoxes = ForEachColour("GiftCount");

    internal static readonly string[] OfMysteries = [.. HoneyJars, PartyPacks];

    /// <summary>In the order of the document. There are no others.</summary>
    internal static readonly string[] OfGoodBugs =
    [
        .. ForEachColour("MoveCount"),
        .. HoneyJars,
        PartyPacks,
        .. GiftBoxes,
        .. ForEachColour("TimeCount"),
    ];

    internal static string[] All => OfGoodBugs;

    private static string[] ForEachColour(string ending) => [.. LevelReader.Colours.Select(colour => colour + ending)];
}
