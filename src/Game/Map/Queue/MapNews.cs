namespace Pelloria.Game;

/// <summary>
/// Lists all that the map may have to tell the player after a level, in the order in which the map checks whether it is
/// due. When something is due, and what it opens, stands in the folder of its event; the map's own news stand here.
/// </summary>
internal static class MapNews
{
    /// <summary>
    /// In the order in which they are checked. On a free map the first that is due opens its window at once. The
    /// windows of all others wait in the <see cref="MapQueue"/>: there this order decides only between those of one
    /// priority.
    /// </summary>
    internal static News[] All =>
    [
        LeagueNews.UpcomingUnlock,
        ErasureOnMap.Reminder,
        DailyCardOnMap.Card,
        GameWon,
        GhostsOnMap.Prize, GhostsOnMap.Start, GhostsOnMap.End,
        StreakOnMap.Change, StreakOnMap.Warning,
        LeagueNews.Change, LeagueNews.Entry, LeagueNews.EntryGift, LeagueNews.EntryMissed,
        LeagueNews.Start, LeagueNews.Result, LeagueNews.List,
        TreasureOnMap.Won,
        GiftsOnMap.Boxes,
        OtherGamesOnMap.Seen,
        LevelTournamentOnMap.Treasure, LevelTournamentOnMap.Start,
        StreakOnMap.Start,
        NewerGame,
        OfferNews.StarterPack, OfferNews.ThemeSale, OfferNews.PersonalOffer,
        NextLevel,
    ];

    /// <param name="isRoadShown">If not, only what belongs on every map is told.</param>
    internal static void AnnouncePending(bool isRoadShown)
    {
        // People who make levels want to play on, and nothing else.
        News[] allNews = GameEditor.IsMakingLevels ? [NextLevel] : All;
        foreach (var news in allNews)
        {
            var belongsHere = isRoadShown || news.IsToldOnEveryMap;
            if (belongsHere && news.IsPending())
                news.Announce();
        }
    }

    private static MapState State => MapController.Instance!.State;

    /// <summary>
    /// The player has won the last level of the game, and is to hear that more levels will come.
    /// </summary>
    private static News GameWon => new(() => State.IsGameWon, QueueGameWon) { IsToldOnEveryMap = true };

    private static void QueueGameWon()
    {
        State.ClearGameWon();
        MapQueue.Enqueue(nameof(ComingSoon), PopupPriority.Urgent);
    }

    private static News NewerGame =>
        new(
            () => GameUpdateScreen.IsPending,
            () => MapQueue.Enqueue(nameof(GameUpdateScreen), PopupPriority.GameUpdate)
        )
        {
            IsToldOnEveryMap = true,
        };

    /// <summary>The player goes straight on: the window of the current level opens.</summary>
    private static News NextLevel => new(() => State.OpensLevelWindow, OpenNextLevel) { IsToldOnEveryMap = true };

    private static void OpenNextLevel()
    {
        State.CancelLevelWindow();
        MapQueue.Enqueue(LevelWindow);
    }

    /// <summary>
    /// Opens the window of the level that is the current one by then. The entry needs a name of its own: none is added
    /// twice.
    /// </summary>
    internal static QueuedAction LevelWindow =>
        new("OpenBoostScreen", PopupPriority.LevelWindow, () => MapScreen.Instance!.LevelOpener.OpenWindow())
        {
            OpensWindow = true,
        };
}
