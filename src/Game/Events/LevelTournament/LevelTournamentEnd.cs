using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores when the tournament over five or ten levels ends. That is needed until the end: also while the player has won
/// the levels, and waits for them to return.
/// </summary>
internal static class LevelTournamentEnd
{
    /// <summary>Settings key: the end as the tournament's row names it.</summary>
    private const string Key = "LevelTournamentEndTime";

    /// <summary>Settings key: the end by the trusted clock, which a player can't move.</summary>
    private const string TrustedKey = "LevelEventCompleteUnbiased";

    /// <summary>In UTC, as the cloud's tables write it.</summary>
    public static string Time => Settings.GetText(Key);

    public static void Store(string time, TimeSpan left)
    {
        Settings.SetText(Key, time);
        StoreTimeLeft(left);
    }

    public static void StoreTimeLeft(TimeSpan left) => EventEnd.Store(TrustedKey, left);

    /// <summary>
    /// How much time is left to play the levels. While a clock is wrong, another end counts in place of the stored one.
    /// </summary>
    public static TimeSpan ReadAndCorrectTimeLeft() => EventEnd.ReadAndCorrectTimeLeft(TrustedKey);

    /// <summary>
    /// The same for levels that the player waits for. If a clock is wrong, the other end replaces the stored one for
    /// good.
    /// </summary>
    public static TimeSpan ReadAndCorrectTimeLeftForRepeat() =>
        WaitEnd.ReadAndCorrectTimeLeft(TrustedKey, EventEnd.MaxDuration);

    /// <summary>The tournament is over for good. The trusted end stays until the next one replaces it.</summary>
    public static void Delete() => Settings.Delete(Key);
}
