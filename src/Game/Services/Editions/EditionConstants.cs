using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Values that the makers tune for editions of the game on telephones. They stand in the same table as those of this
/// edition (see <see cref="ConstantRow"/>), which stores them as settings, and reads none of them.
/// </summary>
internal static class EditionConstants
{
    /// <summary>Minutes between two looks at the league's list of players.</summary>
    private const string LeagueRequestMinutes = "LeaderboardRequestTime";

    /// <summary>Names of rows, each with the setting that keeps its number.</summary>
    internal static readonly (string Row, string Setting)[] All =
    [
        // Levels, days and players of a round of the league.
        ("LCLeaderBoardLevelSlot", "LeaderBoard_LevelSlot"),
        ("LCLeaderBoardDays", "LeaderBoard_Days"),
        ("LCLeaderBoardUserCount", "LeaderBoard_UserCount"),
        .. SameNames.Select(name => (name, name)),
    ];

    /// <summary>Names of rows, and of the settings that keep them.</summary>
    private static string[] SameNames =>
    [
        LeagueRequestMinutes, "DoShowLeaderBoardScreen", "Ghost_From_Top_Count",
        // Advertisements and clips.
        "GP_SpotAd_Google", "GP_SpotAd_Ios", "GP_SpotAd_Amazon", "GP_SpotAd_Samsung",
        "Video_Ads_Available", "Life_Video_Count", "Rescue_Video_Count", "Boost_Video_Count",
        // Lost tries until a level gets easier, by episode and store.
        "Episode_1_Sp_Retry_Count", "Episode_1_Spl_Retry_Count",
        "Episode_2_Sp_Retry_Count", "Episode_2_Spl_Retry_Count",
        "Episode_3_4_Sp_Retry_Count", "Episode_3_4_Spl_Retry_Count",
        "Episode_5_Onwards_Sp_Retry_Count", "Episode_5_Onwards_Spl_Retry_Count",
        "Episode_1_Amazon_Sp_Retry_Count", "Episode_1_Amazon_Spl_Retry_Count",
        "Episode_2_Amazon_Sp_Retry_Count", "Episode_2_Amazon_Spl_Retry_Count",
        "Episode_3_4_Amazon_Sp_Retry_Count", "Episode_3_4_Amazon_Spl_Retry_Count",
        "Episode_5_Amazon_Onwards_Sp_Retry_Count", "Episode_5_Amazon_Onwards_Spl_Retry_Count",
        "Episode_1_Samsung_Sp_Retry_Count", "Episode_1_Samsung_Spl_Retry_Count",
        "Episode_2_Samsung_Sp_Retry_Count", "Episode_2_Samsung_Spl_Retry_Count",
        "Episode_3_4_Samsung_Sp_Retry_Count", "Episode_3_4_Samsung_Spl_Retry_Count",
        "Episode_5_Samsung_Onwards_Sp_Retry_Count", "Episode_5_Samsung_Onwards_Spl_Retry_Count",
    ];

    /// <summary>Seconds between two looks at the league's list of players.</summary>
    internal static int GetRequestInterval()
    {
        const int usualMinutes = 5,
            secondsAMinute = 60;
        return Settings.GetInt(LeagueRequestMinutes, usualMinutes) * secondsAMinute;
    }
}
