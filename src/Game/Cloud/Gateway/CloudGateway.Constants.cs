using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the table in which the makers tune the running game: each row has a name and a value. Seven count: the switch
/// of the friends' network, how often sales and offers show, the days between two offers, and the newest version in
/// each store. The others are only kept as settings.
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

    /// <summary>Name of a row, and of the setting that keeps it: 0 switches off the friends' network.</summary>
    internal const string SocialSwitch = "IsEnableFaceBook";

    private const string ConstantsTable = "PL_ConstantsData";

    /// <summary>Name of a row: when the game last wrote rows back, in seconds since 1970.</summary>
    private const string WrittenBackAt = "ConstantUpdateTimeStemp";

    /// <summary>
    /// Names of rows: after how many tries a player gets an easier form of a level, for ranges of levels and for all
    /// others.
    /// </summary>
    private const string LevelRetries = "spl_level_retries",
        DefaultRetries = "spl_default_retries";

    private const long SecondsADay = 86400;

    /// <summary>Reads the whole table and applies every row that the game knows.</summary>
    public void FetchConstants()
    {
        if (!IsCloudAvailable || WaitsForUser(FetchConstants))
            return;
        ReadTable(ConstantsTable, [], ApplyConstant, rowsOfLastPage =>
        {
            // An empty last page ends the reading before anything is written back.
            if (rowsOfLastPage > 0)
                WriteBackIfDue();
        });
    }

    /// <summary>Does what a row says, or keeps it as a setting.</summary>
    public void ApplyConstant(Row row)
    {
        // Some are entered as numbers.
        var (name, value) = (row.Text("ConstantName"), row.GetValueOrDefault("Value").Text ?? "");
        switch (name)
        {
            case SocialSwitch:
                Settings.SetInt(SocialSwitch, value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.ThemeSale_Count):
                ThemeSalePopup.Limit(value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.OfferPopup_Count):
                OfferController.Instance.LimitShows(value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.Google_Update_Version):
                CheckForGameUpdate("Google", value);
                break;
            case nameof(ConstantRow.Amazon_Update_Version):
                CheckForGameUpdate("Amazon", value);
                break;
            case nameof(ConstantRow.IOS_Update_Version):
                CheckForGameUpdate("Ios", value);
                break;
            case nameof(ConstantRow.LCLeaderBoardLevelSlot):
                Settings.SetInt("LeaderBoard_LevelSlot", value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.LCLeaderBoardDays):
                Settings.SetInt("LeaderBoard_Days", value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.LCLeaderBoardUserCount):
                Settings.SetInt("LeaderBoard_UserCount", value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.SpotAdQueryTime):
                // Nothing uses it any more.
                break;
            case WrittenBackAt or LevelRetries:
                Settings.SetText(name, value);
                break;
            default:
                if (name == DefaultRetries || Enum.GetNames<ConstantRow>().Contains(name))
                    Settings.SetInt(name, value.ToIntOrDefault(0));
                break;
        }
    }

    // ---- Writing back how many tries special levels take ----

    /// <summary>
    /// Once a day, if the game's remote values have other numbers of tries than the table, the table gets them.
    /// </summary>
    private void WriteBackIfDue()
    {
        var wanted = FirebaseController.Instance.Config.EasierFormRetriesByLevel;
        var now = GetCurrentTimestamp();
        var isDayOver = Settings.GetText(WrittenBackAt, "-1").ToLongOrDefault(0) + SecondsADay < now;
        var isTableOutdated = Settings.GetText(LevelRetries, wanted) != wanted;
        // Without remote values of its own the game has nothing to tell.
        var isWantedByMakers = wanted != Constants.DefaultSpecialFormRetriesByLevel;
        if (isDayOver && isTableOutdated && isWantedByMakers)
            WriteBackRetries(now);
    }

    public void WriteBackRetries(long now)
    {
        var remote = FirebaseController.Instance.Config;
        Row[] rows =
        [
            Constant(WrittenBackAt, now.ToString(CultureInfo.InvariantCulture)),
            Constant(LevelRetries, remote.EasierFormRetriesByLevel),
            Constant(DefaultRetries, remote.EasierFormRetries.ToString(CultureInfo.InvariantCulture)),
        ];
        Online.Ask(
            "write constants back",
            services => services.Tables.Put(ConstantsTable, rows),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(nameof(WriteBackRetries), $" Exception: {answer.Outcome}");
            }
        );
    }

    private static Row Constant(string name, string value) => new() { ["ConstantName"] = name, ["Value"] = value };
}
