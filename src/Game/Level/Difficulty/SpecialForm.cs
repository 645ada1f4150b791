using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Decides whether a player has lost a level so often that its special form is due, which is easier. The server says
/// how often that is.
/// </summary>
internal static class SpecialForm
{
    internal static bool IsDue =>
        LevelRecords.Find(UserProfile.CurrentLevel) is { } record
        && record.LevelRetry >= RetriesNeeded(UserProfile.CurrentLevel);

    /// <summary>After how many lost tries a level gets its special form.</summary>
    internal static int RetriesNeeded(int level)
    {
        var remote = FirebaseController.Instance.Config;
        var ranges = remote.EasierFormRetriesByLevel.Split(';').Select(ReadRange).OfType<LevelRange>();
        var range = ranges.FirstOrDefault(range => level >= range.FirstLevel && level <= range.LastLevel);
        return range?.Retries ?? remote.EasierFormRetries;
    }

    /// <summary>
    /// Reads "1-30=3": levels 1 to 30 get their special form after three lost tries. Null for a text of any other form.
    /// </summary>
    private static LevelRange? ReadRange(string text)
    {
        var numbers = text.Split('-', '=')
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null)
            .ToArray();
        return numbers is [{ } firstLevel, { } lastLevel, { } retries]
            ? new LevelRange(firstLevel, lastLevel, retries)
            : null;
    }

    private sealed record LevelRange(int FirstLevel, int LastLevel, int Retries);
}
