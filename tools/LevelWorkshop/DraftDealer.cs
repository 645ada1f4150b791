namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Deals out boards without having them played. They wait as files, for somebody to look at them, and for the workshop
/// to make levels of them.
/// </summary>
internal sealed class DraftDealer(Roads roads)
{
    /// <summary>Passes over levels that have a draft already, or keep their board.</summary>
    internal void DealTo(IEnumerable<PlannedLevel> levels)
    {
        foreach (var level in levels)
        {
            var file = WorkshopFiles.DraftOf(level);
            if (level.HasBoardByHand || File.Exists(file))
                continue;
            if (FindBoard(level) is not { } document)
            {
                Console.WriteLine($"{level.Name,5}  no board fits here");
                continue;
            }

            roads.NoteDealt(level, document);
            File.WriteAllText(file, document);
        }
    }

    /// <summary>Where no board with all things of the plan fits, one with fewer of them does.</summary>
    private string? FindBoard(PlannedLevel level)
    {
        for (var recipe = level; recipe is not null; recipe = recipe.Simpler())
            if (roads.Of(level).Deal(recipe, attempt: 0) is { } document)
                return document;
        return null;
    }
}
