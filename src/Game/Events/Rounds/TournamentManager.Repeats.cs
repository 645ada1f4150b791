using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often the levels of a won tournament over five or ten levels have returned in their harder form.
/// </summary>
public sealed partial class TournamentManager
{
    /// <summary>
    /// Settings key: the end of the tournament and how often its levels have returned, such as "2026-05-04 18:30:00-2".
    /// </summary>
    private const string RepeatKey = "LevelTournament_RepeatModeStatus";

    private const int MostRepeats = 3;

    /// <summary>The levels have returned, or are about to: the harder ones are played.</summary>
    public bool IsRepeat => RepeatCount > 0;

    public int RepeatCount
    {
        get
        {
            var text = Settings.GetText(RepeatKey);
            var dash = text.LastIndexOf('-');
            return dash < 0 ? 0 : text[(dash + 1)..].ToIntOrDefault(0);
        }
    }

    /// <summary>Counts that the levels return once more, if they may.</summary>
    /// <returns>False if they have returned three times.</returns>
    public bool TryCountRepeat()
    {
        var count = RepeatCount;
        if (count >= MostRepeats)
            return false;
        Settings.SetText(
            RepeatKey,
            string.Create(CultureInfo.InvariantCulture, $"{StoredLevelTournament.EndTime}-{count + 1}")
        );
        return true;
    }
}
