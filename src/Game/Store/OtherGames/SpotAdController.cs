using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The maker's other games that this one shows: a list out of the cloud with an icon and a banner for each game, and a shorter list
/// that comes with the game. Nothing is fetched before the player has agreed, nor before the third session.
/// </summary>
public sealed partial class SpotAdController : Singleton<SpotAdController>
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
    private bool isPauseCalled, isWantedNow;

    public static SpotAdController instance => Instance;

    /// <summary>All games of the downloaded list, this one too.</summary>
    public List<SpotAdDetails> SpotAdDataList { get; private set; } = [];

    /// <summary>Games of the list that comes with this one.</summary>
    public List<SpotAdDetails> SpotAdDataList_Local { get; private set; } = [];

    /// <summary>The games to show and those for kids, in their order; filled once their pictures are here.</summary>
    public List<SpotAdDetails> ParentGameList { get; } = [];

    public List<SpotAdDetails> ChildGameList { get; } = [];

    /// <summary>Ids of the games to show, with semicolons between them.</summary>
    public string PriorityDataParent { get; private set; } = "";

    public string PriorityDataChild { get; private set; } = "";

    /// <summary>Tells the store where a visitor came from.</summary>
    public string ReferalShuffix { get; private set; } = "";

    /// <summary>This game's own id in another store; a game with it is not shown.</summary>
    public string WindowsAppId = "";

    /// <summary>Every listed game has its pictures here.</summary>
    public bool IsSpotAdAvailable { get; private set; }

    /// <summary>Something may be shown, if only the games that came with this one.</summary>
    public bool IsSpotAdShow { get; private set; }

    public bool IsKidsIconDownloaded { get; private set; }

    /// <summary>The player has bought the game free of advertising.</summary>
    public bool RemoveAds => AdRemoval.IsOwned;

    /// <summary>In the main scene: it begins with the game. Others call <see cref="Begin"/>.</summary>
    public bool StartsByItself { get; set; }

    /// <summary>The window in which the player may leaf through the games: the one with banners, once they are here.</summary>
    public string CatalogueName => IsSpotAdAvailable ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal";

    public static event Action? SpotAdStart;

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
        ownPackage = KeyManager.Instance.GetFieldValue_string("AppId", "");
        if (Settings.GetInt(ResetKey) == 0)
        {
            Settings.Delete(CompleteKey);
            Settings.SetInt(ResetKey, 1);
        }

        StartRoutine(ReadStored());
        CallLater(nameof(LoadData), LoadDelay);
    }

    /// <summary>For those who make the game: everything is wanted at once, whatever session this is.</summary>
    internal void BeginNow()
    {
        pause = 0;
        isWantedNow = true;
        Begin();
        StartRoutine(LoadSpotAdData());
    }

    private IEnumerator<Wait> ReadStored()
    {
        var own = GameData.ReadText("OtherGames") ?? "";
        var reading = BackgroundWork.Run(() => (Games: SpotAdDetails.ReadOwn(own).ToList(), Icons: ReadTimes(IconTimes), Banners: ReadTimes(BannerTimes)));
        yield return reading;
        (SpotAdUpdateDateAndTime_Icon, SpotAdUpdateDateAndTime_Banner) = (reading.Result.Icons, reading.Result.Banners);
        CSVReading_Offline(reading.Result.Games);
    }

    public void CSVReading_Offline(IEnumerable<SpotAdDetails> games)
    {
        foreach (var game in games)
        {
            ReferalShuffix = game.ReferalShuffix;
            if (game.IsOffered && IsOther(game)) SpotAdDataList_Local.Add(game);
        }
    }

    public void LoadData()
    {
        CrossPromotionBannerManager.Instance.LoadSpotAdSprites("Banners");
        if (MayLoad) StartRoutine(LoadSpotAdData());
        if (Settings.GetInt(KidsIconsKey) == 0 && Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Parent) == CatalogueKeys.Parent) CallLater(nameof(ShowButtonCall), ShowDelay);
    }

    public void ShowButtonCall()
    {
        IsSpotAdShow = true;
        Listeners.Call(SpotAdStart);
    }

    private bool MayLoad => GDPRController.AllowsAnalytics && (Settings.GetInt(CatalogueKeys.Opened) == 1 || HasEnoughSessions);

    private bool HasEnoughSessions => isWantedNow || SessionManager.instance.SessionCount >= Settings.GetInt(SessionKey, 3);

    /// <summary>The list is small and fetched at every start: only in this way is a change noticed.</summary>
    private IEnumerator<Wait> LoadSpotAdData()
    {
        (int Status, byte[]? Content)? answer = null;
        DataBaseManager.instance.DownSpotAdLoadDataFromS3(Bucket, "SpotAdCsv", ListFile, (status, content) => answer = (status, content));
        while (answer is null) yield return Wait.Frame;
        if (answer.Value.Status == 0) Log.Warn($"The list of other games cannot be fetched: {ListFile}");
        var content = answer.Value.Content;
        var reading = BackgroundWork.Run(() => KeepList(content));
        yield return reading;
        if (reading.Result is not { } list) yield break;
        if (list.Version.Length > 0) Settings.SetText(VersionKey, list.Version);
        yield return StartRoutine(CSVReading(list.Games));
    }

    private (string Version, List<SpotAdDetails> Games)? KeepList(byte[]? fresh)
    {
        if (fresh is not null)
        {
            var text = Encoding.UTF8.GetString(fresh);
            var games = SpotAdDetails.ReadDownloaded(text).ToList();
            // One that was damaged on its way must not take the place of a good one.
            if (games.Count > 0)
            {
                files!.WriteText(ListPath, text);
                return (Convert.ToHexString(SHA256.HashData(fresh), 0, 8), games);
            }
        }

        return files!.ReadText(ListPath) is { } stored ? ("", SpotAdDetails.ReadDownloaded(stored).ToList()) : null;
    }

    private IEnumerator<Wait> CSVReading(List<SpotAdDetails> games)
    {
        if (games.Count == 0) yield break;
        SpotAdDataList = [];
        foreach (var game in games)
        {
            if (IsThisGame(game)) (PriorityDataParent, PriorityDataChild, ReferalShuffix) = (game.GameDispalyPriorityParent, game.GameDispalyPriorityChild, game.ReferalShuffix);
            if (game.IsOffered && Find(game.GameId) is null) SpotAdDataList.Add(game);
        }

        PriorityDataParent = Keep(PriorityDataParent, IsOther);
        PriorityDataChild = Keep(PriorityDataChild, _ => true);
        if (Settings.GetInt(TimesNotedKey) == 0)
        {
            DateAndTimePatch();
            Settings.SetInt(TimesNotedKey, 1);
        }

        if (Settings.GetInt(CatalogueKeys.Opened) == 1 || HasEnoughSessions) yield return StartRoutine(DownloadSpotAdsIcons(PriorityDataChild));
        if (!HasEnoughSessions) yield break;
        yield return StartRoutine(DownloadSpotAdsIcons(PriorityDataParent));
        yield return StartRoutine(DownloadSpotAdsBanner(PriorityDataParent));
        yield return StartRoutine(DownloadSpotAdsBanner(PriorityDataChild));
    }

    private string Keep(string ids, Func<SpotAdDetails, bool> fits) =>
        string.Join(';', ids.Split(';').Where(id => SpotAdDataList.Exists(game => game.GameId.ToUpperInvariant() == id && fits(game))));

    private bool IsThisGame(SpotAdDetails game) => game.PackageName.Length > 0 && game.PackageName == ownPackage;

    private bool IsOther(SpotAdDetails game) => game.PackageName != ownPackage && (WindowsAppId.Length == 0 || game.WindowAppId != WindowsAppId);

    public SpotAdDetails? Find(string gameId) => SpotAdDataList.Find(game => game.GameId == gameId);

    public SpotAdDetails? FindOwn(string gameId) => SpotAdDataList_Local.Find(game => game.GameId == gameId);

    // ---- Pictures, by the names under which they can be shown ----

    public string? LoadSpotAdIcon(string IconName) => files?.NameOf(OtherGamesFiles.Icons, IconName);

    public string? LoadSpotAdBanner(string BannerName) => files?.NameOf(OtherGamesFiles.Banners, BannerName);

    public string? LoadSpotAdLandScapeIcon(string IconName) => files?.NameOf(OtherGamesFiles.WideIcons, WideName(IconName));

    public string? LoadSpotAdRoundIcon(string IconName) => IsSpotAdAvailable ? LoadSpotAdIcon(IconName) : LoadSpotAdIcon_Resource(IconName.Split('.')[0]);

    /// <summary>One that was drawn for this game.</summary>
    public string? LoadSpotAdIcon_Resource(string IconName) => SpriteLoader.GetSpriteFromSheet("Icons", IconName);

    // ---- The store ----

    public void RedirectToStore(string GameId) => OpenStore(Find(GameId));

    public void RedirectToStore_Offlie(string GameId) => OpenStore(FindOwn(GameId));

    private void OpenStore(SpotAdDetails? game)
    {
        if (game is not null) StorePage.Open(game.PackageName, ReferalShuffix);
    }
}
