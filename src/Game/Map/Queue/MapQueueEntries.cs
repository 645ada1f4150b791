namespace Pelloria.Game;

/// <summary>
/// Lists all windows and actions that may come into the map's queue. The developer panel can queue each window, and a
/// test opens them all. Who makes a new window that waits for the map adds its name here.
/// </summary>
public static class MapQueueEntries
{
    public static readonly string[] Windows =
    [
        // The map itself
        "ComingSoon", "ErasureNotice", "GameUpdateScreen", "Halloween_Banner",
        "BoostScreen", "Life-Refill", "UserAvatarSelection", "MoreGames",
        // Rewards
        "DailyRewards",
        "LevelGiftEventStart", "LevelGiftEventWinner", "LevelGiftEventClose", "LevelGiftEventWinnerTheme",
        // Tournaments over levels of their own, and for wins in a row
        "LevelTournament_5_Start", "LevelTournament_10_Start", "LevelTournament_5_Boost", "LevelTournament_10_Boost",
        "TrophyTournament", "Trophy_Loss", "Trophy_Reward",
        // Tournaments with a list of the best, and their leagues
        "TournamentStartScreen", "Tournament", "TournamentClosedScreen",
        "StarTournamentStartScreen", "StarTournament-1", "StarTournamentClosedScreen", "StarTournamentSetName",
        "CandyTournamentStartScreen", "CandyTournament_leaderboard",
        "CandyTournamentClosedScreen", "CandyTournament_Winner",
        "League_Intro", "League_Entry_Blast", "League_Entry_Star", "League_EntryRewards",
        "League_Over_Blast", "League_Over_Star",
        "League_Upgrade", "League_Winner_Rewards", "LeagueUnlockNotification",
        // The shop
        "PreviousOfferScreen", "OfferScreen", "StartupScreen", "ThemeSale_nonPaying_1",
    ];

    /// <summary>What needs more than the name of a window.</summary>
    internal static MapQueueEntry[] Others =>
        [UpdateReward.Box, MapNews.LevelWindow, GiftBoxesOnMap.NewBoxes, TreasureOnMap.OpeningTreasure];
}
