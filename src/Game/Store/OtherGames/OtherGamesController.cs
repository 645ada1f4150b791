using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the maker's other games that this game shows, and their pictures. At first it has only those that came with
/// this game. Later it downloads a list with more of them: once the player has agreed, and not before the third
/// session.
/// </summary>
public sealed partial class OtherGamesController : Singleton<OtherGamesController>
{
    /// <summary>
    /// Settings key: in which session the pictures of all games are downloaded first. The remote configuration sets it.
    /// </summary>
    internal const string SessionKey = "SpotAd_Download_Start_SessionCount";

    /// <summary>Settings key: 1 once all icons of games for kids are here.</summary>
    private const string KidsIconsKey = "KidsIconDownloade";

    private const float LoadDelay = 0.5f,
        ShowDelay = 0.3f;

    /// <summary>The downloaded files; null before <see cref="Begin"/>.</summary>
    private OtherGamesFiles? files;

    /// <summary>For those who make the game: pictures are downloaded in any session, and without pauses.</summary>
    private bool isWantedNow;

    /// <summary>Tells the store that a visitor comes from this game.</summary>
    private string referralSuffix = "";

    /// <summary>Empty until it has been downloaded, or read from this device.</summary>
    private OtherGamesList list = OtherGamesList.Empty;

    // ---- The games that came with this one, those of the downloaded list, and those with all their pictures ----

    /// <summary>The games that came with this one. All their icons did, too.</summary>
    public List<OtherGame> BuiltInGames { get; } = [];

    /// <summary>All games of the downloaded list, this one too.</summary>
    public List<OtherGame> AllGames => list.All;

    /// <summary>
    /// The games that the downloaded list wants to be shown, for everybody and for kids. Their pictures may still be
    /// missing.
    /// </summary>
    public List<OtherGame> ListedGames => list.ForEverybody;

    public List<OtherGame> ListedKidsGames => list.ForKids;

    /// <summary>The same as <see cref="ListedGames"/>, but empty until all icons and banners are here.</summary>
    public List<OtherGame> ShownGames { get; } = [];

    /// <summary>The same as <see cref="ListedKidsGames"/>, but empty until all their icons are here.</summary>
    public List<OtherGame> KidsGames { get; } = [];

    /// <summary>All icons and banners of the listed games are here.</summary>
    public bool HasAllPictures { get; private set; }

    /// <summary>There is something to show, if only the games that came with this one.</summary>
    public bool CanShowGames { get; private set; }

    public bool HasKidsIcons { get; private set; }

    /// <summary>True for the one in the main scene, which begins with the game.</summary>
    public bool StartsByItself { get; set; }

    /// <summary>
    /// The window in which the player may leaf through the games: the one with banners, once they are here.
    /// </summary>
    public string CatalogueName => HasAllPictures ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal";

    public static event Action? OnGamesReady;

    // ---- Starting ----

    protected override void OnCreate()
    {
        base.OnCreate();
        // Somebody asked for the instance, and so made one, before the main scene brought this one.
        if (StartsByItself && Instance != this)
            Instance.Begin();
    }

    protected override void OnStart()
    {
        if (StartsByItself)
            Begin();
    }

    /// <summary>Reads what is stored here, and downloads what is new if it may.</summary>
    public void Begin()
    {
        if (files is not null)
            return;
        files = new OtherGamesFiles(Stage.Current.DataFolder);
        ownPackage = KeyManager.Instance.GetText("AppId", "");
        ForgetOldSettings();
        StartRoutine(ReadBuiltInGames());
        StartRoutine(ReadPictureDates());
        CallLater(nameof(LoadGames), LoadDelay);
    }

    /// <summary>For those who make the game: downloads everything at once, in whatever session.</summary>
    internal void BeginNow()
    {
        isWantedNow = true;
        Begin();
        LoadList();
    }

    private IEnumerator<Wait> ReadBuiltInGames()
    {
        var text = GameData.ReadText("OtherGames") ?? "";
        var reading = BackgroundWork.Run(() => OtherGame.ReadBuiltIn(text).ToList());
        yield return reading;
        var games = reading.Result;
        if (games.Count > 0)
            referralSuffix = games[^1].ReferralSuffix;
        BuiltInGames.AddRange(games.Where(game => game.IsOffered && !IsThisGame(game)));
    }

    private void LoadGames()
    {
        GamePictureManager.Instance.LoadPictures();
        if (MayLoadList)
            LoadList();
        // If the player last looked at the games for kids, these are waited for.
        var wasKidsTabShown = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody) != CatalogueKeys.Everybody;
        if (Settings.GetInt(KidsIconsKey) == 0 && !wasKidsTabShown)
            CallLater(nameof(TellGamesReady), ShowDelay);
    }

    private void TellGamesReady()
    {
        CanShowGames = true;
        Listeners.Call(OnGamesReady);
    }

    // ---- Pictures, as the names by which they can be shown; null if they are not here ----

    public string? GetIcon(string iconName) => files?.NameOf(OtherGamesFiles.Icons, iconName);

    public string? GetBanner(string bannerName) => files?.NameOf(OtherGamesFiles.Banners, bannerName);

    public string? GetRoundIcon(string iconName) => HasAllPictures ? GetIcon(iconName) : GetBuiltInIcon(iconName);

    /// <summary>An icon that came with this game. Its name is that of the listed file without the ending.</summary>
    public string? GetBuiltInIcon(string iconName) => SpriteLoader.FindSprite("Icons", iconName.Split('.')[0]);

    // ---- The store ----

    public OtherGame? FindBuiltIn(string gameId) => BuiltInGames.Find(game => game.GameId == gameId);

    public void RedirectToStore(string gameId) => OpenStore(Find(gameId));

    public void RedirectBuiltInToStore(string gameId) => OpenStore(FindBuiltIn(gameId));

    private void OpenStore(OtherGame? game)
    {
        if (game is not null)
            StorePage.Open(game.PackageName, referralSuffix);
    }
}
