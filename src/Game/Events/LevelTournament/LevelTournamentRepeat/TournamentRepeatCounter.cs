using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often the levels of a won tournament over five or ten levels have returned in their harder form.
/// </summary>
internal static class TournamentRepeatCounter
{
    /// <summary>
    /// Settings key: the end of the tournament and how often its levels have returned, such as "2026-05-04 18:30:00-2".
    /// </summary>
    private const string Key = "LevelTournament_RepeatModeStatus";

    private const int MaxRepeats = 3;

    /// <summary>The levels have returned, or are about to: the harder ones are played.</summary>
    public static bool AreLevelsHarder => Count > 0;

    public static int Count
    {
        get
        {
            var text = Settings.GetText(Key);
            var dash = text.LastIndexOf('-');
            return dash < 0 ? 0 : text[(dash + 1)..].ToIntOrDefault(0);
        }
    }

    /// <summary>Counts that the levels return once more, if they may.</summary>
    /// <returns>False if they have returned often enough.</returns>
    public static bool TryCountNext()
    {
        var next = Count + 1;
        if (next > MaxRepeats)
            return false;
        Settings.SetText(Key, string.Create(CultureInfo.InvariantCulture, $"{LevelTournamentEnd.Time}-{next}"));
        return true;
    }

    public static void Delete() => Settings.Delete(Key);
}
