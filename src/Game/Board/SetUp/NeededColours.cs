namespace Pelloria.Game;

/// <summary>Finds the colours without which a level could not be won, or a thing on its board not be filled.</summary>
public sealed class NeededColours : PartOfBoard
{
    /// <summary>
    /// Things that enter from the top and collect sweets of their colour. Each stands for the seven ids of its colours.
    /// </summary>
    private static readonly int[] ColouredFromTop =
    [
        FromTopId.HoneyJars,
        FromTopId.Mysteries,
        FromTopId.SeveralIceCreamCups,
        FromTopId.IceBags,
    ];

    /// <summary>The same for what stands on the board at the start.</summary>
    private static readonly int[] ColouredOnBoard =
    [
        LevelId.Sweets,
        LevelId.HoneyJars,
        LevelId.WrapperPluses,
        LevelId.WantedColours,
        LevelId.CandyBags,
        LevelId.JellyMonsters,
        LevelId.IceBags,
    ];

    private readonly List<int> needed = [];

    /// <summary>In the order in which they were found.</summary>
    internal IReadOnlyList<int> All => needed;

    internal void Find(LevelDocument document)
    {
        needed.Clear();
        foreach (var order in Board.Goals.Orders)
            if (SweetCounts.ColourOf(order) is { } colour)
                Need(colour);
        foreach (var id in Board.FromTopRules.Ids)
            NeedColourOf(id, ColouredFromTop);
        foreach (var id in document.ThingIds().SelectMany(row => row))
            NeedColourOf(id, ColouredOnBoard);
        foreach (var number in ColoursOfLargeThings(document))
            if (number is >= 1 and <= ColourBag.ColourCount)
                Need(number);
    }

    /// <summary>Nobody could fill a cake, a plate or a honeycomb whose colour never comes, or hurt a boss.</summary>
    private IEnumerable<int> ColoursOfLargeThings(LevelDocument document) =>
    [
        .. Board.Rings.ColoursInRings, .. Board.BigBombRings.ColoursInBombs, .. Board.Boss.Colours,
        .. document.Texts("JamSliceColor", [], ';').SelectMany(plate => plate.Split(',')).Select(colour => colour.ToIntOrDefault(0)),
        .. document.Ints("ShapedHCColor", []),
    ];

    private void NeedColourOf(int id, int[] families)
    {
        foreach (var first in families)
            if (id >= first && id < first + ColourBag.ColourCount)
                Need(id - first + 1);
    }

    private void Need(int colour) => needed.AddOnce(colour);
}
