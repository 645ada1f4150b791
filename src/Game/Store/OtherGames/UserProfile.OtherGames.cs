using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps what the player's own files say of the maker's other games: a list of a few that are shown with banners, and
/// which games the player has installed.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>A game in the player's file.</summary>
    private const string GameElement = "Games";

    /// <summary>Codes of games whose installation is reported to the cloud.</summary>
    private static readonly string[] PartnerGames = ["WL", "DV", "SO"];

    /// <summary>The games of the player's file, in the order in which they are shown.</summary>
    public static List<LocalGameEntry> LocalGames { get; private set; } = [];

    /// <summary>Lets the map open the window with the listed games, if all their pictures are here.</summary>
    public void QueueOtherGames()
    {
        if (AdRemoval.IsOwned || !IsInternetAvailable())
            return;
        var pictures = GamePictureManager.Instance;
        if (pictures.HasReadFolder && pictures.HasAllPictures())
            MapController.Enqueue(new MapQueueEntry("MoreGames", true, PopupPriority.DailyRewards));
    }

    // ---- Installed games ----

    /// <summary>
    /// The settings key that is 1 once the player has clicked on a game's picture, and 2 once that has been reported.
    /// </summary>
    internal static string ClickedKey(string game) => "Clicked" + game;

    /// <summary>What the player's row in the cloud says if no game is installed.</summary>
    private const string NoGames = "NA";

    /// <summary>
    /// The codes of the installed games with commas between them, as the player's row in the cloud has them.
    /// </summary>
    public string OtherInstalledGames { get; private set; } = NoGames;

    /// <summary>Looks which of the partner games are on this device.</summary>
    /// <param name="updateStatus">Reports to the cloud those that were installed after a click on their
    /// picture.</param>
    public void NoteInstalledGames(bool updateStatus)
    {
        foreach (var game in PartnerGames)
        {
            if (!IsAppInstalled(game))
                continue;
            AddInstalledGame(game);
            if (updateStatus && Settings.GetInt(ClickedKey(game)) == 1)
                CloudGateway.Instance.ReportBannerInstall(game);
        }
    }

    public bool IsAppInstalled(string packageName) =>
        Online.Current.Services.Review.InstalledGames.Contains(packageName);

    public void AddInstalledGame(string gameName)
    {
        if (OtherInstalledGames.Contains(gameName, StringComparison.Ordinal))
            return;
        OtherInstalledGames = OtherInstalledGames.Length < 2 ? gameName : $"{OtherInstalledGames},{gameName}";
    }

    /// <param name="names">What the player's row in the cloud says. Games on the player's other devices are in it,
    /// too.</param>
    internal void AddInstalledGames(string names)
    {
        var known = OtherInstalledGames
            .Split(',')
            .Concat(names.Split(','))
            .Where(name => name is not ("" or NoGames))
            .Distinct()
            .ToArray();
        if (known.Length > 0)
            OtherInstalledGames = string.Join(',', known);
    }

    // ---- Shown games ----

    public void ReadLocalGames()
    {
        LocalGames =
        [
            .. (OtherGamesDocument?.Descendants(GameElement) ?? [])
                .Select(LocalGameEntry.Read)
                .OfType<LocalGameEntry>(),
        ];
        GamePictureManager.Instance.ChooseBanners();
        LocalGamesManager.Instance.MoveToNextGame(tellsListeners: true);
    }

    /// <summary>Writes another list into the player's file.</summary>
    public void ReplaceLocalGames(List<LocalGameEntry> games)
    {
        if (OtherGamesDocument?.Root is not { } root)
            return;
        root.Descendants(GameElement).ToList().ForEach(game => game.Remove());
        root.Add(games.Select(game => game.Write(GameElement)));
        DocumentStorage.Save(OtherGamesDocument, OtherGamesFileName, isEncrypted: true, notesTime: true);
        ReadLocalGames();
    }
}
