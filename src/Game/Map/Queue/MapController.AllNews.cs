namespace Pelloria.Game;

/// <summary>
/// Decides, each time the map has come back, which news the player gets to see, and in which order they are looked at.
/// A news of an event stands in that event's folder, in its own part of this class.
/// </summary>
public partial class MapController
{
    /// <summary>A property, for static fields that lie in several files are not set in any fixed order.</summary>
    internal static News[] AllNews =>
    [
        LeaguesAhead, Erasure, DailyCard, GameWon, GhostsPrize, GhostsStart, GhostsEnd, StreakNews,
        LeagueChange, LeagueEntry, LeagueEntryGift, LeagueEntryOver, LeagueStart, LeagueResult, LeagueList,
        EpisodeWon, GiftBoxNews, OtherGames, RoundsTreasure, RoundsStart, StreakStart, NewerGame, StarterPack, ThemeSaleNews, Offer, NextLevel,
    ];

    /// <summary>
    /// Ends a return to the map: puts all that is due into the queue, and opens the first window of it.
    /// </summary>
    public void QueueNews()
    {
        // Enqueue shows the first entry of an empty queue at once. If something has waited during the return, nobody
        // does that.
        var hasWaited = Entries.Count > 0;
        IsReturning = false;
        // People who make levels want to play on, and nothing else.
        News[] allNews = GameEditor.IsMakingLevels ? [NextLevel] : AllNews;
        // Chosen first, for a news may already lead to another map.
        var newsOfThisMap = ShowsRoad ? allNews : allNews.Where(news => news.OnEveryMap).ToArray();
        foreach (var news in newsOfThisMap)
            if (news.IsDue(this))
                news.Tell(this);

        State.ForgetLastLevel();
        InputController.Instance.DisableInputFor(InputPause);
        if (hasWaited && IsMapOnTop)
            StartFirstEntry();
    }

    // ---- News of the map itself ----

    /// <summary>
    /// The player has won the last level of the game, and is to hear that more levels will come.
    /// </summary>
    private bool isGameWon;

    private void NoteWonGame(MapReturn back)
    {
        // The win has asked the cloud for new levels. If they have come by now, the game is not won.
        if (back.IsGameWon && UserProfile.HasWonAll)
            isGameWon = true;
    }

    private static News GameWon => new(map => map.isGameWon, map => map.TellGameWon()) { OnEveryMap = true };

    private void TellGameWon()
    {
        isGameWon = false;
        Queue(nameof(ComingSoon), PopupPriority.RuntimeCondition);
    }

    private static News NewerGame =>
        new(_ => GameUpdateScreen.IsDue, _ => Queue(nameof(GameUpdateScreen), PopupPriority.GameUpdate))
        {
            OnEveryMap = true,
        };

    /// <summary>The player goes straight on: the window of the current level opens.</summary>
    private static News NextLevel =>
        new(map => map.State.OpensLevelWindow, map => map.OpenNextLevel()) { OnEveryMap = true };

    private void OpenNextLevel()
    {
        State.ForgetLevelWindow();
        QueueBoostScreen();
    }

    /// <summary>Opens the window of the newest level as soon as nothing else waits.</summary>
    public void OpenNewestLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        QueueBoostScreen();
    }

    private static void QueueBoostScreen() =>
        Enqueue(
            new MapQueueEntry(
                nameof(MapScreen.OpenBoostScreen),
                isWindow: false,
                PopupPriority.Boost,
                typeof(MapScreen),
                [new("level", UserProfile.CurrentLevel)]
            )
        );

    private static void Queue(string window, PopupPriority priority) =>
        Enqueue(new MapQueueEntry(window, isWindow: true, priority));
}
