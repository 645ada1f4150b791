namespace Pelloria.Game;

/// <summary>Finds the colours without which a level could not be won, or a thing on its board not be filled.</summary>
public sealed class NeededColours : BoardPart
{
    /// <summary>
    /// Things that enter from the top and need sweets of their colour, to match with or to collect. Each stands for the
    /// seven ids of its colours.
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

    /// <summary>Called once the orders, the boss and the large things of the level are read.</summary>
    internal void Find(LevelDocument document)
    {
        needed.Clear();
        foreach (var order in Board.Goals.Orders)
            if (OrderId.SweetColour(order) is { } colour)
                Add(colour);
        foreach (var id in Board.FromTopRules.Ids)
            AddColourOf(id, ColouredFromTop);
        foreach (var id in document.GetThingIds().SelectMany(row => row))
            AddColourOf(id, ColouredOnBoard);

        // Nobody could fill a cake, a plate or a honeycomb whose colour never comes, or hurt a boss.
        AddAll(Board.CakeBoxes.ColoursInBoxes);
        AddAll(Board.SlottedBombs.ColoursInBombs);
        AddAll(Board.Boss.Colours);
        AddAll(ColoursOfJam(document));
        AddAll(document.GetInts("ShapedHCColor", []));
    }

    /// <summary>Levels write the colours of each plate with commas, and a semicolon between two plates.</summary>
    private static IEnumerable<int> ColoursOfJam(LevelDocument document) =>
        document
            .GetTexts("JamSliceColor", [], ';')
            .SelectMany(plate => plate.Split(','))
            .Select(text => text.ToIntOrDefault(0));

    /// <summary>Adds the colour of an id, if it is one of the seven of such a thing.</summary>
    /// <param name="firstIds">The ids of colour 1.</param>
    private void AddColourOf(int id, int[] firstIds)
    {
        foreach (var first in firstIds)
            if (id >= first && id < first + ColourBag.ColourCount)
                Add(id - first + 1);
    }

    /// <summary>Levels may write numbers that are no colours. These are left out.</summary>
    private void AddAll(IEnumerable<int> colours)
    {
        foreach (var colour in colours)
            if (colour is >= 1 and <= ColourBag.ColourCount)
                Add(colour);
    }

    private void Add(int colour) => needed.AddOnce(colour);
}
