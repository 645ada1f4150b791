namespace Pelloria.Game;

/// <summary>What a level places, as far as its document tells.</summary>
/// <param name="codes">How often each code of a cell stands there.</param>
/// <param name="ids">The same for the ids of things.</param>
public sealed class LevelContents(LevelDocument document, IReadOnlyDictionary<int, int> codes, IReadOnlyDictionary<int, int> ids)
{
    /// <summary>From the document alone, before there is a board.</summary>
    public LevelContents(LevelDocument document) : this(document, Count(document, "BlockTag"), Count(document, "CandyTag"))
    {
    }

    /// <summary>Also what only enters from the top.</summary>
    public LevelContents WithFromTop()
    {
        var all = ids.ToDictionary();
        foreach (var id in document.ElementOrNull("FromTop")?.Ints("No", []) ?? [])
            if (FromTopKind.Of(id) is { } kind) all.TryAdd(kind.Form.Id, 1);
        return new LevelContents(document, codes, all);
    }

    /// <summary>Some stones have another look, and so has their objective.</summary>
    public bool HasThreeLayerStones => CountCells(code => code is >= CellCode.FirstThreeLayer and <= CellCode.LastVacantThreeLayer) > 0;

    /// <summary>Things of a form, in all colours.</summary>
    /// <param name="id">The first of its ids.</param>
    public int CountThings(int id) => Form.Of(id)!.Ids.Sum(one => ids.GetValueOrDefault(one));

    /// <summary>The colour of all things of a form, also of those from the top; none if they have several.</summary>
    public int? OnlyColour(Form form)
    {
        var fromTop = document.ElementOrNull("FromTop")?.Ints("No", []) ?? [];
        List<int> places = [.. form.Ids.Index().Where(one => ids.ContainsKey(one.Item) || form.FromTop.Any(kind => fromTop.Contains(kind.First + one.Index)))
            .Select(one => one.Index)];
        return places.Count == 1 ? form.FirstColour + places[0] : null;
    }

    public int CountCells(Func<int, bool> isWanted) => codes.Where(count => isWanted(count.Key)).Sum(count => count.Value);

    /// <summary>Layers of all cells together.</summary>
    public int CountLayers(Func<int, int> ofCode) => codes.Sum(count => ofCode(count.Key) * count.Value);

    /// <summary>Objects of several cells have a list with an entry for each.</summary>
    public int CountEntries(string list) => document.HasValue(list) ? document.Ints(list).Count : 0;

    public bool Lists(string list, int number) => document.Ints(list, []).Contains(number);

    public int Sum(string list) => document.Ints(list, []).Sum();

    private static Dictionary<int, int> Count(LevelDocument document, string rows) =>
        document.Rows(rows).SelectMany(row => LevelDocument.Ints(rows, row.Value)).CountBy(number => number).ToDictionary();
}
