namespace Pelloria.Game;

/// <summary>
/// Counts what a level has: cells of each kind, things that lie on single cells, and entries in the lists of large
/// things, which are called after elements of the level's document.
/// </summary>
/// <param name="codes">For each <see cref="CellCode"/>, how many cells have it.</param>
/// <param name="ids">For each <see cref="LevelId"/>, how many of these things there are.</param>
public sealed class LevelContents(
    LevelDocument document,
    IReadOnlyDictionary<int, int> codes,
    IReadOnlyDictionary<int, int> ids
)
{
    /// <summary>
    /// Counts in the document alone. Once there is a board, <see cref="LevelBuilding"/> knows better what has become
    /// of its cells.
    /// </summary>
    public LevelContents(LevelDocument document)
        : this(document, Count(document, CellRows.Element), Count(document, LevelDocument.ThingRow)) { }

    /// <summary>Counts only the things. Which cells there will be is not known yet.</summary>
    internal static LevelContents OfThings(LevelDocument document) =>
        new(document, new Dictionary<int, int>(), Count(document, LevelDocument.ThingRow));

    /// <summary>The same things, and the cells that have been made for them.</summary>
    internal LevelContents WithCells(IReadOnlyDictionary<int, int> madeCodes) => new(document, madeCodes, ids);

    /// <summary>How many things there are of each id.</summary>
    internal IReadOnlyDictionary<int, int> Ids => ids;

    /// <summary>The same with the things that only enter from the top during play. Each counts as one.</summary>
    public LevelContents WithFromTop()
    {
        var all = ids.ToDictionary();
        foreach (var id in IdsFromTop)
            if (FromTopKind.Of(id) is { } kind)
                all.TryAdd(kind.Form.Id, 1);
        return new LevelContents(document, codes, all);
    }

    /// <summary>Stones with three layers have another look, and so has their goal.</summary>
    public bool HasThreeLayerStones => CountCells(CellCode.IsWafer) > 0;

    /// <summary>How many things of a form there are, in all colours.</summary>
    /// <param name="id">The id of the form's first colour.</param>
    public int CountThings(int id) => ThingForm.Of(id)!.Ids.Sum(one => ids.GetValueOrDefault(one));

    /// <summary>
    /// The colour that all things of a form have, also those that enter from the top. Null if they have several
    /// colours, or there are none.
    /// </summary>
    public int? OnlyColour(ThingForm form)
    {
        List<int> colours = [];
        var idsFromTop = IdsFromTop;
        // The ids of a form stand in the order of its colours, those on cells as those from the top.
        foreach (var (place, id) in form.Ids.Index())
        {
            var liesOnCell = ids.ContainsKey(id);
            var entersFromTop = form.FromTop.Any(kind => idsFromTop.Contains(kind.FirstId + place));
            if (liesOnCell || entersFromTop)
                colours.Add(form.FirstColour + place);
        }

        return colours.Count == 1 ? colours[0] : null;
    }

    private List<int> IdsFromTop => document.ElementOrNull("FromTop")?.Ints("No", []) ?? [];

    public int CountCells(Func<int, bool> isWanted) =>
        codes.Where(count => isWanted(count.Key)).Sum(count => count.Value);

    /// <summary>The layers of all cells together.</summary>
    /// <param name="ofCode">How many layers a cell with a code has.</param>
    public int CountLayers(Func<int, int> ofCode) => codes.Sum(count => ofCode(count.Key) * count.Value);

    /// <summary>
    /// How many entries a list of the document has. Large things are not in the rows of cells, but have such a list
    /// with an entry for each.
    /// </summary>
    public int CountEntries(string list) => document.HasValue(list) ? document.Ints(list).Count : 0;

    /// <summary>Whether a list of the document has this number.</summary>
    public bool HasInList(string list, int number) => document.Ints(list, []).Contains(number);

    public int Sum(string list) => document.Ints(list, []).Sum();

    /// <summary>How often each number stands in the rows of this name.</summary>
    private static Dictionary<int, int> Count(LevelDocument document, string rows) =>
        document.Rows(rows).SelectMany(row => LevelText.Ints(rows, row)).CountBy(number => number).ToDictionary();
}
