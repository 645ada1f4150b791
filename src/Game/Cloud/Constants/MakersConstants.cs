using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the table in which the makers tune the running game: each row has a name and a value. Some change the game at
/// once. The others are kept as settings, which the classes that need them read.
/// </summary>
internal static class MakersConstants
{
    /// <summary>Name of a row, and of the setting that keeps it: 0 switches off the friends' network.</summary>
    internal const string SocialSwitch = "IsEnableFaceBook";

    internal const string Table = "PL_ConstantsData";

    /// <summary>Reads the whole table and applies every row that the game knows.</summary>
    internal static void Fetch()
    {
        if (!CloudAccess.IsAvailable || CloudAccess.WaitsForSession(Fetch))
            return;
        TableReader.Scan(Table, [], Apply, rowsOfLastPage =>
        {
            // An empty last page ends the reading before anything is written back.
            if (rowsOfLastPage > 0)
                RetriesWriteBack.WriteIfDue();
        });
    }

    /// <summary>Does what a row says, or keeps it as a setting. Rows of unknown names are ignored.</summary>
    internal static void Apply(Row row)
    {
        var name = row.Text("ConstantName");
        var text = row.GetValueOrDefault("Value").Text ?? "";
        var number = text.ToIntOrDefault(0);
        switch (name)
        {
            // ---- What changes the game at once ----
            case nameof(ConstantRow.ThemeSale_Count):
                SalePopupLimit.Change(number);
                break;
            case nameof(ConstantRow.OfferPopup_Count):
                OfferController.Instance.Popups.MostPerSession = number;
                break;
            case nameof(ConstantRow.Google_Update_Version):
                GameUpdateOffer.CheckStore("Google", version: text);
                break;
            case nameof(ConstantRow.Amazon_Update_Version):
                GameUpdateOffer.CheckStore("Amazon", version: text);
                break;
            case nameof(ConstantRow.IOS_Update_Version):
                GameUpdateOffer.CheckStore("Ios", version: text);
                break;

            // ---- Settings with another name than the row ----
            case nameof(ConstantRow.LCLeaderBoardLevelSlot):
                Settings.SetInt("LeaderBoard_LevelSlot", number);
                break;
            case nameof(ConstantRow.LCLeaderBoardDays):
                Settings.SetInt("LeaderBoard_Days", number);
                break;
            case nameof(ConstantRow.LCLeaderBoardUserCount):
                Settings.SetInt("LeaderBoard_UserCount", number);
                break;

            // ---- Settings with the name of the row ----
            case RetriesWriteBack.WrittenBackAt
            or RetriesWriteBack.LevelRetries:
                Settings.SetText(name, text);
                break;
            default:
                if (IsNumberSetting(name))
                    Settings.SetInt(name, number);
                break;
        }
    }

    private static bool IsNumberSetting(string name)
    {
        if (name is SocialSwitch or RetriesWriteBack.DefaultRetries)
            return true;
        // No edition of the game uses this one any more.
        var isOutdated = name == nameof(ConstantRow.SpotAdQueryTime);
        return !isOutdated && Enum.GetNames<ConstantRow>().Contains(name);
    }
}
