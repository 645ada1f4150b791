using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows which of the maker's other games the player has installed. Their row in the cloud says so, too.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>What the player's row in the cloud says if no game is installed.</summary>
    private const string NoGames = "NA";

    /// <summary>Codes of games whose installation is reported to the cloud.</summary>
    private static readonly string[] PartnerGames = ["WL", "DV", "SO"];

    /// <summary>Codes of games. Begins with <see cref="NoGames"/> until the cloud has named one.</summary>
    private List<string> installedGames = [NoGames];

    /// <summary>
    /// The codes of the installed games as the player's row in the cloud has them: "NA" if there are none, "NA,WL,SO"
    /// if two were found on this device.
    /// </summary>
    public string OtherInstalledGames => string.Join(',', installedGames);

    /// <summary>
    /// The settings key that is 1 once the player has clicked on a game's picture, and 2 once that has been reported.
    /// </summary>
    internal static string ClickedKey(string game) => "Clicked" + game;

    public bool IsAppInstalled(string packageName) =>
        Online.Current.Services.Review.InstalledGames.Contains(packageName);

    /// <summary>Looks which of the partner games are on this device.</summary>
    /// <param name="reportsInstalls">Reports to the cloud those that were installed after a click on their
    /// picture.</param>
    public void NoteInstalledGames(bool reportsInstalls)
    {
        foreach (var game in PartnerGames.Where(IsAppInstalled))
        {
            AddInstalledGame(game);
            var hasClicked = Settings.GetInt(ClickedKey(game)) == 1;
            if (reportsInstalls && hasClicked)
                CloudGateway.Instance.ReportBannerInstall(game);
        }
    }

    public void AddInstalledGame(string game)
    {
        if (!installedGames.Contains(game))
            installedGames.Add(game);
    }

    /// <param name="names">What the player's row in the cloud says. Games on the player's other devices are in it,
    /// too.</param>
    internal void AddInstalledGames(string names)
    {
        var known = installedGames.Union(names.Split(',')).Where(name => name is not ("" or NoGames)).ToList();
        if (known.Count > 0)
            installedGames = known;
    }
}
