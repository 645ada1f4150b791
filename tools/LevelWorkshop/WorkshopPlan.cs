using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The plans of the level workshop: what each level of the road, of the tournaments and of the feasts is about.
/// </summary>
internal sealed class WorkshopPlan
{
    private readonly Dictionary<int, PlannedLevel> byNumber;

    internal WorkshopPlan()
    {
        Levels = PlannedLevel.ReadAll(WorkshopFiles.Plan);
        Events = PlannedLevel.ReadEvents(WorkshopFiles.EventPlan);
        byNumber = All.ToDictionary(level => level.Number);
    }

    /// <summary>Those of the road.</summary>
    internal List<PlannedLevel> Levels { get; }

    /// <summary>Those of tournaments and feasts.</summary>
    internal List<PlannedLevel> Events { get; }

    internal IEnumerable<PlannedLevel> All => Levels.Concat(Events);

    /// <returns>null for a level that was made by hand and is in no plan.</returns>
    internal PlannedLevel? Find(int number) => byNumber.GetValueOrDefault(number);

    /// <summary>Reads which levels are meant. A word that names none ends the tool.</summary>
    /// <param name="word">A number, a range, "events", or how the names of some of these begin.</param>
    /// <param name="onlyPlanned">Levels that are in no plan don't count.</param>
    internal IEnumerable<int> ReadNumbers(string word, bool onlyPlanned)
    {
        if (word == "events")
            return Events.Select(level => level.Number);
        if (word.Contains('_'))
        {
            var named = Events.FindAll(level => level.Name.StartsWith(word, StringComparison.Ordinal));
            return named.Count > 0
                ? named.Select(level => level.Number)
                : throw Arguments.Refuse($"events.txt has no level {word}");
        }

        var numbers = Arguments.Range(word).ToList();
        foreach (var number in numbers)
            if (!Exists(number, onlyPlanned))
                throw Arguments.Refuse($"There is no level {number}{(onlyPlanned ? " in plan.txt" : "")}");
        return numbers;
    }

    private bool Exists(int number, bool onlyPlanned)
    {
        if (Levels.Exists(level => level.Number == number))
            return true;
        var file = WorkshopFiles.LevelOf(number.ToString(CultureInfo.InvariantCulture));
        return !onlyPlanned && File.Exists(file);
    }
}
