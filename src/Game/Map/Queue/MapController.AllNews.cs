namespace Pelloria.Game;

/// <summary>At the end of every return to the map: what the other rooms have to tell the player goes into the queue.</summary>
public partial class MapController
{
    /// <summary>The player has won the last level of the game.</summary>
    public bool ShouldShowComingSoon;

    /// <summary>The next return puts the player's pin beside the current level.</summary>
    public bool ShouldPlacePin;

    /// <summary>In the order in which they are looked at.</summary>
    internal static News[] AllNews =>
    [
        LeaguesAhead, Erasure, DailyCard, GameWon, GhostsPrize, GhostsStart, GhostsEnd, GhostsList, PinMoved, StreakChange, StreakAtStake,
        LeagueChange, LeagueEntry, LeagueEntryGift, LeagueEntryOver, LeagueStart, LeagueResult, LeagueList,
        EpisodeWon, GiftBoxNews, OtherGames, RoundsTreasure, RoundsStart, StreakStart, NewerGame, StarterPack, ThemeSaleNews, Offer, NextLevel,
    ];

    private static News GameWon => new(map => map.ShouldShowComingSoon, map =>
    {
        map.ShouldShowComingSoon = false;
        Queue("ComingSoon", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News PinMoved => new(_ => UserProfile.PlayedEventName.Length == 0, map => map.ShouldPlacePin = true);

    private static News NewerGame => new(_ => UserProfile.Instance.ShouldShowUpdateScreen, _ => Queue("GameUpdateScreen", PopupPriority.GameUpdate)) { OnEveryMap = true };

    private static News NextLevel => new(map => map.State.OpensBoostScreen, map =>
    {
        map.State.OpensBoostScreen = false;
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
        ResetState();
        InputController.Instance.DisableInputFor(InputPause);
        // The first one that was added to an empty queue has been shown already.
        if (waited && IsMapOnTop) StartFirstEntry();
    }

    /// <summary>The screens around a level set these for one return only.</summary>
    public void ResetState()
    {
        State.OpensBoostScreen = State.SwapsEpisode = State.UnlocksEpisode = State.UnlocksLevel = false;
        if (UserProfile.PlayedEventName.Length == 0) ShouldPlacePin = true;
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
