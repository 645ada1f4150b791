namespace Pelloria.Game;

/// <summary>
/// Adds to the name of a place in the game which events run there, such as "rescue_star_gift": the makers see what
/// players do during events.
/// </summary>
public static class RunningEvents
{
    /// <summary>For a level of the road.</summary>
    public static string AppendToRoadPlace(string place)
    {
        var isTrophyRunning =
            TimedEvents.Instance.RunningEvents.Contains(TimedEventKind.TrophyTournament)
            && TrophyClock.Instance.RemainingTime > 0;
        if (isTrophyRunning)
            place += "_trophy";
        place = AppendTournaments(place);
        if (LevelGiftEventClock.Instance.RemainingTime > 0)
            place += "_gift";
        return place;
    }

    /// <summary>For a level of the event with five or ten levels of its own.</summary>
    public static string AppendToTournamentPlace(string place)
    {
        var hasFiveLevels = TimedEvents.Instance.HasFiveLevels;
        return AppendTournaments(place + (hasFiveLevels ? "_level5" : "_level10"));
    }

    private static string AppendTournaments(string place)
    {
        if (BlastTournamentClock.Instance.RemainingTime > 0)
            place += "_blast";
        if (StarTournamentClock.Instance.RemainingTime > 0)
            place += "_star";
        // The makers' reports call the ghosts' tournament so.
        if (GhostTournamentClock.Instance.RemainingTime > 0)
            place += "_season";
        return place;
    }
}
