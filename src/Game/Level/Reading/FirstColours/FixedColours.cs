namespace Pelloria.Game;

/// <summary>
/// Finds the cells whose first sweet can't have just any colour, as the level places something there that has one.
/// Cells are numbered row by row, from 0.
/// </summary>
internal sealed class FixedColours
{
    /// <summary>
    /// The ids that stand for three groups of cells. Those of a group get the same colour, which chance decides.
    /// </summary>
    private static readonly int[] GroupIds = [LevelId.SameColour1, LevelId.SameColour2, LevelId.SameColour3];

    private readonly Dictionary<int, int> colourByCell = [];

    private readonly List<int>[] sameColourGroups = [.. GroupIds.Select(_ => new List<int>())];

    /// <param name="columns">The columns of the board.</param>
    internal FixedColours(LevelDocument document, int columns)
    {
        foreach (var (row, ids) in document.GetThingIds().Index())
            foreach (var (column, id) in ids.Index())
                Add(row * columns + column, id);
    }

    internal IReadOnlyDictionary<int, int> ColourByCell => colourByCell;

    internal IReadOnlyList<IReadOnlyList<int>> SameColourGroups => sameColourGroups;

    internal bool Has(int cell) =>
        colourByCell.ContainsKey(cell) || Array.Exists(sameColourGroups, group => group.Contains(cell));

    private void Add(int cell, int id)
    {
        var group = Array.IndexOf(GroupIds, id);
        if (group >= 0)
            sameColourGroups[group].Add(cell);
        if (ThingForm.FindById(id) is { FixesColour: true } form)
            colourByCell[cell] = form.ColourOf(id);
    }
}
