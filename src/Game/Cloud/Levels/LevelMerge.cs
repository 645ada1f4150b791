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

    /// <summary>What this device is to have of a level.</summary>
    private sealed record BestResult(int Level, int Score, int Stars);

    private readonly Dictionary<int, LevelRecord> deviceRecords = ByNumber(LevelRecords.Road);
    private readonly List<BestResult> news = [];
    private readonly HashSet<int> levelsToUpload = [];

    /// <summary>Numbers of the levels of which this device knew less.</summary>
    internal IEnumerable<int> ImprovedLevels => news.Select(one => one.Level);

    /// <summary>Numbers of the levels of which the account knows less.</summary>
    internal IReadOnlyCollection<int> LevelsToUpload => levelsToUpload;

    /// <summary>
    /// Goes through all levels, one a step: thousands of them take longer than a frame. The records change after that,
    /// also one a step. Until then another merge, which may take the place of this one, finds them as they were.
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

        foreach (var result in news)
        {
            Store(result);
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
            QueueForDevice(number, onDevice, score, stars);
            QueueUpload(number, onDevice, inAccount, score, stars);
        }

        return isResultMissing;
    }

    /// <summary>Notes the best result for this device, unless its record has it.</summary>
    private void QueueForDevice(int number, LevelRecord? onDevice, int score, int stars)
    {
        var isKnown = onDevice is not null && onDevice.LevelScore == score && onDevice.LevelStar == stars;
        if (!isKnown)
            news.Add(new BestResult(number, score, stars));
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

    /// <summary>Changes the record and its file, and marks a treasure that was paid with that level.</summary>
    private static void Store(BestResult result)
    {
        var firstOpenEpisode = TreasureSync.FirstOpenEpisode;
        var record = LevelRecords.Find(result.Level) ?? new LevelRecord { LevelNo = result.Level };
        // The player may have won the level since it was compared.
        record.LevelScore = Math.Max(record.LevelScore, result.Score);
        record.LevelStar = Math.Max(record.LevelStar, result.Stars);
        if (record.EpisodeNumber == 0)
            record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(record.LevelNo);
        (record.PlayerId, record.SocialId) = (UserProfile.PlayerId, FacebookManager.Instance.MyId);
        LevelRecords.Update(record);
        // At once: if the merge is cut off first, the next one finds the level won, and the treasure is paid again.
        TreasureSync.MarkPaidElsewhere(firstOpenEpisode);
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
