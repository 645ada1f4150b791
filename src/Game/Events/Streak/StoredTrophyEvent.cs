using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What this device stores of the event for wins in a row, so that it goes on after a new start of the game.
/// </summary>
internal static class StoredTrophyEvent
{
    /// <summary>Settings key: 1 while the player takes part.</summary>
    private const string JoinedKey = "TrophyTournamentStarted";

    /// <summary>
    /// Settings keys: the event's times, its end also by the trusted clock, which a player can't move.
    /// </summary>
    private const string StartKey = "TrophyTournamentStartTime",
        EndKey = "TrophyTournamentEndTime",
        TrustedEndKey = "TrophyEventCompleteUnbiased";

    public static bool HasJoined => Settings.GetInt(JoinedKey) != 0;

    public static bool HasEnd => Settings.Has(EndKey);

    /// <summary>The player takes part from now on.</summary>
    public static void Store(string start, DateTime end, TimeSpan left)
    {
        Settings.SetInt(JoinedKey, 1);
        Settings.SetText(StartKey, start);
        Settings.SetText(EndKey, DateText.WriteForTables(end));
        StoreTimeLeft(left);
    }

    public static void StoreTimeLeft(TimeSpan left) => EventEnd.Store(TrustedEndKey, left);

    /// <summary>If a clock is wrong, this stores another end.</summary>
    public static TimeSpan ReadAndCorrectTimeLeft() => EventEnd.ReadAndCorrectTimeLeft(TrustedEndKey);

    public static void Delete()
    {
        Settings.SetInt(JoinedKey, 0);
        Settings.Delete(StartKey, EndKey, TrustedEndKey);
    }
}
