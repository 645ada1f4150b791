/*
 * Keeps running totals of what a player has won, received, spent and reached, and measures the
 * final state of two devices against them. The recording methods are called while a history is
 * played. Faults then turns each broken bound into a line of text, so an empty list means that
 * nothing is wrong. Levels, league and places are lower bounds, while the coin balance must lie
 * between two limits.
 */
using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>What must be there at the end, whatever has happened.</summary>
internal sealed class Expectation
{
    /// <summary>Both devices begin with 20 coins, and each may be the one that brings 15 for its first login.</summary>
    private const int Gifts = 2 * (20 + 15);

    private readonly Dictionary<int, (int Score, int Stars)> levels = [];
    private readonly HashSet<int> places = [];
    private LeagueType league = LeagueType.Bronze;
    private int bought,
        free,
        spent;

    internal void Won(int level, int score, int stars)
    {
        // A level without an entry starts from zeros. Score and stars are raised apart: 500 points
        // with 1 star, then 300 with 3, leave 500 and 3.
        var best = levels.GetValueOrDefault(level);
        levels[level] = (Math.Max(best.Score, score), Math.Max(best.Stars, stars));
    }

    internal void Received(int coins, bool isBought)
    {
        if (isBought)
            bought += coins;
        else
            free += coins;
    }

    internal void Spent(int coins) => spent += coins;

    internal void RoseTo(LeagueType reached) => league = (LeagueType)Math.Max((int)league, (int)reached);

    internal void Joined(int tournament) => places.Add(tournament);

    /// <summary>Only the cloud knows leagues and places: a world that was restored has those of its copy.</summary>
    internal void ForgetLeagues()
    {
        places.Clear();
        league = LeagueType.Bronze;
    }

    internal IReadOnlyList<string> Faults(DeviceState one, DeviceState other, IReadOnlyCollection<int> found)
    {
        List<string> faults = [];
        if (one != other)
            faults.Add($"the devices differ: {one} and {other}");
        // Each entry reads level:stars:score. Only the first device is examined from here on, as a
        // difference between the two is reported above.
        var known = one
            .Levels.Split(' ')
            .Select(text => Array.ConvertAll(text.Split(':'), part => int.Parse(part, CultureInfo.InvariantCulture)))
            .ToDictionary(parts => parts[0]);
        foreach (var (level, best) in levels)
            if (!known.TryGetValue(level, out var parts) || parts[1] < best.Stars || parts[2] < best.Score)
                faults.Add($"level {level} had {best.Stars} stars and {best.Score} points");
        // A win on level 4 must have opened level 5, so LastLevel has to be 5 or more.
        if (levels.Count > 0 && one.LastLevel <= levels.Keys.Max())
            faults.Add($"level {levels.Keys.Max() + 1} was open");
        // Free coins and gifts are left out, so losing them is no fault: 80 bought and 30 spent
        // demand at least 50.
        if (one.Coins.Balance < bought - spent)
            faults.Add($"{one.Coins.Balance} coins are left, {bought} were bought and {spent} spent");
        if (one.Coins.Balance > Gifts + free + bought)
            faults.Add($"{one.Coins.Balance} coins are more than there ever were");
        if (one.League < league)
            faults.Add($"the player had come to {league}");
        if (places.Except(found).ToArray() is { Length: > 0 } lost)
            faults.Add($"places in {string.Join(", ", lost)} are lost");
        return faults;
    }
}
