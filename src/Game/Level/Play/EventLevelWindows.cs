namespace Pelloria.Game;

/// <summary>
/// Names the windows that end a level. Tournaments over five or ten levels have windows of their own.
/// </summary>
internal static class EventLevelWindows
{
    /// <summary>Asks whether the player wants to give up the level.</summary>
    internal static string? Quit =>
        Choose(
            defaultWindow: ScreenNames.QuitLevel,
            inTournamentOf5: "LevelTournament_5_QuitConfirm",
            inTournamentOf10: "LevelTournament_10_QuitConfirm"
        );

    /// <summary>Tells that the level is lost.</summary>
    internal static string? Lost =>
        Choose(
            defaultWindow: ScreenNames.LevelFail,
            inTournamentOf5: "LevelTournament_5_LevelFailed",
            inTournamentOf10: "LevelTournament_10_LevelFailed"
        );

    private static string? Choose(string defaultWindow, string inTournamentOf5, string inTournamentOf10)
    {
        if (LevelScreen.IsOrdinaryLevel)
            return defaultWindow;
        var tournaments = TimedEvents.Instance;
        if (tournaments.RunningEvents.Contains(TimedEventKind.Level_10))
            return inTournamentOf10;
        return tournaments.HasFiveLevels ? inTournamentOf5 : null;
    }
}
