using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the cloud is asked which events run, and for which kinds of events the player has come far enough. That
/// happens after each synchronisation, and whenever <see cref="CatchUp"/> finds that something is missing.
/// </summary>
internal static class EventSearch
{
    /// <summary>
    /// So many seconds after the last look, the game looks again. It may stay open for days, in which events begin.
    /// </summary>
    internal const float LongestPause = 2 * 3600;

    /// <summary>Events have to be looked for again: one has ended, or an answer about them has not come.</summary>
    private static bool isDue;

    /// <summary>When events were looked for last, in seconds since the game was started.</summary>
    private static double lastLook;

    /// <summary>
    /// The lowest level after which more kinds of events open, as of the last look; 0 before the first one.
    /// </summary>
    private static int nextOpening;

    /// <summary>
    /// Events have to be looked for: it is not known which ones run, how the player's place in one stands, or what it
    /// has won.
    /// </summary>
    internal static bool LacksEvents
    {
        get
        {
            if (Online.Switches.NoEvents)
                return false;
            var isLastLookOld = Stage.Current.RealTime - lastLook > LongestPause;
            return isDue || isLastLookOld || HasOpenedEvents || IsTournamentUndecided;
        }
    }

    private static bool IsTournamentUndecided =>
        LeagueManager.Instance.Entry.AwaitsCloud
        || StarTournamentController.Instance.AwaitsCloud
        || BlastTournamentController.Instance.AwaitsCloud
        || GhostTournamentController.Instance.AwaitsCloud;

    /// <summary>The player has come far enough for events that nobody has looked for yet.</summary>
    internal static bool HasOpenedEvents => !Online.Switches.NoEvents && UserProfile.LastUnlockedLevel > nextOpening;

    /// <summary>An event has ended, and the next one may run already.</summary>
    internal static void LookForNext()
    {
        isDue = true;
        CloudGateway.Instance.CatchUp.LookSoon();
    }

    /// <summary>An answer about events has not come.</summary>
    internal static void LookAgainLater() => isDue = true;

    /// <summary>
    /// Whoever looks for one kind of event asks this first. Without a connection, all events are looked for later.
    /// </summary>
    internal static bool RequireCloud()
    {
        if (CloudAccess.IsAvailable)
            return true;
        isDue = true;
        return false;
    }

    /// <summary>Looks for each kind of event that the player has come far enough for. None waits for another.</summary>
    internal static void LookForAll()
    {
        if (Online.Switches.NoEvents)
            return;
        lastLook = Stage.Current.RealTime;
        var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
        isDue = !isGameReady || !CloudAccess.IsAvailable;
        if (!isGameReady)
            return;

        var remote = FirebaseController.Instance.Config;
        nextOpening = FindNextOpening(remote);
        if (HasPassed(remote.LastLevelBeforeGifts))
            GiftEventSearch.Update();
        OldLeagueState.ResetOnce();
        if (HasPassed(remote.LastLevelBeforeLeagues))
            LeagueSearch.Update();
        if (HasPassed(remote.LastLevelBeforeLevelTournaments))
            UpdateLevelTournament();
        if (HasPassed(remote.LastLevelBeforeTrophies) && !TrophyTournamentManager.HasJoined)
            TrophyTournamentSearch.LookFor();
        UpdateGhostTournament(remote.LastLevelBeforeSeasons);
    }

    private static bool HasPassed(int level) => UserProfile.LastUnlockedLevel > level;

    private static int FindNextOpening(RemoteConfig remote)
    {
        List<int> lastLevelsBefore =
        [
            remote.LastLevelBeforeGifts,
            remote.LastLevelBeforeLeagues,
            remote.LastLevelBeforeLevelTournaments,
            remote.LastLevelBeforeTrophies,
        ];
        if (Seasons.AreOn)
            lastLevelsBefore.Add(remote.LastLevelBeforeSeasons);
        return lastLevelsBefore.Where(level => !HasPassed(level)).DefaultIfEmpty(int.MaxValue).Min();
    }

    private static void UpdateLevelTournament()
    {
        if (LevelTournamentManager.IsWinUnreported)
            LevelTournamentCounts.ReportWin(LevelTournamentManager.StoredId, shouldLookForNext: true);
        else
            LevelTournamentSearch.LookFor();
    }

    /// <summary>Whoever has a place in the tournament of ghosts plays on, also after the season.</summary>
    private static void UpdateGhostTournament(int lastLevelBefore)
    {
        var hasPlace = GhostTournamentController.Instance.TakeUpPlace() != 0;
        if (hasPlace)
            GhostTournamentController.Instance.JoinOrResume();
        else if (Seasons.AreOn && HasPassed(lastLevelBefore))
            GhostSearch.LookFor();
    }
}
