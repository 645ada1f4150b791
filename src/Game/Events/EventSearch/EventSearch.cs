namespace Pelloria.Game;

/// <summary>
/// Asks the cloud which events run, of all kinds that are open to the player. That happens after each synchronisation,
/// and whenever <see cref="EventSearchSchedule"/> says so.
/// </summary>
internal static class EventSearch
{
    /// <summary>Looks for each kind of event that is open to the player. None waits for another.</summary>
    internal static void SearchAll()
    {
        if (Online.Switches.AreEventsDisabled)
            return;
        // Events that this device has stored go on first (see StoredEvents). Otherwise new ones would replace them.
        var isGameReady = UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed;
        if (!isGameReady)
        {
            EventSearchSchedule.PostponeSearch();
            return;
        }

        var remote = FirebaseController.Instance.Config;
        EventSearchSchedule.MarkSearchStarted(FindNextUnlockLevel(remote));
        if (HasPassed(remote.LastLevelBeforeGifts))
            GiftEventSearch.ReportThenSearch();
        // Before the leagues: a place left by an old version would be taken for one of today.
        OldLeagueState.ResetOnce();
        if (HasPassed(remote.LastLevelBeforeLeagues))
            LeagueSearch.Update();
        if (HasPassed(remote.LastLevelBeforeLevelTournaments))
            UpdateLevelTournament();
        if (HasPassed(remote.LastLevelBeforeTrophies) && !StoredTrophyEvent.HasJoined)
            TrophyTournamentSearch.Search();
        UpdateGhostTournament(remote.LastLevelBeforeGhosts);
    }

    private static bool HasPassed(int level) => UserProfile.LastUnlockedLevel > level;

    private static int FindNextUnlockLevel(RemoteConfig remote)
    {
        List<int> lastLevelsBefore =
        [
            remote.LastLevelBeforeGifts,
            remote.LastLevelBeforeLeagues,
            remote.LastLevelBeforeLevelTournaments,
            remote.LastLevelBeforeTrophies,
        ];
        if (Seasons.AreOn)
            lastLevelsBefore.Add(remote.LastLevelBeforeGhosts);
        return lastLevelsBefore.Where(level => !HasPassed(level)).DefaultIfEmpty(int.MaxValue).Min();
    }

    private static void UpdateLevelTournament()
    {
        if (LevelTournamentCounts.IsWinUnreported)
            LevelTournamentCounts.ReportWin(LevelTournamentManager.StoredId, shouldSearchForNextEvent: true);
        else
            LevelTournamentSearch.Search();
    }

    /// <summary>A player who has a place in the tournament of ghosts plays on, also after the season.</summary>
    private static void UpdateGhostTournament(int lastLevelBefore)
    {
        var hasPlace = GhostTournamentController.Instance.RestorePostponedPlace() != 0;
        if (hasPlace)
            GhostTournamentController.Instance.JoinOrResume();
        else if (Seasons.AreOn && HasPassed(lastLevelBefore))
            GhostSearch.Search();
    }
}
