using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The maker's other games that this one shows: a list out of the cloud with an icon and a banner for each game, and a shorter list
/// that comes with the game. Nothing is fetched before the player has agreed, nor before the third session.
/// </summary>
public sealed partial class OtherGamesController : Singleton<OtherGamesController>
{
    private const string ListFile = "SpotAd_GameDetails.csv", ListPath = "CSV/" + ListFile;
    private const string IconTimes = "SpotAdDateAndTime_Icon.csv", BannerTimes = "SpotAdDateAndTime_Banner.csv";
    private const string VersionKey = "SpotAdDataUpdate", CompleteKey = "SpotAdDataUpdateDate", ResetKey = "SpotAdDataReset", TimesNotedKey = "DateAndTimePatch",
        KidsIconsKey = "KidsIconDownloade";

    /// <summary>Settings key: the session in which pictures are fetched first.</summary>
    internal const string SessionKey = "SpotAd_Download_Start_SessionCount";

    private const float LoadDelay = 0.5f, ShowDelay = 0.3f;

    private OtherGamesFiles? files;
    private string ownPackage = "";
    private bool wasPaused, isWantedNow;

    /// <summary>All games of the downloaded list, this one too.</summary>
    public List<OtherGame> AllGames { get; private set; } = [];

    /// <summary>Games of the list that comes with this one.</summary>
    public List<OtherGame> BuiltInGames { get; private set; } = [];

    /// <summary>The games to show and those for kids, in their order; filled once their pictures are here.</summary>
    public List<OtherGame> ShownGames { get; } = [];

    public List<OtherGame> KidsGames { get; } = [];

    /// <summary>Ids of the games to show, with semicolons between them.</summary>
    public string ShownGameIds { get; private set; } = "";

    public string KidsGameIds { get; private set; } = "";

    /// <summary>Tells the store where a visitor came from.</summary>
    public string ReferralSuffix { get; private set; } = "";

    /// <summary>This game's own id in another store; a game with it is not shown.</summary>
    public string WindowsAppId = "";

    /// <summary>Every listed game has its pictures here.</summary>
    public bool HasAllPictures { get; private set; }

    /// <summary>Something may be shown, if only the games that came with this one.</summary>
    public bool CanShowGames { get; private set; }

    public bool HasKidsIcons { get; private set; }

    /// <summary>The player has bought the game free of advertising.</summary>
    public bool AreAdsRemoved => AdRemoval.IsOwned;

    /// <summary>In the main scene: it begins with the game. Others call <see cref="Begin"/>.</summary>
    public bool StartsByItself { get; set; }

    /// <summary>The window in which the player may leaf through the games: the one with banners, once they are here.</summary>
    public string CatalogueName => HasAllPictures ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal";

