using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the table in which the makers tune the running game: each row has a name and a value. Seven count: the switch
/// of the friends' network, how often sales and offers show, the days between two offers, and the newest version in
/// each store. The others are only kept as settings.
/// </summary>
internal static class MakersConstants
{
    /// <summary>Name of a row, and of the setting that keeps it: 0 switches off the friends' network.</summary>
    internal const string SocialSwitch = "IsEnableFaceBook";

    internal const string Table = "PL_ConstantsData";

    /// <summary>Reads the whole table and applies every row that the game knows.</summary>
    internal static void Fetch()
    {
        if (!CloudAccess.IsAvailable || CloudAccess.WaitsForUser(Fetch))
            return;
        TableReader.Scan(Table, [], Apply, rowsOfLastPage =>
        {
            // An empty last page ends the reading before anything is written back.
            if (rowsOfLastPage > 0)
                RetriesWriteBack.WriteIfDue();
        });
    }

    /// <summary>Does what a row says, or keeps it as a setting.</summary>
    internal static void Apply(Row row)
    {
        // Some are entered as numbers.
        var (name, value) = (row.Text("ConstantName"), row.GetValueOrDefault("Value").Text ?? "");
        var number = value.ToIntOrDefault(0);
        switch (name)
        {
            case SocialSwitch:
                Settings.SetInt(SocialSwitch, number);
                break;
            case nameof(ConstantRow.ThemeSale_Count):
                SalePopupLimit.Change(number);
                break;
            case nameof(ConstantRow.OfferPopup_Count):
                OfferController.Instance.Popups.MostPerSession = number;
                break;
            case nameof(ConstantRow.Google_Update_Version):
                GameUpdateOffer.CheckFor("Google", value);
                break;
            case nameof(ConstantRow.Amazon_Update_Version):
                GameUpdateOffer.CheckFor("Amazon", value);
                break;
            case nameof(ConstantRow.IOS_Update_Version):
                GameUpdateOffer.CheckFor("Ios", value);
                break;
            case nameof(ConstantRow.LCLeaderBoardLevelSlot):
                Settings.SetInt("LeaderBoard_LevelSlot", number);
                break;
            case nameof(ConstantRow.LCLeaderBoardDays):
                Settings.SetInt("LeaderBoard_Days", number);
                break;
            case nameof(ConstantRow.LCLeaderBoardUserCount):
                Settings.SetInt("LeaderBoard_UserCount", number);
                break;
            case nameof(ConstantRow.SpotAdQueryTime):
                // Nothing uses it any more.
                break;
            case RetriesWriteBack.WrittenBackAt or RetriesWriteBack.LevelRetries:
                Settings.SetText(name, value);
                break;
            default:
                if (name == RetriesWriteBack.DefaultRetries || Enum.GetNames<ConstantRow>().Contains(name))
                    Settings.SetInt(name, number);
                break;
        }
    }
}
