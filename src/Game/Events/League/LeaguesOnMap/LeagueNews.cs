using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the map tells of the leagues when the player returns to it, and when each of these is due. What happens while
/// the player looks at the map is told by <see cref="LeaguesOnMap"/>.
/// </summary>
internal static class LeagueNews
{
    /// <summary>Settings key: 1 once the player has been told that there will be leagues soon.</summary>
    private const string UnlockAnnouncedKey = "shownLeagueUnlockNotification";

    /// <summary>
    /// Players who have come to this level hear that there will be leagues. It has to be lower than
    /// <see cref="RemoteConfig.LastLevelBeforeLeagues"/>.
    /// </summary>
    internal const int FirstLevelOfAnnouncement = 22;

    private static LeagueManager Leagues => LeagueManager.Instance;

    private static ISlotTournament? Tournament => LeagueTournaments.Current;

    // ---- Before the player's first tournament ----

    /// <summary>There will be leagues soon.</summary>
    internal static News UpcomingUnlock =>
        new(() => AreLeaguesNear && Settings.GetInt(UnlockAnnouncedKey) == 0, AnnounceUpcomingUnlock)
        {
            IsToldOnEveryMap = true,
        };

    private static bool AreLeaguesNear =>
        UserProfile.LastUnlockedLevel >= FirstLevelOfAnnouncement
        && UserProfile.LastUnlockedLevel < FirebaseController.Instance.Config.LastLevelBeforeLeagues;

    private static void AnnounceUpcomingUnlock()
    {
        Settings.SetInt(UnlockAnnouncedKey, 1);
        MapQueue.Enqueue(nameof(LeagueUnlockNotification), PopupPriority.Urgent);
    }

    // ---- Getting into a tournament ----

    /// <summary>The player can get into a tournament.</summary>
    internal static News Entry => new(() => LeagueEntryNews.IsInvitationDue, () => LeagueWindows.QueueInvitation());

    /// <summary>The player has got in, and gets a gift for it.</summary>
    internal static News EntryGift => new(() => LeagueEntryRewards.IsDue, LeagueWindows.QueueEntryGift);

    /// <summary>It is too late to get in.</summary>
    internal static News EntryMissed => new(() => Leagues.EntryNews.IsMissedDue, LeagueWindows.QueueEntryMissed);

    // ---- In the tournament ----

    /// <summary>The tournament greets the player.</summary>
    internal static News Start => new(() => Tournament is { ShouldShowStartScreen: true }, LeagueWindows.QueueStart);

    /// <summary>The last level may have changed the list of players.</summary>
    internal static News List => new(() => Leagues.ListNews.IsDueOnMap, QueueListAfterLevel);

    /// <summary>Without a connection the newest list can't come. It is shown at a later return to the map.</summary>
    private static void QueueListAfterLevel()
    {
        if (!Internet.IsReachable)
            return;
        LeagueWindows.QueueList();
        Leagues.ListNews.CancelAfterLevel();
    }

    // ---- Its end ----

    /// <summary>The list with the last places leads on to the prize, or to the news that there is none.</summary>
    internal static News Result => new(() => HasEndedWithoutPrize || IsPrizeDue, LeagueWindows.QueueList);

    internal static bool HasEndedWithoutPrize => Tournament is { HasEndedWithoutPrize: true };

    private static bool IsPrizeDue => Tournament is { HasWonPrize: true } && !LeagueWindows.IsPrizeOpen;

    /// <summary>The player has risen or fallen, or stays in their league.</summary>
    internal static News Change => new(() => LeagueChangeNews.IsOverdue, LeagueWindows.QueueLeagueChange);
}
