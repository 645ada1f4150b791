using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud has to be asked which events run: none has been looked for yet, an answer is missing, the
/// player has come far enough for more of them, or the last look is hours ago. <see cref="MissingCloudData"/> looks
/// here in each frame, and <see cref="EventSearch"/> then looks for events.
/// </summary>
internal static class EventSearchSchedule
{
    /// <summary>
    /// Seconds from one look to the next if nothing asks for one sooner. The game may stay open for days, in which
    /// events begin.
    /// </summary>
    internal const float MaxPause = 2 * 3600;

    /// <summary>An event has ended, or an answer about events has not come.</summary>
    private static bool isSearchRequested;

    /// <summary>When events were looked for last, in seconds since the game was started.</summary>
    private static double lastSearchTime;

    /// <summary>
    /// The lowest level after which more kinds of events open, as of the last look; 0 before the first one.
    /// </summary>
    private static int nextUnlockLevel;

    // ---- Whether events have to be looked for ----

    internal static bool NeedsSearch
    {
        get
        {
            if (Online.Switches.AreEventsDisabled)
                return false;
            var isLastLookOld = Stage.Current.RealTime - lastSearchTime > MaxPause;
            return isSearchRequested || isLastLookOld || HasUnlockedEvents || IsTournamentUndecided;
        }
    }

    /// <summary>The player has come far enough for events that nobody has looked for yet.</summary>
    internal static bool HasUnlockedEvents =>
        !Online.Switches.AreEventsDisabled && UserProfile.LastUnlockedLevel > nextUnlockLevel;

    /// <summary>Only the cloud knows how the player's place in a tournament stands, or what it has won.</summary>
    private static bool IsTournamentUndecided =>
        LeagueManager.Instance.Entry.AwaitsCloud
        || StarTournamentController.Instance.AwaitsCloud
        || BlastTournamentController.Instance.AwaitsCloud
        || GhostTournamentController.Instance.AwaitsCloud;

    // ---- What has happened ----

    /// <summary>
    /// The cloud has not answered a question about events. It is asked again after the usual pause, which
    /// <see cref="CatchUp"/> keeps.
    /// </summary>
    internal static void RequestSearch() => isSearchRequested = true;

    /// <summary>
    /// An event has ended, and the next one may run already: the cloud is asked within a few seconds.
    /// </summary>
    internal static void OnEventEnded()
    {
        isSearchRequested = true;
        CloudGateway.Instance.CatchUp.RetrySoon();
    }

    /// <summary>
    /// To be called before one kind of event is looked for. If the cloud cannot be asked now, all events are looked
    /// for later.
    /// </summary>
    /// <returns>Whether the cloud can be asked now.</returns>
    internal static bool RequireCloudOrRetryLater()
    {
        if (CloudAccess.IsAvailable)
            return true;
        RequestSearch();
        return false;
    }

    /// <summary>All events are looked for now.</summary>
    /// <param name="nextUnlockLevel">More kinds of events open after this level.</param>
    internal static void MarkSearchStarted(int nextUnlockLevel)
    {
        lastSearchTime = Stage.Current.RealTime;
        isSearchRequested = !CloudAccess.IsAvailable;
        EventSearchSchedule.nextUnlockLevel = nextUnlockLevel;
    }

    /// <summary>Events were to be looked for, but the game has yet to read those that it has stored.</summary>
    internal static void PostponeSearch()
    {
        lastSearchTime = Stage.Current.RealTime;
        isSearchRequested = true;
    }
}
