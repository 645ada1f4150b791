namespace Pelloria.Game;

/// <summary>
/// Writes into the player's record what was left to do when a level ended, until the level has been won for the first
/// time. The makers read there where players get stuck.
/// </summary>
/// <remarks>
/// An entry is the form of the level, and what is left of each goal:
/// <list type="bullet">
/// <item>"Regular-12_3": 12 of the first goal, and 3 of the second.</item>
/// <item>"Regular-12_2_7": 12 of the first goal, and 2 trays, of which 7 quarters are empty. Trays end the entry: goals
/// after them are left out.</item>
/// <item>"Regular-73%": what the boss has left of his health. Levels with a boss ask for nothing else.</item>
/// </list>
/// </remarks>
internal static class GoalsLeftRecord
{
    /// <summary>What a record says if it has no entry yet.</summary>
    private const string NoEntries = "0";

    internal static void Write(Board board, LevelScreen screen)
    {
        if (UserProfile.Instance == null || screen.ObjectiveRoot == null)
            return;
        var eventName = UserProfile.PlayedEventName;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, eventName);
        var hasBeenWon = record is { LevelScore: >= 1 };
        if (record is null || hasBeenWon)
            return;

        var counts = CountsLeft(board, ShownGoal.In(screen.ObjectiveRoot));
        if (counts.Length > 0)
            AddEntry(record, screen.LevelForm, counts);
        var health = board.Boss.HealthText.Replace(" ", "");
        // If a level with a boss had other goals, "12_3" and "73%" would become "12_373%".
        if (health.Length > 0)
            AddEntry(record, screen.LevelForm, counts + health);
        LevelRecords.Update(record, eventName);
    }

    private static void AddEntry(LevelRecord record, string form, string counts)
    {
        var entry = $"{form}-{counts}";
        var earlier = record.RemainingObjectives;
        record.RemainingObjectives = earlier == NoEntries ? entry : $"{earlier};{entry}";
    }

    private static string CountsLeft(Board board, List<ShownGoal> goals)
    {
        if (goals.Find(goal => goal.Row == ObjectiveRow.Trays) is not { } trays)
            return string.Join('_', goals.Select(goal => goal.Count)).TrimEnd('_');
        var goalsBefore = goals.TakeWhile(goal => goal != trays).Select(goal => goal.Count);
        return string.Join('_', goalsBefore.Append(TraysLeft(trays.Count, board)));
    }

    /// <summary>"2_7" for 2 trays with 7 empty quarters; empty once all are full.</summary>
    private static string TraysLeft(string count, Board board)
    {
        var isAnyLeft = count.ToIntOrDefault(0) >= 1;
        if (!isAnyLeft)
            return "";
        var trays = board.Trays.TraysToFill.Where(tray => tray != null);
        var dropsNeeded = trays.Sum(tray => Math.Max(tray.GetNumber(Board.NeedPart) ?? 0, 0));
        var quartersLeft = Math.Max(dropsNeeded / Trays.DropsPerQuarter, 1);
        return $"{count}_{quartersLeft}";
    }
}
