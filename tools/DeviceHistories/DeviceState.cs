using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>What a device shows of its player. Two devices of one player must come to hold the same.</summary>
/// <param name="Account">The last four characters of the player's id; empty without one.</param>
/// <param name="Levels">Level, stars and score of each level, such as "1:3:820 2:1:400".</param>
public sealed record DeviceState(string Account, Coins Coins, int LastLevel, string Levels, LeagueType League)
{
    /// <summary>Of the game that is open now.</summary>
    internal static DeviceState Read() =>
        new(
            UserProfile.PlayerId.Length > 4 ? UserProfile.PlayerId[^4..] : "",
            new Coins(Wallet.Balance, CoinTotal.Free.Count, CoinTotal.Purchased.Count, CoinTotal.Spent.Count),
            UserProfile.LastUnlockedLevel,
            string.Join(' ', LevelRecords.Road.Select(Write)),
            LeagueManager.Instance.League
        );

    private static string Write(LevelRecord level) =>
        string.Create(CultureInfo.InvariantCulture, $"{level.LevelNo}:{level.LevelStar}:{level.LevelScore}");

    /// <returns>Zeros for a level that the device does not know.</returns>
    internal (int Score, int Stars) ResultOf(int level)
    {
        var text = Array.Find(Levels.Split(' '), text => text.StartsWith($"{level}:", StringComparison.Ordinal));
        if (text is null)
            return default;
        var numbers = Array.ConvertAll(text.Split(':'), part => int.Parse(part, CultureInfo.InvariantCulture));
        return (Score: numbers[2], Stars: numbers[1]);
    }
}
