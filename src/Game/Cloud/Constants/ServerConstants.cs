using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the table in which the makers tune the running game: each row has a name and a value. Some change the game at
/// once. The others are kept as settings, which the classes that need them read.
/// </summary>
internal static class ServerConstants
{
    /// <summary>Name of a row, and of the setting that keeps it: 0 switches off the friends' network.</summary>
    internal const string SocialSwitch = "IsEnableFaceBook";

    internal const string Table = "PL_ConstantsData";

    /// <summary>Reads the whole table and applies every row that the game knows.</summary>
    internal static void Fetch()
    {
        if (!CloudAccess.IsAvailable || CloudAccess.DeferUntilSessionOpens(Fetch))
            return;
        TableReader.Scan(Table, [], Apply, rowsOfLastPage =>
        {
            // If the last page has brought no rows, writing back waits for the next reading of the table.
            if (rowsOfLastPage > 0)
                RetriesWriteBack.WriteIfDue();
        });
    }

    /// <summary>Does what a row says, or keeps it as a setting. Rows of unknown names are ignored.</summary>
    internal static void Apply(Row row)
    {
        var name = row.Text(ConstantRow.NameColumn);
        var text = row.GetValueOrDefault(ConstantRow.ValueColumn).Text ?? "";
        var number = text.ToIntOrDefault(0);
        switch (name)
        {
            // ---- What changes the game at once ----
            case ConstantRow.SalePopups:
                SalePopupLimit.MaxShown = number;
                break;
            case ConstantRow.OfferPopups:
                OfferPopups.MaxPerSession = number;
                break;
            case ConstantRow.GoogleVersion:
                GameUpdateOffer.OfferIfFromStore("Google", version: text);
                break;
            case ConstantRow.AmazonVersion:
                GameUpdateOffer.OfferIfFromStore("Amazon", version: text);
                break;
            case ConstantRow.AppleVersion:
                GameUpdateOffer.OfferIfFromStore("Ios", version: text);
                break;

            // ---- Settings with the name of the row ----
            case RetriesWriteBack.WrittenBackAt:
            case RetriesWriteBack.LevelRetries:
                Settings.SetText(name, text);
                break;
            case RetriesWriteBack.DefaultRetries:
            case ConstantRow.OfferPauseDays:
            case SocialSwitch:
                Settings.SetInt(name, number);
                break;

            // ---- Settings with names of their own ----
            default:
                KeepForTelephones(name, number);
                break;
        }
    }

    /// <summary>
    /// Settings have the same numbers in all editions of the game: see <see cref="PhoneConstants"/>.
    /// </summary>
    private static void KeepForTelephones(string name, int number)
    {
        foreach (var (row, setting) in PhoneConstants.All)
            if (row == name)
                Settings.SetInt(setting, number);
    }
}
