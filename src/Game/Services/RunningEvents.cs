namespace Pelloria.Game;

/// <summary>
/// Adds to the name of a place in the game which events run there, such as "rescue_star_gift": the makers see what
/// players do during events.
/// </summary>
public static class RunningEvents
{
    /// <summary>For a level of the road.</summary>
    public static string AppendTo(string place) =>
        place
        + (
            TournamentManager.Instance.RunningEvents.Contains(TournamentType.TrophyTournament)
            && TrophyClock.Instance.RemainingTime > 0
                ? "_trophy"
                : ""
        )
        + Tournaments()
        + (LevelGiftEventClock.Instance.RemainingTime > 0 ? "_gift" : "");

    /// <summary>For a level of the event with five or ten levels of its own.</summary>
    public static string AppendToRounds(string place) =>
        place
        + (TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5) ? "_level5" : "_level10")
        + Tournaments();

    private static string Tournaments() =>
        (BlastTournamentClock.Instance.RemainingTime > 0 ? "_blast" : "")
        + (StarTournamentClock.Instance.RemainingTime > 0 ? "_star" : "")
        + (GhostTournamentClock.Instance.RemainingTime > 0 ? "_season" : "");
}
