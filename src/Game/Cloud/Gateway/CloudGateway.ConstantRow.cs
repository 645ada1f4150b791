namespace Pelloria.Game;

/// <summary>
/// Lists the rows in which the makers tune the running game. <c>CloudGateway.Constants</c> reads them.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Names of rows that the game knows, besides four that are written out below. Most of them are for other editions
    /// of the game: here they are only kept as settings.
    /// </summary>
    public enum ConstantRow
    {
        ThemeSale_Count = 0,
        OfferPopup_Count = 1,
        GP_SpotAd_Google = 2,
        GP_SpotAd_Ios = 3,
        GP_SpotAd_Amazon = 4,
        GP_SpotAd_Samsung = 5,
        Episode_1_Sp_Retry_Count = 6,
        Episode_1_Spl_Retry_Count = 7,
        Episode_2_Sp_Retry_Count = 8,
        Episode_2_Spl_Retry_Count = 9,
        Episode_3_4_Sp_Retry_Count = 10,
        Episode_3_4_Spl_Retry_Count = 11,
        Episode_5_Onwards_Sp_Retry_Count = 12,
        Episode_5_Onwards_Spl_Retry_Count = 13,
        Video_Ads_Available = 14,
        Ghost_From_Top_Count = 15,
        Life_Video_Count = 16,
        Rescue_Video_Count = 17,
        Boost_Video_Count = 18,
        Episode_1_Amazon_Sp_Retry_Count = 19,
        Episode_1_Amazon_Spl_Retry_Count = 20,
        Episode_2_Amazon_Sp_Retry_Count = 21,
        Episode_2_Amazon_Spl_Retry_Count = 22,
        Episode_3_4_Amazon_Sp_Retry_Count = 23,
        Episode_3_4_Amazon_Spl_Retry_Count = 24,
        Episode_5_Amazon_Onwards_Sp_Retry_Count = 25,
        Episode_5_Amazon_Onwards_Spl_Retry_Count = 26,
        Episode_1_Samsung_Sp_Retry_Count = 27,
        Episode_1_Samsung_Spl_Retry_Count = 28,
        Episode_2_Samsung_Sp_Retry_Count = 29,
        Episode_2_Samsung_Spl_Retry_Count = 30,
        Episode_3_4_Samsung_Sp_Retry_Count = 31,
        Episode_3_4_Samsung_Spl_Retry_Count = 32,
        Episode_5_Samsung_Onwards_Sp_Retry_Count = 33,
        Episode_5_Samsung_Onwards_Spl_Retry_Count = 34,
        Google_Update_Version = 35,
        Amazon_Update_Version = 36,
        IOS_Update_Version = 37,
        SpotAdQueryTime = 38,
        LimitedOfferCapLimit = 39,
        LeaderboardRequestTime = 40,
        LCLeaderBoardLevelSlot = 41,
        LCLeaderBoardDays = 42,
        LCLeaderBoardUserCount = 43,
        DoShowLeaderBoardScreen = 44,
    }
}
