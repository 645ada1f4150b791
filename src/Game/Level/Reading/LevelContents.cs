namespace Pelloria.Game;

/// <summary>
/// Counts what a level has: cells of each kind, things that lie on single cells, and entries in the document's lists of
/// large things.
/// </summary>
public sealed class LevelContents
{
    private readonly LevelDocument document;

    /// <summary>For each <see cref="CellCode"/>, how many cells have it.</summary>
    private readonly IReadOnlyDictionary<int, int> cellsByCode;

    /// <summary>For each <see cref="LevelId"/>, how many of these things there are.</summary>
    private readonly IReadOnlyDictionary<int, int> thingsById;

    private LevelContents(
        LevelDocument document,
        IReadOnlyDictionary<int, int> cellsByCode,
        IReadOnlyDictionary<int, int> thingsById
    )
    {
        this.document = document;
        this.cellsByCode = cellsByCode;
        this.thingsById = thingsById;
    }

    /// <summary>Counts all that the document names.</summary>
    public LevelContents(LevelDocument document)
        : this(document, Count(document, CellRows.Element), Count(document, LevelDocument.ThingRow)) { }

    // ---- While a board is built, more and more is known ----

    /// <summary>Neither things nor cells have been counted yet.</summary>
    internal static LevelContents NotCounted(LevelDocument document) =>
        new(document, new Dictionary<int, int>(), new Dictionary<int, int>());

    /// <summary>The same with the things that the document names.</summary>
    internal LevelContents WithThings() => new(document, cellsByCode, Count(document, LevelDocument.ThingRow));

    /// <summary>The same with the cells that were made. Some have got another code than the document says.</summary>
    internal LevelContents WithCells(IReadOnlyDictionary<int, int> madeCodes) => new(document, madeCodes, thingsById);

    /// <summary>
    /// The same with the things that only enter from the top during play. Each form counts as one thing, whatever its
    /// colours.
    /// </summary>
    public LevelContents WithFromTop()
    {
        var all = thingsById.ToDictionary();
        foreach (var id in IdsFromTop)
            if (FromTopKind.Of(id) is { } kind)
                all.TryAdd(kind.Form.Id, 1);
        return new LevelContents(document, cellsByCode, all);
    }

    // ---- What there is ----

    /// <summary>How many things there are of each id.</summary>
    internal IReadOnlyDictionary<int, int> ThingsById => thingsById;

    /// <summary>Stones with three layers have another look, and so has their goal.</summary>
    public bool HasThreeLayerStones => CountCells(CellCode.IsWafer) > 0;

    /// <summary>How many things of a form there are, in all colours.</summary>
    /// <param name="id">The id of any of these colours.</param>
    public int CountThings(int id) => ThingForm.FindById(id)!.Ids.Sum(one => thingsById.GetValueOrDefault(one));

    /// <summary>
    /// The colour that all things of a form have, also those that enter from the top. Null if they have several
    /// colours, or there are none.
    /// </summary>
    public int? OnlyColour(ThingForm form)
    {
        var onCells = form.Ids.Where(thingsById.ContainsKey).Select(form.ColourOf);
        List<int> colours = [.. onCells.Union(ColoursFromTop(form))];
        return colours.Count == 1 ? colours[0] : null;
    }

    private IEnumerable<int> ColoursFromTop(ThingForm form)
    {
        foreach (var id in IdsFromTop)
            if (FromTopKind.Of(id) is { } kind && kind.Form.Id == form.Id)
                yield return kind.ColourOf(id);
    }

    private List<int> IdsFromTop => document.FindElement("FromTop")?.GetInts("No", []) ?? [];

    public int CountCells(Func<int, bool> isWanted) =>
        cellsByCode.Where(count => isWanted(count.Key)).Sum(count => count.Value);

    /// <summary>The layers of all cells together.</summary>
    /// <param name="ofCode">How many layers a cell with a code has.</param>
    public int CountLayers(Func<int, int> ofCode) => cellsByCode.Sum(count => ofCode(count.Key) * count.Value);

    /// <summary>
    /// How many entries a list of the document has. Large things are not in the rows of cells, but have such a list
    /// with an entry for each.
    /// </summary>
    public int CountEntries(string list) => document.HasValue(list) ? document.GetInts(list).Count : 0;

    /// <summary>Whether a list of the document has this number.</summary>
    public bool HasInList(string list, int number) => document.GetInts(list, []).Contains(number);

    public int Sum(string list) => document.GetInts(list, []).Sum();

    /// <summary>How often each number stands in the rows of this name.</summary>
    private static Dictionary<int, int> Count(LevelDocument document, string rows) =>
        document
            .GetRows(rows)
            .SelectMany(row => LevelText.ParseInts(rows, row))
            .CountBy(number => number)
            .ToDictionary();
}
