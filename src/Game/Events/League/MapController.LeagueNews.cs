using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the map tells of the leagues when the player returns to it, and when each of these is due.</summary>
public partial class MapController
{
    /// <summary>Settings key: 1 once the player has been told that there will be leagues soon.</summary>
    private const string AheadToldKey = "shownLeagueUnlockNotification";

    /// <summary>From the level after this one on, players hear that there will be leagues.</summary>
    private const int LevelBeforeAnnouncement = 21;

    // ---- Before the player's first tournament ----

    private static News LeaguesAhead =>
        new(_ => AreLeaguesNear && Settings.GetInt(AheadToldKey) == 0, _ => TellLeaguesAhead()) { OnEveryMap = true };

    private static bool AreLeaguesNear =>
        UserProfile.LastUnlockedLevel > LevelBeforeAnnouncement
        && UserProfile.LastUnlockedLevel < Remote.LastLevelBeforeLeagues;

    private static void TellLeaguesAhead()
    {
        Settings.SetInt(AheadToldKey, 1);
        Queue("LeagueUnlockNotification", PopupPriority.RuntimeCondition);
    }

    // ---- Getting into a tournament ----

    private static News LeagueEntry =>
        new(_ => Leagues.Entry.ShouldShowInvitation, _ => LeagueWindows.QueueInvitation());

    private static News LeagueEntryGift => new(_ => LeagueEntryRewards.IsDue, _ => LeagueWindows.QueueEntryGift());

    private static News LeagueEntryOver =>
        new(_ => Leagues.Entry.ShouldShowMissed, _ => LeagueWindows.QueueEntryMissed());

    // ---- In the tournament ----

    private static News LeagueStart =>
        new(_ => RunningLeague is { ShouldShowStartScreen: true }, map => map.QueueLeagueStart());

    private static News LeagueList => new(_ => Leagues.ListNews.IsDueOnMap, map => map.QueueListAfterLevel());

    // ---- Its end ----

    /// <summary>The list with the last places leads on to the prize, or to the news that there is none.</summary>
    private static News LeagueResult =>
        new(_ => HasLeagueEndedWithoutPrize || IsLeaguePrizeDue, map => map.QueueLeagueList());

    private static bool HasLeagueEndedWithoutPrize => RunningLeague is { ShouldShowCloseScreen: true };

    private static bool IsLeaguePrizeDue =>
        RunningLeague is { ShouldShowRewardScreen: true } && !LeagueWindows.IsPrizeOpen;

    /// <summary>The player has risen or fallen, or stays in their league.</summary>
    private static News LeagueChange =>
        new(_ => StoredLeagueResult.IsLeagueChangeOverdue, _ => LeagueWindows.QueueLeagueChange());
}
