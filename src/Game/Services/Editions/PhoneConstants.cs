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
        .. NamesOfBoth.Concat(NamesOfRetryCounts).Select(name => (name, name)),
    ];

    /// <summary>Rows whose settings have the same name.</summary>
    private static string[] NamesOfBoth =>
    [
        "LeaderboardRequestTime", "DoShowLeaderBoardScreen", "Ghost_From_Top_Count",
        // Advertisements and clips.
        "GP_SpotAd_Google", "GP_SpotAd_Ios", "GP_SpotAd_Amazon", "GP_SpotAd_Samsung",
        "Video_Ads_Available", "Life_Video_Count", "Rescue_Video_Count", "Boost_Video_Count",
    ];

    /// <summary>
    /// Rows that say after how many lost tries a level gets an easier form, such as "Episode_1_Sp_Retry_Count". Their
    /// settings have the same name, too.
    /// </summary>
    private static IEnumerable<string> NamesOfRetryCounts =>
        from episodes in EpisodesByStore
        from form in (string[])[EasyForm, EasiestForm]
        select $"{episodes}_{form}_Retry_Count";

    private const string EasyForm = "Sp",
        EasiestForm = "Spl";

    private static string[] EpisodesByStore =>
    [
        "Episode_1", "Episode_2", "Episode_3_4", "Episode_5_Onwards",
        "Episode_1_Amazon", "Episode_2_Amazon", "Episode_3_4_Amazon", "Episode_5_Amazon_Onwards",
        "Episode_1_Samsung", "Episode_2_Samsung", "Episode_3_4_Samsung", "Episode_5_Samsung_Onwards",
    ];
}
