namespace Pelloria.Game;

/// <summary>
/// Names of rows in the table with which the makers tune the running game: <see cref="ServerConstants"/> says what each
/// does. The makers share the table with other editions of the game, whose rows are <see cref="PhoneConstants"/>.
/// </summary>
internal static class ConstantRow
{
    /// <summary>Columns of each row: its name, and the value that the makers have given it.</summary>
    internal const string NameColumn = "ConstantName",
        ValueColumn = "Value";

    /// <summary>How often windows with a sale, or with an offer, may open by themselves.</summary>
    internal const string SalePopups = "ThemeSale_Count",
        OfferPopups = "OfferPopup_Count";

    /// <summary>The newest version of the game in each store.</summary>
    internal const string GoogleVersion = "Google_Update_Version",
        AmazonVersion = "Amazon_Update_Version",
        AppleVersion = "IOS_Update_Version";

    /// <summary>
    /// Days between two offers that the makers have for one player. Also the key of the setting that keeps them.
    /// </summary>
    internal const string OfferPauseDays = "LimitedOfferCapLimit";
}
