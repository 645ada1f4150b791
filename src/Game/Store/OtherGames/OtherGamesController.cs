using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the maker's other games that this game shows, and their pictures. At first it has only those that came with
/// this game. Later <see cref="OtherGameDownloads"/> brings a list with more of them.
/// </summary>
public sealed partial class OtherGamesController : Singleton<OtherGamesController>
{
    private readonly OtherGamesFiles files = new();

    private readonly OtherGameDownloads downloads;

    private readonly ReadyGames ready;

    /// <summary>Empty until it has been downloaded, or read from this device.</summary>
    private DownloadedGameList list = DownloadedGameList.Empty;

    public OtherGamesController()
    {
        WideBanners = new WideBanners(files);
        downloads = new OtherGameDownloads(this, files);
        ready = new ReadyGames(downloads);
        ready.Changed += TellGamesReady;
        downloads.Icons.PictureReady += () => ready.Update(list);
        downloads.Banners.PictureReady += () => ready.Update(list);
    }

    // ---- The games that came with this one, those of the downloaded list, and those with all their pictures ----

    /// <summary>The games that came with this one. All their icons did, too.</summary>
    public List<OtherGame> BuiltInGames { get; } = [];

    /// <summary>All games of the downloaded list, this one too.</summary>
    public List<OtherGame> AllGames => list.All;

    /// <summary>
    /// The games for everybody that the downloaded list wants to be shown. Their pictures may still be missing.
    /// </summary>
    public List<OtherGame> ListedGames => list.ForEverybody;

    /// <summary>The same as <see cref="ListedGames"/>, but empty until all icons and banners are here.</summary>
    public List<OtherGame> ShownGames => ready.ForEverybody;

    /// <summary>The listed games for kids. Empty until all their icons are here.</summary>
    public List<OtherGame> ShownKidsGames => ready.ForKids;

    /// <summary>All icons and banners of the listed games are here.</summary>
    public bool HasAllPictures => ready.HasAllPictures;

    public bool HasKidsIcons => ready.HasKidsIcons;

    /// <summary>There is something to show, if only the games that came with this one.</summary>
    public bool CanShowGames { get; private set; }

    public static event Action? OnGamesReady;

    /// <summary>
    /// The window in which the player may leaf through the games: the one with banners, once they are here.
    /// </summary>
    public string CatalogueName => HasAllPictures ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal";

    public OtherGame? Find(string gameId) => list.Find(gameId);

    public OtherGame? FindBuiltIn(string gameId) => BuiltInGames.Find(game => game.GameId == gameId);

    // ---- Pictures, as the names by which they can be shown; null if they are not here ----

    public WideBanners WideBanners { get; }

    public IReadOnlyList<string> DownloadedIcons => downloads.Icons.ReadyFiles;

    /// <summary>Only windows that show wide banners ask for this.</summary>
    public IEnumerator<Wait> DownloadWideBanners() => WideBanners.Download(this, ListedGames, downloads.Pause);

    public string? GetIcon(string iconName) => files.NameOf(OtherGamesFiles.Icons, iconName);

    public string? GetBanner(string bannerName) => files.NameOf(OtherGamesFiles.Banners, bannerName);

    public string? GetRoundIcon(string iconName) => HasAllPictures ? GetIcon(iconName) : GetBuiltInIcon(iconName);

    /// <summary>An icon that came with this game. Its name is that of the listed file without the ending.</summary>
    public string? GetBuiltInIcon(string iconName) => PictureFolder.FindSprite("Icons", iconName.Split('.')[0]);

    // ---- The store ----

    /// <summary>Tells the store that a visitor comes from this game.</summary>
    private string referralSuffix = "";

    public void RedirectToStore(string gameId) => OpenStore(Find(gameId));

    public void RedirectBuiltInToStore(string gameId) => OpenStore(FindBuiltIn(gameId));

    private void OpenStore(OtherGame? game)
    {
        if (game is not null)
            StorePage.Open(game.PackageName, referralSuffix);
    }
}
