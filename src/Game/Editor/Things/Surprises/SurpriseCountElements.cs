namespace Pelloria.Game;

/// <summary>
/// The elements of documents with a count for a surprise. The game heeds two kinds: how many sweets a honey jar takes,
/// and in "partypackCount" how many hits a gift box takes. Most surprises have one for each colour, such as
/// "blueHcCount" for blue honey jars.
/// </summary>
internal static class SurpriseCountElements
{
    /// <summary>
    /// How the names of elements begin that stand for a colour. The first is for surprises of any colour.
    /// </summary>
    internal static readonly string[] Colours =
    [
        "normal",
        "blue",
        "orange",
        "purple",
        "yellow",
        "green",
        "red",
        "pink",
    ];

    private const string PartyPacks = "partypackCount";

    private static readonly string[] HoneyJars = ForEachColour("HcCount");

    internal static readonly string[] GiftBoxes = ForEachColour("GiftCount");

    internal static readonly string[] OfMysteries = [.. HoneyJars, PartyPacks];

    /// <summary>In the order of the document.</summary>
    internal static readonly string[] OfGoodBugs =
    [
        .. ForEachColour("MoveCount"),
        .. HoneyJars,
        PartyPacks,
        .. GiftBoxes,
        .. ForEachColour("TimeCount"),
    ];

    /// <summary>
    /// Writes those of the counts that the designer has set. Good bugs and mysteries share some of them: these are
    /// written once.
    /// </summary>
    /// <param name="elements"><see cref="OfMysteries"/> or <see cref="OfGoodBugs"/>.</param>
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, string[] elements)
    {
        foreach (var element in elements)
        {
            var isWritten = document.Root.Element(element) is not null;
            if (!isWritten && level.SurpriseCount(element) is { } count)
                document.Add(element, count);
        }
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // These include all elements of mysteries.
        foreach (var element in OfGoodBugs.Where(document.Has))
            level.SurpriseCounts[element] = document.GetText(element);
    }

    private static string[] ForEachColour(string ending) => [.. Colours.Select(colour => colour + ending)];
}
