using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels on this device with those of their account, and stores here what is better there. For
/// each level the best score and the most stars count, wherever they were won.
/// </summary>
/// <param name="lastUnlocked">The last level that is open here: all before it must have been won. 0 if only levels with
/// a record are to be compared.</param>
internal sealed class LevelMerge(int lastUnlocked)
{
    /// <summary>
    /// How much work it is to compare a level, to make up a result, and to store one: <see cref="TimeSlicedWork"/> does
    /// so much of it in a frame that the game runs on smoothly.
    /// </summary>
    private const int WorkOfComparing = 1,
        WorkOfMakingUp = 60,
        WorkOfStoring = 20;

    private readonly Dictionary<int, LevelRecord> deviceRecords = ByNumber(LevelRecords.Road);
    private readonly List<LevelRecord> changedRecords = [];
    private readonly HashSet<int> levelsToUpload = [];

    /// <summary>Records that have become better on this device.</summary>
    internal IReadOnlyList<LevelRecord> ChangedRecords => changedRecords;

    /// <summary>Numbers of the levels of which the account knows less.</summary>
    internal IReadOnlyCollection<int> LevelsToUpload => levelsToUpload;

    /// <summary>
    /// Goes through all levels, one a step: thousands of them take longer than a frame. The changed records are saved
    /// after that, also one a step.
    /// </summary>
    /// <returns>How much work each step was.</returns>
    internal IEnumerable<int> Run(IEnumerable<LevelRecord> account)
    {
        var accountRecords = ByNumber(account);
        var openLevels = Enumerable.Range(1, Math.Max(lastUnlocked, 0));
        int[] numbers = [.. deviceRecords.Keys.Union(accountRecords.Keys).Union(openLevels).Order()];
        foreach (var number in numbers)
        {
            var isMadeUp = Compare(number, accountRecords.GetValueOrDefault(number));
            yield return isMadeUp ? WorkOfMakingUp : WorkOfComparing;
        }

        foreach (var record in changedRecords)
        {
            Store(record);
            yield return WorkOfStoring;
        }
    }

    /// <returns>Whether a result had to be made up.</returns>
    private bool Compare(int number, LevelRecord? inAccount)
    {
        var onDevice = deviceRecords.GetValueOrDefault(number);
        var score = Math.Max(onDevice?.LevelScore ?? 0, inAccount?.LevelScore ?? 0);
        var stars = Math.Max(onDevice?.LevelStar ?? 0, inAccount?.LevelStar ?? 0);

        // The levels before the last open one were won, or that would not be open.
        var isResultMissing = score == 0 && number < lastUnlocked && number <= UserProfile.TotalLevels;
        if (isResultMissing)
            (score, stars) = PlaceholderResult.Generate(number);

        // The last open level has a record before it is won. All others get one with their first result.
        var hasRecord = onDevice is not null || inAccount is not null;
        var hasResult = score != 0;
        if (hasRecord || hasResult || number == lastUnlocked)
        {
            UpdateDevice(number, onDevice, score, stars);
            QueueUpload(number, onDevice, inAccount, score, stars);
        }

        return isResultMissing;
    }

    /// <summary>Writes the best result into the record of this device, unless that has it.</summary>
    private void UpdateDevice(int number, LevelRecord? onDevice, int score, int stars)
    {
        var isKnown = onDevice is not null && onDevice.LevelScore == score && onDevice.LevelStar == stars;
        if (isKnown)
            return;
        var record = onDevice ?? new LevelRecord { LevelNo = number };
        (record.LevelScore, record.LevelStar) = (score, stars);
        changedRecords.Add(record);
    }

    /// <summary>Notes that the account lacks the best result.</summary>
    private void QueueUpload(int number, LevelRecord? onDevice, LevelRecord? inAccount, int score, int stars)
    {
        // The row of a level that is open and not won tells how often it was tried, so it is always sent.
        var isTriedHere = score == 0 && onDevice is not null;
        var isNews = inAccount is null || inAccount.LevelScore < score || inAccount.LevelStar < stars;
        if (isNews || isTriedHere)
            levelsToUpload.Add(number);
    }

    private static void Store(LevelRecord record)
    {
        if (record.EpisodeNumber == 0)
            record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(record.LevelNo);
        (record.PlayerId, record.SocialId) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
        LevelRecords.Update(record);
    }

    /// <summary>Of two records of one level, the one with the higher score.</summary>
    private static Dictionary<int, LevelRecord> ByNumber(IEnumerable<LevelRecord> levels)
    {
        var known = new Dictionary<int, LevelRecord>();
        foreach (var level in levels)
            if (!known.TryGetValue(level.LevelNo, out var old) || old.LevelScore < level.LevelScore)
                known[level.LevelNo] = level;
        return known;
    }
}