    public static event Action? OnGamesReady;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Somebody asked for it before the scene's own one woke.
        if (StartsByItself && Instance != this) Instance.Begin();
    }

    protected override void OnStart()
    {
        if (StartsByItself) Begin();
    }

    /// <summary>Reads what lies here, and looks for news if it may.</summary>
    public void Begin()
    {
        if (files is not null) return;
        files = new OtherGamesFiles(Stage.Current.DataFolder);
        ownPackage = KeyManager.Instance.GetText("AppId", "");
        if (Settings.GetInt(ResetKey) == 0)
        {
            Settings.Delete(CompleteKey);
            Settings.SetInt(ResetKey, 1);
        }

        StartRoutine(ReadStored());
        CallLater(nameof(LoadGames), LoadDelay);
    }

    /// <summary>For those who make the game: everything is wanted at once, whatever session this is.</summary>
    internal void BeginNow()
    {
        pause = 0;
        isWantedNow = true;
        Begin();
        StartRoutine(LoadList());
    }

    private IEnumerator<Wait> ReadStored()
    {
        var own = GameData.ReadText("OtherGames") ?? "";
        var reading = BackgroundWork.Run(() => (Games: OtherGame.ReadBuiltIn(own).ToList(), Icons: ReadTimes(IconTimes), Banners: ReadTimes(BannerTimes)));
        yield return reading;
        (IconDates, BannerDates) = (reading.Result.Icons, reading.Result.Banners);
        TakeBuiltInGames(reading.Result.Games);
    }

    public void TakeBuiltInGames(IEnumerable<OtherGame> games)
    {
        foreach (var game in games)
        {
            ReferralSuffix = game.ReferralSuffix;
            if (game.IsOffered && IsOther(game)) BuiltInGames.Add(game);
        }
    }

    public void LoadGames()
    {
        GamePictureManager.Instance.LoadPictures();
        if (MayLoad) StartRoutine(LoadList());
        if (Settings.GetInt(KidsIconsKey) == 0 && Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody) == CatalogueKeys.Everybody) CallLater(nameof(TellGamesReady), ShowDelay);
    }

    public void TellGamesReady()
    {
        CanShowGames = true;
        Listeners.Call(OnGamesReady);
    }

    private bool MayLoad => ConsentController.AllowsAnalytics && (Settings.GetInt(CatalogueKeys.Opened) == 1 || HasEnoughSessions);

    private bool HasEnoughSessions => isWantedNow || SessionManager.Instance.SessionCount >= Settings.GetInt(SessionKey, 3);

    /// <summary>The list is small and fetched at every start: only in this way is a change noticed.</summary>
    private IEnumerator<Wait> LoadList()
    {
        (int Status, byte[]? Content)? answer = null;
        CloudGateway.Instance.FetchOtherGameFile(Bucket, "SpotAdCsv", ListFile, (status, content) => answer = (status, content));
        while (answer is null) yield return Wait.Frame;
        if (answer.Value.Status == 0) Log.Warn($"The list of other games cannot be fetched: {ListFile}");
        var content = answer.Value.Content;
        var reading = BackgroundWork.Run(() => KeepList(content));
        yield return reading;
        if (reading.Result is not { } list) yield break;
        if (list.Version.Length > 0) Settings.SetText(VersionKey, list.Version);
        yield return StartRoutine(TakeDownloadedList(list.Games));
    }

    private (string Version, List<OtherGame> Games)? KeepList(byte[]? fresh)
    {
        if (fresh is not null)
        {
            var text = Encoding.UTF8.GetString(fresh);
            var games = OtherGame.ReadDownloaded(text).ToList();
            // One that was damaged on its way must not take the place of a good one.
            if (games.Count > 0)
            {
                files!.WriteText(ListPath, text);
                return (Convert.ToHexString(SHA256.HashData(fresh), 0, 8), games);
            }
        }

        return files!.ReadText(ListPath) is { } stored ? ("", OtherGame.ReadDownloaded(stored).ToList()) : null;
    }

    private IEnumerator<Wait> TakeDownloadedList(List<OtherGame> games)
    {
        if (games.Count == 0) yield break;
        AllGames = [];
        foreach (var game in games)
        {
            if (IsThisGame(game)) (ShownGameIds, KidsGameIds, ReferralSuffix) = (game.ShownGameIds, game.KidsGameIds, game.ReferralSuffix);
            if (game.IsOffered && Find(game.GameId) is null) AllGames.Add(game);
        }

        ShownGameIds = Keep(ShownGameIds, IsOther);
        KidsGameIds = Keep(KidsGameIds, _ => true);
        if (Settings.GetInt(TimesNotedKey) == 0)
        {
            AddMissingDates();
            Settings.SetInt(TimesNotedKey, 1);
        }

        if (Settings.GetInt(CatalogueKeys.Opened) == 1 || HasEnoughSessions) yield return StartRoutine(DownloadIcons(KidsGameIds));
        if (!HasEnoughSessions) yield break;
        yield return StartRoutine(DownloadIcons(ShownGameIds));
        yield return StartRoutine(DownloadBanners(ShownGameIds));
        yield return StartRoutine(DownloadBanners(KidsGameIds));
    }

    private string Keep(string ids, Func<OtherGame, bool> fits) =>
        string.Join(';', ids.Split(';').Where(id => AllGames.Exists(game => game.GameId.ToUpperInvariant() == id && fits(game))));

    private bool IsThisGame(OtherGame game) => game.PackageName.Length > 0 && game.PackageName == ownPackage;

    private bool IsOther(OtherGame game) => game.PackageName != ownPackage && (WindowsAppId.Length == 0 || game.WindowsAppId != WindowsAppId);

    public OtherGame? Find(string gameId) => AllGames.Find(game => game.GameId == gameId);

    public OtherGame? FindBuiltIn(string gameId) => BuiltInGames.Find(game => game.GameId == gameId);

    // ---- Pictures, by the names under which they can be shown ----

    public string? GetIcon(string iconName) => files?.NameOf(OtherGamesFiles.Icons, iconName);

    public string? GetBanner(string bannerName) => files?.NameOf(OtherGamesFiles.Banners, bannerName);

    public string? GetWideIcon(string iconName) => files?.NameOf(OtherGamesFiles.WideIcons, WideName(iconName));

    public string? GetRoundIcon(string iconName) => HasAllPictures ? GetIcon(iconName) : GetBuiltInIcon(iconName);

    /// <summary>An icon that came with this game. Its name is that of the listed file without the ending.</summary>
    public string? GetBuiltInIcon(string iconName) => SpriteLoader.FindSprite("Icons", iconName.Split('.')[0]);

    // ---- The store ----

    public void RedirectToStore(string gameId) => OpenStore(Find(gameId));

    public void RedirectBuiltInToStore(string gameId) => OpenStore(FindBuiltIn(gameId));

    private void OpenStore(OtherGame? game)
    {
        if (game is not null) StorePage.Open(game.PackageName, ReferralSuffix);
    }
}
