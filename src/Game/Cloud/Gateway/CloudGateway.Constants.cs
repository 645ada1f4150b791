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
                SalePopupLimit.Change(value.ToIntOrDefault(0));
                break;
            case nameof(ConstantRow.OfferPopup_Count):
                OfferController.Instance.SetMaxPopupShowCount(value.ToIntOrDefault(0));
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
        var isWantedByMakers = wanted != RemoteConfig.DefaultEasierFormRetriesByLevel;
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
