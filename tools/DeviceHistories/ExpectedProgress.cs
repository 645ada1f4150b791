using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Adds up what one player wins, buys and spends on two devices, and finds out what is missing in the end.
/// </summary>
internal sealed class ExpectedProgress
{
    /// <summary>
    /// The most coins that come without a call of <see cref="ReceivedFree"/>: each device begins as a new player's, and
    /// the first login on it may bring some more.
    /// </summary>
    private static readonly int MostGifts = 2 * (NewPlayer.Coins + FirstLoginGift.Coins);

    private readonly Dictionary<int, (int Score, int Stars)> bestResults = [];
    private readonly HashSet<int> tournaments = [];
    private LeagueType league = LeagueType.Bronze;
    private int boughtCoins;
    private int freeCoins;
    private int spentCoins;

    internal void Won(int level, int score, int stars)
    {
        var best = bestResults.GetValueOrDefault(level);
        bestResults[level] = (Math.Max(best.Score, score), Math.Max(best.Stars, stars));
    }

    internal void Bought(int coins) => boughtCoins += coins;

    internal void ReceivedFree(int coins) => freeCoins += coins;

    internal void Spent(int coins) => spentCoins += coins;

    internal void RoseTo(LeagueType reached) => league = (LeagueType)Math.Max((int)league, (int)reached);

    internal void Joined(int tournament) => tournaments.Add(tournament);

    /// <summary>
    /// The cloud has returned to an old copy of itself. No device can tell it again of leagues and tournaments.
    /// </summary>
    internal void CloudWasRestored()
    {
        tournaments.Clear();
        league = LeagueType.Bronze;
    }

    /// <param name="one">What one device shows in the end.</param>
    /// <param name="other">What the other device shows.</param>
    /// <param name="tournamentsInCloud">Numbers of all tournaments in which the cloud knows the player.</param>
    internal IReadOnlyList<string> FindFaults(
        DeviceState one,
        DeviceState other,
        IReadOnlyCollection<int> tournamentsInCloud
    )
    {
        List<string> faults = [];
        if (one != other)
            faults.Add($"the devices differ: {one} and {other}");
        faults.AddRange(FindLevelFaults(one));
        faults.AddRange(FindCoinFaults(one.Coins.Balance));
        if (one.League < league)
            faults.Add($"the player had come to {league}");
        var lost = tournaments.Except(tournamentsInCloud).ToArray();
        if (lost.Length > 0)
            faults.Add($"places in {string.Join(", ", lost)} are lost");
        return faults;
    }

    private IEnumerable<string> FindLevelFaults(DeviceState device)
    {
        foreach (var (level, best) in bestResults)
        {
            var shown = device.ResultOf(level);
            if (shown.Stars < best.Stars || shown.Score < best.Score)
                yield return $"level {level} had {best.Stars} stars and {best.Score} points";
        }

        var lastWon = bestResults.Keys.DefaultIfEmpty().Max();
        if (device.LastLevel <= lastWon)
            yield return $"level {lastWon + 1} was open";
    }

    /// <summary>Free coins may get lost when two devices meet, but never bought ones.</summary>
    private IEnumerable<string> FindCoinFaults(int balance)
    {
        if (balance < boughtCoins - spentCoins)
            yield return $"{balance} coins are left, {boughtCoins} were bought and {spentCoins} spent";
        if (balance > MostGifts + freeCoins + boughtCoins)
            yield return $"{balance} coins are more than there ever were";
    }
}
