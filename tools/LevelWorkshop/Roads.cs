namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The road through the game, and beside it the levels of tournaments and feasts: boards of the one need not differ
/// from those of the other.
/// </summary>
internal sealed class Roads
{
    private readonly Road main,
        events;

    /// <param name="toDeal">
    /// Levels whose boards are to be dealt out anew. The old ones are no neighbours of the others any more.
    /// </param>
    internal Roads(WorkshopPlan plan, int seed, IReadOnlySet<int> toDeal)
    {
        // The things of both are known by the road's plan.
        main = new Road(plan.Levels, seed);
        events = new Road(plan.Levels, seed);
        foreach (var level in plan.All)
            if (FindBoard(level, isOldBoardGone: toDeal.Contains(level.Number) && !level.Keeps) is { } file)
                Of(level).Note(level.Number, File.ReadAllText(file));
    }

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
