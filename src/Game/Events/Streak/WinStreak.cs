using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's wins in a row, as this device stores them.</summary>
/// <param name="Wins">0 to <see cref="GoldWins"/>.</param>
/// <param name="LastLevel">The last level that has counted; 0 without a win.</param>
internal sealed record WinStreak(int Wins, int LastLevel)
{
    /// <summary>
    /// Settings key: a text such as "3_57" for three wins, the last of them on level 57. Absent before the first win,
    /// and after a loss.
    /// </summary>
    private const string Key = "TrophyStatus";

    /// <summary>
    /// The wins in a row that give the crown of gold. More are not counted. In the window of these wins,
    /// TrophyTournament.tpl, the crowns and the bar (<see cref="StreakBar"/>) are made for 1, 3 and 5 wins.
    /// </summary>
    internal const int GoldWins = 5;

    private const int SilverWins = 3;

    public static CrownKind CrownOf(int wins) =>
        wins < 1 ? CrownKind.None
        : wins < SilverWins ? CrownKind.Bronze
        : wins < GoldWins ? CrownKind.Silver
        : CrownKind.Gold;

    public static bool IsStored => Settings.Has(Key);

    public static WinStreak Read() =>
        Settings.GetText(Key).Split('_') is [var wins, var level, ..]
            ? new WinStreak(wins.ToIntOrDefault(0), level.ToIntOrDefault(0))
            : new WinStreak(0, 0);

    public void Store() => Settings.SetText(Key, string.Create(CultureInfo.InvariantCulture, $"{Wins}_{LastLevel}"));

    public static void Delete() => Settings.Delete(Key);

    // ---- The level that may bring the next win ----

    private const string StartedLevelKey = "TrophyLevelStatus";

    /// <summary>
    /// The level of the road that the player has started during the event; null once it is won, or lost with wins in a
    /// row. If there are such wins and a level here as the game starts, the game was closed during that level.
    /// </summary>
    public static int? StartedLevel
    {
        get => Settings.Has(StartedLevelKey) ? Settings.GetInt(StartedLevelKey) : null;
        set
        {
            if (value is { } level)
                Settings.SetInt(StartedLevelKey, level);
            else
                Settings.Delete(StartedLevelKey);
        }
    }
}
