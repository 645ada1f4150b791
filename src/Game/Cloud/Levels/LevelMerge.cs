namespace Pelloria.Game;

/// <summary>
/// Compares the player's levels on this device with those of their account. For each level the best score and the most
/// stars count, wherever they were won. <see cref="Changed"/> says what this device has to store then, and
/// <see cref="Upload"/> what the account has to get.
/// </summary>
/// <param name="local">The device's own records; better results are written into them.</param>
/// <param name="lastUnlocked">The last level that is open here: all before it must have been won. 0 if only levels with
/// a record are to be compared.</param>
/// <param name="total">How many levels the game has.</param>
internal sealed class LevelMerge(IEnumerable<LevelRecord> local, int lastUnlocked, int total)
{
    /// <summary>In units of <see cref="WorkInFrames"/>.</summary>
    private const int WorkOfComparing = 1,
        WorkOfMakingUp = 60;

    private readonly Dictionary<int, LevelRecord> deviceRecords = ByNumber(local);
    private readonly HashSet<int> upload = [];

    /// <summary>Records that this device is to store.</summary>
    internal List<LevelRecord> Changed { get; } = [];

    /// <summary>Levels of which the account knows less.</summary>
    internal IReadOnlyCollection<int> Upload => upload;

    /// <summary>Goes through all levels, one a step: thousands of them take longer than a frame.</summary>
    /// <returns>How much work each step was, for <see cref="WorkInFrames"/>.</returns>
    internal IEnumerable<int> Compare(IEnumerable<LevelRecord> account)
    {
        var accountRecords = ByNumber(account);
        var openLevels = Enumerable.Range(1, Math.Max(lastUnlocked, 0));
        int[] numbers = [.. deviceRecords.Keys.Union(accountRecords.Keys).Union(openLevels).Order()];
        foreach (var number in numbers)
        {
            var onDevice = deviceRecords.GetValueOrDefault(number);
            var inAccount = accountRecords.GetValueOrDefault(number);
            var score = Math.Max(onDevice?.LevelScore ?? 0, inAccount?.LevelScore ?? 0);
            var stars = Math.Max(onDevice?.LevelStar ?? 0, inAccount?.LevelStar ?? 0);
            // The levels before the last open one were won, or that would not be open.
            var isResultMissing = score == 0 && number < lastUnlocked && number <= total;
            if (isResultMissing)
                (score, stars) = MadeUpResult.Of(number);

            // The last open level gets a record on both sides, though it need not have a result yet.
            var isKnown = onDevice is not null || inAccount is not null || number == lastUnlocked;
            if (isKnown || score != 0)
                ShareBest(number, onDevice, inAccount, score, stars);
            yield return isResultMissing ? WorkOfMakingUp : WorkOfComparing;
        }
    }

    /// <summary>Gives both sides the best result of a level, if they lack it.</summary>
    private void ShareBest(int number, LevelRecord? onDevice, LevelRecord? inAccount, int score, int stars)
    {
        var record = onDevice ?? new LevelRecord { LevelNo = number };
        if (onDevice is null || record.LevelScore != score || record.LevelStar != stars)
        {
            (record.LevelScore, record.LevelStar) = (score, stars);
            deviceRecords[number] = record;
            Changed.Add(record);
        }

        // The row of a level that is open and not won tells how often it was tried, so it is always sent.
        var isTriedHere = score == 0 && onDevice is not null;
        var isNewsForAccount = inAccount is null || inAccount.LevelScore < score || inAccount.LevelStar < stars;
        if (isNewsForAccount || isTriedHere)
            upload.Add(number);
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
