using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the cloud has to be asked again which events run. <see cref="MissingAnswers"/> looks here in each
/// frame.
/// </summary>
internal static class EventsDue
{
    /// <summary>
    /// Seconds from one look to the next if nothing asks for one sooner. The game may stay open for days, in which
    /// events begin.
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

    /// <summary>Events are looked for now.</summary>
    /// <param name="isComplete">False if not all of them can be asked for: then this look does not count.</param>
    internal static void NoteLook(bool isComplete)
    {
        lastLook = Stage.Current.RealTime;
        isDue = !isComplete;
    }

    /// <param name="afterLevel">More kinds of events open after this level.</param>
    internal static void NoteNextOpening(int afterLevel) => nextOpening = afterLevel;

    /// <summary>
    /// An event has ended, and the next one may run already: the cloud is asked without the usual pause.
    /// </summary>
    internal static void LookAgainSoon()
    {
        isDue = true;
        CloudGateway.Instance.CatchUp.AskSoon();
    }

    /// <summary>An answer about events has not come.</summary>
    internal static void LookAgainLater() => isDue = true;

    /// <summary>
    /// To be called before one kind of event is looked for. If the cloud cannot be asked now, all events are looked
    /// for later.
    /// </summary>
    /// <returns>Whether the cloud can be asked now.</returns>
    internal static bool RequireCloudOrLookLater()
    {
        if (CloudAccess.IsAvailable)
            return true;
        LookAgainLater();
        return false;
    }
}
