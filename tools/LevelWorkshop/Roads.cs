namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Keeps the boards of the main road, which are the game's usual levels, apart from those of tournaments and feasts.
/// New boards must not look like others of their own group, but may look like those of the other one.
/// </summary>
internal sealed class Roads
{
    private readonly Road main;

    /// <summary>Tournaments and feasts.</summary>
    private readonly Road events;

    /// <param name="toDeal">
    /// Numbers of levels that are about to get new boards. Their old ones are gone, so new boards may look like them.
    /// </param>
    internal Roads(WorkshopPlan plan, int seed, IReadOnlySet<int> toDeal)
    {
        // Players of events, too, know a thing only after they have met it on the main road.
        var levelsThatShowThings = plan.Levels;
        main = new Road(levelsThatShowThings, seed);
        events = new Road(levelsThatShowThings, seed);
        foreach (var level in plan.All)
        {
            var isOldBoardGone = toDeal.Contains(level.Number) && !level.HasBoardByHand;
            if (FindBoard(level, isOldBoardGone) is { } file)
                Of(level).Note(level.Number, File.ReadAllText(file));
        }
    }

    /// <returns>The file with the newest board: a draft, or else the level itself. null if there is none.</returns>
    private static string? FindBoard(PlannedLevel level, bool isOldBoardGone)
    {
        var draft = WorkshopFiles.DraftOf(level);
        if (File.Exists(draft))
            return draft;
        var file = WorkshopFiles.LevelOf(level);
        return !isOldBoardGone && File.Exists(file) ? file : null;
    }

    internal Road Of(PlannedLevel level) => level.Folder.Length > 0 ? events : main;

    /// <summary>
    /// Notes a board that was dealt out. Where the rules had to give way, it is printed: somebody should look.
    /// </summary>
    internal void NoteDealt(PlannedLevel level, string document)
    {
        var road = Of(level);
        road.Note(level.Number, document);
        var objections = road.FindObjections(level.Number);
        if (objections.Length > 0)
            Console.WriteLine($"{level.Name,5}  {objections}");
    }
}
