using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Decides whether a player has lost a level so often that its special form is due, which is easier. The server says
/// how often that is.
/// </summary>
public partial class LevelReader
{
    private static bool HasLostOften =>
        LevelRecords.Find(UserProfile.CurrentLevel, "") is { } record
        && record.LevelRetry >= GetRetriesNeeded(UserProfile.CurrentLevel, LevelType.Special);

    /// <summary>After how many lost tries a level gets this form. -1 if the form doesn't depend on that.</summary>
    public static int GetRetriesNeeded(int levelNumber, LevelType levelType)
    {
        if (levelType != LevelType.Special)
            return -1;
        var remote = FirebaseController.Instance.Config;
        var ranges = remote.EasierFormRetriesByLevel.Split(';').Select(ReadRetries).OfType<SpecialFormRetries>();
        var own = ranges.FirstOrDefault(range => levelNumber >= range.FirstLevel && levelNumber <= range.LastLevel);
        return own?.Retries ?? remote.EasierFormRetries;
    }

    /// <summary>
    /// Reads "1-30=3": levels 1 to 30 get their special form after three lost tries. Null for a text of any other form.
    /// </summary>
    private static SpecialFormRetries? ReadRetries(string text)
    {
        var numbers = text.Split('-', '=')
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null)
            .ToArray();
        return numbers is [{ } firstLevel, { } lastLevel, { } retries]
            ? new SpecialFormRetries(firstLevel, lastLevel, retries)
            : null;
    }

    /// <summary>After how many lost tries (retries) the levels of a range get their special form.</summary>
    private sealed record SpecialFormRetries(int FirstLevel, int LastLevel, int Retries);
}
