using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which of the maker's other games the player has installed. Their row in the cloud says so, too.
/// </summary>
public static class InstalledGames
{
    /// <summary>
    /// In the player's row this stands before the games that were found on one device, until they have been merged with
    /// those in the row.
    /// </summary>
    private const string NotMerged = "NA";

    /// <summary>Codes of games whose installation is reported to the cloud.</summary>
    private static readonly string[] PartnerGames = ["WL", "DV", "SO"];

    /// <summary>Codes of the games that the player has on any device, as far as that is known.</summary>
    [PerPlayer]
    private static readonly List<string> Found = [];

    /// <summary>The codes have been put together with those in the player's row.</summary>
    [PerPlayer]
    private static bool areMerged;

    /// <summary>
    /// What is stored in the player's row: "NA" if no game is installed, "NA,WL,SO" if two were found on this device,
    /// and "WL,SO" once they have been merged.
    /// </summary>
    public static string Codes => string.Join(',', areMerged ? Found : Found.Prepend(NotMerged));

    /// <summary>Values of <see cref="ClickedKey"/>.</summary>
    internal const int Clicked = 1,
        InstallReported = 2;

    /// <summary>
    /// The settings key that says of a game whether the player has clicked on its picture, and whether its installation
    /// has been reported since. At present nothing stores a click.
    /// </summary>
    internal static string ClickedKey(string game) => "Clicked" + game;

    /// <summary>Whether this device has a game.</summary>
    /// <param name="game">The code of a partner game, or the id of any game in the store: the list may have
    /// both.</param>
    public static bool IsOnThisDevice(string game) => Online.Current.Services.Review.InstalledGames.Contains(game);

    /// <summary>Looks which of the partner games are on this device.</summary>
    /// <param name="reportsInstalls">Reports to the cloud those that were installed after a click on their
    /// picture.</param>
    public static void DetectPartnerGames(bool reportsInstalls)
    {
        foreach (var game in PartnerGames.Where(IsOnThisDevice))
        {
            Add(game);
            var hasClicked = Settings.GetInt(ClickedKey(game)) == Clicked;
            if (reportsInstalls && hasClicked)
                BannerReports.ReportInstall(game);
        }
    }

    /// <summary>Whether the player has a partner game on any device, by its code.</summary>
    public static bool IsOnAnyDevice(string code) => Found.Contains(code);

    public static void Add(string code)
    {
        if (!IsOnAnyDevice(code))
            Found.Add(code);
    }

    /// <summary>Adds those on the player's other devices.</summary>
    /// <param name="rowCodes">What the player's row in the cloud says, such as "WL,SO".</param>
    internal static void AddFromCloud(string rowCodes)
    {
        foreach (var code in rowCodes.Split(',').Where(code => code is not ("" or NotMerged)))
            Add(code);
        if (Found.Count > 0)
            areMerged = true;
    }
}
