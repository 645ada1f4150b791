namespace Pelloria.Game;

internal delegate ref string TextOf(EditorLevel level);

internal delegate ref bool FlagOf(EditorLevel level);

/// <summary>One property of the objects of a kind: its element, and the list that has an entry for each object.</summary>
/// <param name="Pad">What slots beyond the document hold.</param>
/// <param name="IsKey">An object without it is not saved.</param>
/// <param name="IsSize">A size, or the number of a shape with 10 before it.</param>
internal sealed record SlotList(string Element, Func<EditorLevel, List<string>> Of, string Pad = "-1", bool IsKey = true, bool IsSize = false, char Between = ',');

/// <summary>The objects of one kind that cover several cells. Each kind stands with its settings in `Things`.</summary>
/// <param name="Used">The switch of the kind; none where each filled slot counts.</param>
/// <param name="Cells">What an object covers, counted from its place.</param>
/// <param name="IsShape">Whether the sizes of a slot are numbers of shapes.</param>
internal sealed partial record SlotGroup(FlagOf? Used, SlotList[] Lists, Func<EditorLevel, int, (int Row, int Column)[]> Cells, Func<EditorLevel, List<bool>>? IsShape = null,
    int Slots = EditorLevel.Slots)
{
    /// <summary>The game refuses those that stick out of the board; others it cuts at the edge.</summary>
    internal bool IsWhole { get; init; }

    private const string ShapeMark = "10";

    private static int Number(List<string> texts, int slot) => texts[slot].ToIntOrDefault(0);

    private SlotList? FirstSize => Array.Find(Lists, list => list.IsSize);

    /// <summary>Slots that say all that an object needs. What is no number counts as not said.</summary>
    internal List<int> Complete(EditorLevel level)
    {
        var keys = Lists.Where(list => list.IsKey).Select(list => list.Of(level)).ToArray();
        return [.. Enumerable.Range(0, Slots).Where(slot => Array.TrueForAll(keys, key => slot < key.Count && key[slot].ToIntOrDefault(-1) >= 0))];
    }

    /// <summary>Slots that say where the object is, whatever else they say.</summary>
    internal IEnumerable<int> Placed(EditorLevel level) => Enumerable.Range(0, Slots).Where(slot => Place(level, slot) is ( >= 0, >= 0));

    /// <summary>The cell from which the object is counted.</summary>
    internal (int Row, int Column) Place(EditorLevel level, int slot) => (Lists[0].Of(level)[slot].ToIntOrDefault(-1), Lists[1].Of(level)[slot].ToIntOrDefault(-1));

    internal string Write(EditorLevel level, SlotList list, int slot)
    {
        var text = list.Of(level) is var texts && slot < texts.Count ? texts[slot] : list.Pad;
        if (list.Between == ';') text = text.Replace('/', ',');
        // Beside the number of a shape the width may be left at 0.
        return list.IsSize && text != "0" && IsShape!(level)[slot] ? ShapeMark + text : text;
    }

    /// <summary>Takes the entries of one property; what is longer than the document stays open.</summary>
    internal void Read(EditorLevel level, SlotList list, IEnumerable<string> entries)
    {
        var texts = list.Of(level);
        texts.Clear();
        foreach (var entry in entries)
        {
            var isShape = list.IsSize && entry.ToIntOrDefault(0) > 100;
            // A plain size stays one when the level is saved again. The first of the sizes says which it is.
            if (list == FirstSize && texts.Count < Slots) IsShape!(level)[texts.Count] = isShape;
            texts.Add(isShape ? entry.Trim()[ShapeMark.Length..] : entry);
        }

        while (texts.Count <= Slots) texts.Add(list.Pad);
    }
}

/// <summary>What may come, and how often: a list of choices that are on, and beside it one of percentages. Each stands with its thing.</summary>
/// <param name="Codes">What the document calls each choice; none where it writes their numbers.</param>
/// <param name="Used">Its switch, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed partial record ChanceList(
    string Element, string Shares, Func<EditorLevel, List<bool>> On, Func<EditorLevel, List<string>> Weights, int[]? Codes = null,
    FlagOf? Used = null, bool MustAddUp = true)
{
    /// <summary>A code of older levels, and what it is called now.</summary>
    internal (int Old, int New)? OldCode { get; init; }

    // Properties, not fields: the static fields of the things may be initialised first.
    private static int[] FiveSpecials => [1, 2, 3, 4, 5];

    private static int[] SurpriseSpecials => [1, 2, 3, 4, 9, 10, 11];

    internal static readonly ChanceList PowerBreakers = new("PowerblockPowerList", "PowerblockPowerProb", level => level.PowerBreakerSpecials, level => level.PowerBreakerSpecialChances, SurpriseSpecials);

    /// <summary>Those that are read like any other: by their names, wherever they stand.</summary>
    internal static ChanceList[] All =>
    [
        BigBombRings, Spiders, BigCounters, GoodBugs, PowerGenerators, GoodMysteries, BadMysteries, FirstBoss, SecondBoss, Counters, CandyBags, PositiveAreas, PowerBreakers, PartyPacks, GiftBoxes,
    ];

    internal string Code(int choice) => (Codes?[choice] ?? choice).ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>-1 for what is no choice here.</summary>
    internal int Choice(int code, EditorLevel level)
    {
        if (OldCode is var (old, now) && code == old) code = now;
        return Codes is not null ? Array.IndexOf(Codes, code) : code < On(level).Count ? code : -1;
    }
}
