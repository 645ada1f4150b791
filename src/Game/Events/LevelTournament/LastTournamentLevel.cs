using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores which level of the tournament over five or ten levels was started last, and which was won last.
/// </summary>
internal static class LastTournamentLevel
{
    private const string StartedKey = "Tournament_LevelStarted",
        WonKey = "Tournament_LevelCompleted";

    /// <summary>0 if none was started.</summary>
    public static int Started => Settings.GetInt(StartedKey);

    /// <summary>0 if none was won.</summary>
    public static int Won => Settings.GetInt(WonKey);

    /// <summary>
    /// The game was closed during one of five levels. In the first one the player had nothing to lose yet. Says nothing
    /// about ten levels, where a lost one leaves the same trace.
    /// </summary>
    public static bool WasAbandoned
    {
        get
        {
            var isInFirstLevel = Started == 1 && !Settings.Has(WonKey);
            return Settings.Has(StartedKey) && Started != Won && !isInFirstLevel;
        }
    }

    public static void RecordStart(int level) => Settings.SetInt(StartedKey, level);

    public static void RecordWin(int level)
    {
        RecordStart(level);
        Settings.SetInt(WonKey, level);
    }

    public static void Delete() => Settings.Delete(StartedKey, WonKey);
}
