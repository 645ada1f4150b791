using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the maker's other games that this game shows, and their pictures. At first these are the games that came with
/// this one. <see cref="OtherGameDownloads"/> brings a list with more of them, which are shown once all their pictures
/// are here.
/// </summary>
public sealed class OtherGamesController : Singleton<OtherGamesController>
{
    /// <summary>Seconds from <see cref="StartLoading"/> until pictures are read and the list is downloaded.</summary>
    private const float LoadDelay = 0.5f;

    private readonly OtherGamesFiles files = new();

    private readonly OtherGameDownloads downloads;

    private readonly ReadyGames ready;

    private bool hasBegun;

    public OtherGamesController()
    {
        Pictures = new ShownGamePictures(files);
        downloads = new OtherGameDownloads(this, files);
        ready = new ReadyGames(downloads);
        ready.Changed += () => Listeners.Call(OnGamesReady);
        downloads.Icons.PictureReady += OnPictureReady;
        downloads.Banners.PictureReady += OnPictureReady;
    }

    private void OnPictureReady() => ready.Update(Downloaded);

    public ShownGamePictures Pictures { get; }

    /// <summary>Whether a window with the games may open by itself now.</summary>
    public OtherGamesLimit Limit { get; } = new();

    /// <summary>More of the downloaded games can be shown.</summary>
    public static event Action? OnGamesReady;

    // ---- The games ----

    /// <summary>The games that came with this one. All their icons did, too.</summary>
    public List<OtherGame> BuiltInGames { get; } = [];

    /// <summary>The downloaded list. The pictures of its games may still be missing.</summary>
    internal DownloadedGameList Downloaded { get; private set; } = DownloadedGameList.Empty;

    /// <summary>The downloaded games for everybody. Empty until all icons and banners are here.</summary>
    public List<OtherGame> ShownGames => ready.ForEverybody;

    /// <summary>The downloaded games for kids. Empty until all their icons are here.</summary>
    public List<OtherGame> ShownKidsGames => ready.ForKids;

    /// <summary>All icons and banners of the downloaded games are here.</summary>
    public bool HasAllPictures => ready.HasAllPictures;

    /// <summary>
    /// The window in which the player may leaf through the games: the one with banners, once they are here.
    /// </summary>
    public string CatalogueName => HasAllPictures ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal";

    // ---- The store ----

    /// <summary>Opens a game's page.</summary>
    public void OpenStore(OtherGame game) => StorePage.Open(game.PackageName, ReferralSuffix);

    /// <summary>
    /// Tells the store that a visitor comes from this game. The downloaded list says it in the row of this game, the
    /// one that came with the game in every row.
    /// </summary>
    private string ReferralSuffix => Downloaded.ReferralSuffix ?? BuiltInGames.LastOrDefault()?.ReferralSuffix ?? "";

    // ---- Loading ----

    /// <summary>Reads what is stored here, and downloads what is new if it may.</summary>
    public void StartLoading()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        files.Open(Stage.Current.DataFolder);
        ReadyGames.ClearOldVersion();
        StartRoutine(ReadBuiltInGames());
        StartRoutine(downloads.Dates.Read());
        CallLater(nameof(Load), LoadDelay);
    }

    /// <summary>For those who make the game: downloads everything at once, in whatever session.</summary>
    internal void LoadAllNow()
    {
        downloads.SkipsDelays = true;
        StartLoading();
        downloads.LoadList(ApplyList);
    }

    private IEnumerator<Wait> ReadBuiltInGames()
    {
        var text = GameData.ReadText("OtherGames") ?? "";
        var reading = BackgroundWork.Run(() => OtherGameReader.ReadBuiltIn(text).ToList());
        yield return reading;
        BuiltInGames.AddRange(reading.Result.Where(game => game.IsOffered && !IsThisGame(game)));
    }

    private static bool IsThisGame(OtherGame game) =>
        game.PackageName.Length > 0 && game.PackageName == BuildSettings.Instance.GetText("AppId", "");

    private void Load()
    {
        GamePictureManager.Instance.LoadPictures();
        var isListOnItsWay = downloads.SkipsDelays;
        if (downloads.MayLoadList && !isListOnItsWay)
            downloads.LoadList(ApplyList);
    }

    private void ApplyList(List<OtherGame> games)
    {
        Downloaded = new DownloadedGameList(games, thisGame: games.FindLast(IsThisGame));
        downloads.LoadPictures(Downloaded);
    }

    protected override void OnPause(bool paused)
    {
        Limit.SetPlayerAway(isAway: paused);
        if (paused && hasBegun)
            downloads.Dates.Save();
    }
}
