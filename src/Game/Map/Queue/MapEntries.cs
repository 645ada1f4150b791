namespace Pelloria.Game;

/// <summary>What may wait in the map's queue. Every room enrols its windows here, so that a test can open each of them from there.</summary>
public static class MapEntries
{
    public static readonly string[] Windows =
    [
        // The map itself
        "ComingSoon", "ErasureNotice", "GameUpdateScreen", "Halloween_Banner", "BoostScreen", "Life-Refill", "UserAvatarSelection", "MoreGames",
        // Rewards
        "DailyRewards", "RewardsCommonPopup", "LevelGiftEventStart", "LevelGiftEventWinner", "LevelGiftEventClose", "LevelGiftEventWinnerTheme",
        // Tournaments over levels of their own, and for wins in a row
        "LevelTournament_5_Start", "LevelTournament_10_Start", "LevelTournament_5_Boost", "LevelTournament_10_Boost",
        "TrophyTournament", "Trophy_Loss", "Trophy_Reward",
        // Tournaments with a list of the best, and their leagues
        "TournamentStartScreen", "Tournament", "TournamentClosedScreen",
        "StarTournamentStartScreen", "StarTournament-1", "StarTournamentClosedScreen", "StarTournamentSetName",
        "CandyTournamentStartScreen", "CandyTournament_leaderboard", "CandyTournamentClosedScreen", "CandyTournament_Winner",
        "League_Intro", "League_Entry_Blast", "League_Entry_Star", "League_EntryRewards", "League_Over_Blast", "League_Over_Star",
        "League_Upgrade", "League_Winner_Rewards", "LeagueUnlockNotification",
        // The shop
        "PreviousOfferScreen", "OfferScreen", "StartupScreen", "ThemeSale_nonPaying_1",
    ];

    /// <summary>Methods of the map, with arguments that do for a look.</summary>
    public static readonly (string Name, Type Type, object[] Arguments)[] Actions =
    [
        (nameof(MapScreen.OpenBoostScreen), typeof(MapScreen), [1]),
        (nameof(MapController.PlaceGiftBoxes), typeof(MapController), [0, true]),
        (nameof(MapController.OpenWonTreasure), typeof(MapController), []),
        (nameof(MapController.TakeTurn), typeof(MapController), []),
    ];
}
