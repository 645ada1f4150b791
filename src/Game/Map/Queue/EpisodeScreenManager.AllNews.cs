namespace Pelloria.Game;

/// <summary>At the end of every return to the map: what the other rooms have to tell the player goes into the queue.</summary>
public partial class EpisodeScreenManager
{
    /// <summary>The player has won the last level of the game.</summary>
    public bool DoShowComingSoon;

    /// <summary>The next return puts the player's frame beside the current level.</summary>
    public bool MoveFrameToPosition;

    /// <summary>In the order in which they are looked at.</summary>
    internal static News[] AllNews =>
    [
        LeaguesAhead, Erasure, DailyCard, GameWon, GhostsPrize, GhostsStart, GhostsEnd, GhostsList, MarkerMoved, StreakChange, StreakAtStake,
        LeagueChange, LeagueEntry, LeagueEntryGift, LeagueEntryOver, LeagueStart, LeagueResult, LeagueList,
        LandWon, GiftBoxes, OtherGames, RoundsTreasure, RoundsStart, StreakStart, NewerGame, StarterPack, FeastSale, Offer, NextLevel,
    ];

    private static News GameWon => new(map => map.DoShowComingSoon, map =>
    {
        map.DoShowComingSoon = false;
        Queue("ComingSoon", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News MarkerMoved => new(_ => UserProfile.RunningEvent.Length == 0, map => map.MoveFrameToPosition = true);

    private static News NewerGame => new(_ => UserProfile.instance.doShowUpdateScreen, _ => Queue("GameUpdateScreen", PopupPriority.GameUpdate)) { OnEveryMap = true };

    private static News NextLevel => new(map => map.EpisodeData._callBoostScreen, map =>
    {
        map.EpisodeData._callBoostScreen = false;
        QueueBoostScreen();
    })
    { OnEveryMap = true };

    public void CheckAllPopupsCondition()
    {
        var waited = lst_popups.Count > 0;
        isNormalFlowRunning = hasToldStreak = false;
        var isOnRoad = !isEventLevel && !EpisodeData._isSpecialEpisode;
        // Whoever makes levels only wants to play on.
        foreach (var news in GameEditor.withCreator ? [NextLevel] : AllNews)
            if ((isOnRoad || news.OnEveryMap) && news.IsDue(this)) news.Tell(this);
        Resetdata();
        InputController.instance.DisableInputForDelay(InputPause);
        // The first one that was added to an empty queue has been shown already.
        if (waited && IsMapOnTop) StartFirstEntry();
    }

    /// <summary>The screens around a level set these for one return only.</summary>
    public void Resetdata()
    {
        EpisodeData._callBoostScreen = EpisodeData._swapEpisode = EpisodeData._unlockEpisode = EpisodeData._unlockLevel = false;
        if (UserProfile.RunningEvent.Length == 0) MoveFrameToPosition = true;
    }

    /// <summary>Opens the window of the newest level as soon as nothing else waits.</summary>
    public void CallBoostScreenFromGameOn()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
        QueueBoostScreen();
    }

    private static void QueueBoostScreen() => AddDetailsInPopupList(new PopupQueue(nameof(EpisodeScreen.OpenBoostScreen), false, PopupPriority.Boost,
        typeof(EpisodeScreen), [new("level", UserProfile.CurrentLevel)]));

    private static void Queue(string window, PopupPriority priority) => AddDetailsInPopupList(new PopupQueue(window, true, priority));
}
