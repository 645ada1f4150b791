using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes into the player's record what was left to do when a level ended, until the level has been won for the first
/// time.
/// </summary>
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

        var counts = CountsLeft(board, screen.ObjectiveRoot);
        if (counts.Length > 0)
            AddEntry(record, screen.LevelForm, counts);
        // A boss brings a second entry: the same counts, directly followed by his health without its blank ("73%").
        var health = board.Boss.HealthText;
        if (health.Length > 0)
            AddEntry(record, screen.LevelForm, (counts + health).Replace(" ", ""));
        LevelRecords.Update(record, savesNow: true, eventName);
    }

    /// <summary>An entry looks like "Regular-12_3": the level's form, and the counts of its goals.</summary>
    private static void AddEntry(LevelRecord record, string form, string counts)
    {
        var entry = $"{form}-{counts}";
        var earlier = record.RemainingObjectives;
        record.RemainingObjectives = earlier == NoEntries ? entry : $"{earlier};{entry}";
    }

    /// <summary>The numbers at the head of the screen, joined by "_". Trays end the list.</summary>
    private static string CountsLeft(Board board, SceneObject rows)
    {
        List<string> counts = [];
        foreach (var row in rows.Children)
        {
            if (row.Name == ObjectiveRow.Trays)
            {
                counts.Add(TraysLeft(CountOf(row), board));
                return string.Join('_', counts);
            }

            if (row.ActiveSelf)
                counts.Add(CountOf(row));
        }

        return string.Join('_', counts).TrimEnd('_');
    }

    private static string CountOf(SceneObject row) =>
        row.Find(ObjectiveRow.Count) is { } label ? label.Require<TextView>().Text : "";

    /// <summary>
    /// Trays that are still to fill, and the empty quarters of all: "2_7". Nothing once all are full.
    /// </summary>
    private static string TraysLeft(string count, Board board)
    {
        var isAnyLeft = count.ToIntOrDefault(0) >= 1;
        return isAnyLeft ? $"{count}_{QuartersLeft(board)}" : "";
    }

    /// <summary>A quarter of a tray takes three drops.</summary>
    private static int QuartersLeft(Board board)
    {
        const int dropsInQuarter = 3;
        var dropsNeeded = board
            .Trays.TraysToFill.Where(tray => tray != null)
            .Sum(tray => Math.Max(tray.CountOf(Board.Need) ?? 0, 0));
        return Math.Max(dropsNeeded / dropsInQuarter, 1);
    }
}
