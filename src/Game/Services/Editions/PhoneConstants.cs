namespace Pelloria.Game;

/// <summary>
/// Rows of the makers' table that tune the game's telephone editions. <see cref="ServerConstants"/> keeps their numbers
/// as settings, so that a player's file has them for all editions.
/// </summary>
internal static class PhoneConstants
{
    /// <summary>Names of rows, each with the settings key of its number.</summary>
    internal static readonly (string Row, string Setting)[] All =
    [
        // Levels, days and players of a round of the league.
        ("LCLeaderBoardLevelSlot", "LeaderBoard_LevelSlot"),
        ("LCLeaderBoardDays", "LeaderBoard_Days"),
        ("LCLeaderBoardUserCount", "LeaderBoard_UserCount"),
        .. NamedLikeSetting.Concat(LostTries).Select(name => (name, name)),
    ];

    private static string[] NamedLikeSetting =>
    [
        "LeaderboardRequestTime", "DoShowLeaderBoardScreen", "Ghost_From_Top_Count",
        // Advertisements and clips.
        "GP_SpotAd_Google", "GP_SpotAd_Ios", "GP_SpotAd_Amazon", "GP_SpotAd_Samsung",
        "Video_Ads_Available", "Life_Video_Count", "Rescue_Video_Count", "Boost_Video_Count",
    ];

    /// <summary>
    /// After how many lost tries a level gets its easy form ("Episode_1_Sp_Retry_Count"), and after how many its
    /// easiest one ("Episode_1_Spl_Retry_Count").
    /// </summary>
    private static IEnumerable<string> LostTries =>
        from episodes in EpisodesByStore
        from form in EasyForms
        select $"{episodes}_{form}_Retry_Count";

    private static string[] EasyForms => ["Sp", "Spl"];

    private static string[] EpisodesByStore =>
    [
        "Episode_1", "Episode_2", "Episode_3_4", "Episode_5_Onwards",
        "Episode_1_Amazon", "Episode_2_Amazon", "Episode_3_4_Amazon", "Episode_5_Amazon_Onwards",
        "Episode_1_Samsung", "Episode_2_Samsung", "Episode_3_4_Samsung", "Episode_5_Samsung_Onwards",
    ];
}
