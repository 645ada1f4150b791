namespace Pelloria.Game;

/// <summary>At the end of every return to the map: what the other rooms have to tell the player goes into the queue.</summary>
public partial class MapController
{
    /// <summary>The player has won the last level of the game, and has not been told yet that more will come.</summary>
    private bool isGameWon;

    /// <summary>In the order in which they are looked at.</summary>
    internal static News[] AllNews =>
    [
        LeaguesAhead, Erasure, DailyCard, GameWon, GhostsPrize, GhostsStart, GhostsEnd, StreakChange, StreakAtStake,
        LeagueChange, LeagueEntry, LeagueEntryGift, LeagueEntryOver, LeagueStart, LeagueResult, LeagueList,
        EpisodeWon, GiftBoxNews, OtherGames, RoundsTreasure, RoundsStart, StreakStart, NewerGame, StarterPack, ThemeSaleNews, Offer, NextLevel,
    ];

    private static News GameWon => new(map => map.isGameWon, map =>
    {
        map.isGameWon = false;
        Queue("ComingSoon", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News NewerGame => new(_ => GameUpdateScreen.IsDue, _ => Queue("GameUpdateScreen", PopupPriority.GameUpdate)) { OnEveryMap = true };

    private static News NextLevel => new(map => map.State.OpensBoostScreen, map =>
    {
        map.State.ForgetBoostScreen();
        QueueBoostScreen();
    })
    { OnEveryMap = true };

    public void QueueNews()
    {
        var waited = Entries.Count > 0;
        IsReturning = hasToldStreak = false;
        var isOnRoad = !ShowsTournament && !State.IsTheme;
        // Whoever makes levels only wants to play on.
        foreach (var news in GameEditor.IsMakingLevels ? [NextLevel] : AllNews)
            if ((isOnRoad || news.OnEveryMap) && news.IsDue(this)) news.Tell(this);
        State.ForgetLastLevel();
        InputController.Instance.DisableInputFor(InputPause);
        // The first one that was added to an empty queue has been shown already.
        if (waited && IsMapOnTop) StartFirstEntry();
    }

    /// <summary>Opens the window of the newest level as soon as nothing else waits.</summary>
    public void OpenNewestLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        QueueBoostScreen();
    }

    private static void QueueBoostScreen() => Enqueue(new MapQueueEntry(nameof(MapScreen.OpenBoostScreen), false, PopupPriority.Boost,
        typeof(MapScreen), [new("level", UserProfile.CurrentLevel)]));

    private static void Queue(string window, PopupPriority priority) => Enqueue(new MapQueueEntry(window, true, priority));
}
