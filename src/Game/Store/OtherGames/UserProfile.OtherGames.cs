using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The maker's other games: which are installed here, and which are shown to the player.</summary>
public sealed partial class UserProfile
{
    private const string GameElement = "Games";

    /// <summary>Games that pay for being installed, by their codes.</summary>
    private static readonly string[] PartnerGames = ["WL", "DV", "SO"];

    /// <summary>In the order in which they are shown.</summary>
    public static List<LocalGameEntry> LocalGames { get; private set; } = [];

    /// <summary>Shows the maker's other games on the map, when all their pictures are there.</summary>
    public void QueueOtherGames(string screenName)
    {
        if (AdRemoval.IsOwned) return;
        var others = GamePictureManager.Instance;
        if (others.HasPictures && others.HasAllPictures() && IsInternetAvailable())
            MapController.Enqueue(new MapQueueEntry("MoreGames", true, PopupPriority.DailyRewards));
    }

    // ---- Installed ones ----

    /// <summary>The setting that is 1 once the player has clicked on a game's picture, and 2 once that has been reported.</summary>
    internal static string ClickedKey(string game) => "Clicked" + game;

    private const string NoGames = "NA";

    /// <summary>Their codes between commas, as the player's row has them.</summary>
    public string OtherInstalledGames { get; private set; } = NoGames;

    /// <param name="updateStatus">The cloud may hear of games that were installed after a click on their picture.</param>
    public void NoteInstalledGames(bool updateStatus)
    {
        foreach (var game in PartnerGames)
        {
            if (!IsAppInstalled(game)) continue;
            AddInstalledGame(game);
            if (updateStatus && Settings.GetInt(ClickedKey(game)) == 1) CloudGateway.Instance.ReportBannerInstall(game);
        }
    }

    public bool IsAppInstalled(string packageName) => Online.Current.Services.Review.InstalledGames.Contains(packageName);

    public void AddInstalledGame(string gameName)
    {
        if (OtherInstalledGames.Contains(gameName, StringComparison.Ordinal)) return;
        OtherInstalledGames = OtherInstalledGames.Length < 2 ? gameName : $"{OtherInstalledGames},{gameName}";
    }

    /// <param name="names">What the player's row says, from other devices, too.</param>
    internal void AddInstalledGames(string names)
    {
        var known = OtherInstalledGames.Split(',').Concat(names.Split(',')).Where(name => name is not ("" or NoGames)).Distinct().ToArray();
        if (known.Length > 0) OtherInstalledGames = string.Join(',', known);
    }

    // ---- Those that are shown ----

    public void ReadLocalGames()
    {
        LocalGames = [.. (OtherGamesDocument?.Descendants(GameElement) ?? []).Select(LocalGameEntry.Read).OfType<LocalGameEntry>()];
        GamePictureManager.Instance.ChooseBanners();
        LocalGamesManager.Instance.MoveToNextGame(tellsListeners: true);
    }

    public void ReplaceLocalGames(List<LocalGameEntry> priorityList)
    {
        if (OtherGamesDocument?.Root is not { } root) return;
        root.Descendants(GameElement).ToList().ForEach(game => game.Remove());
        root.Add(priorityList.Select(game => game.Write(GameElement)));
        DocumentStorage.Save(OtherGamesDocument, OtherGamesFileName, isEncrypted: true, notesTime: true);
        ReadLocalGames();
    }
}
