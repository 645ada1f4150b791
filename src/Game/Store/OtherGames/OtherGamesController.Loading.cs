using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the games that came with this one, and shows those of the downloaded list as soon as their pictures are here.
/// </summary>
public sealed partial class OtherGamesController
{
    /// <summary>Settings key: 1 once all icons of games for kids are here.</summary>
    private const string KidsIconsKey = "KidsIconDownloade";

    /// <summary>Settings key: the version of the list whose pictures are all here.</summary>
    private const string CompleteVersionKey = "SpotAdDataUpdateDate";

    /// <summary>Settings key: 1 once <see cref="ForgetOldSettings"/> has done its work.</summary>
    private const string ResetKey = "SpotAdDataReset";

    private const float LoadDelay = 0.5f,
        ShowDelay = 0.3f;

    private bool hasBegun;

    private bool wasPaused;

    /// <summary>This game's own id in the store.</summary>
    private string ownPackage = "";

    /// <summary>True for the one in the main scene, which begins with the game.</summary>
    public bool StartsByItself { get; set; }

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
        if (hasBegun)
            return;
        hasBegun = true;
        files.Open(Stage.Current.DataFolder);
        ownPackage = KeyManager.Instance.GetText("AppId", "");
        ForgetOldSettings();
        StartRoutine(ReadBuiltInGames());
        StartRoutine(downloads.ReadDates());
        CallLater(nameof(LoadGames), LoadDelay);
    }

    /// <summary>For those who make the game: downloads everything at once, in whatever session.</summary>
    internal void BeginNow()
    {
        downloads.IsHurried = true;
        Begin();
        downloads.LoadList(TakeList);
    }

    /// <summary>
    /// Once on each device: deletes what an earlier version of the game has stored under
    /// <see cref="CompleteVersionKey"/>, as it no longer holds.
    /// </summary>
    private static void ForgetOldSettings()
    {
        if (Settings.GetInt(ResetKey) == 1)
            return;
        Settings.Delete(CompleteVersionKey);
        Settings.SetInt(ResetKey, 1);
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

    private bool IsThisGame(OtherGame game) => game.PackageName.Length > 0 && game.PackageName == ownPackage;

    private void LoadGames()
    {
        GamePictureManager.Instance.LoadPictures();
        if (downloads.MayBegin)
            downloads.LoadList(TakeList);
        // If the player last looked at the games for kids, these are waited for.
        var wasKidsTabShown = Settings.GetText(CatalogueKeys.Tab, CatalogueKeys.Everybody) != CatalogueKeys.Everybody;
        if (Settings.GetInt(KidsIconsKey) == 0 && !wasKidsTabShown)
            CallLater(nameof(TellGamesReady), ShowDelay);
    }

    private void TakeList(List<OtherGame> games)
    {
        list = new DownloadedGameList(games, thisGame: games.FindLast(IsThisGame));
        referralSuffix = list.ReferralSuffix ?? referralSuffix;
        downloads.LoadPictures(list);
    }

    protected override void OnPause(bool paused)
    {
        if (paused && !wasPaused && hasBegun)
            downloads.SaveDates();
        wasPaused = paused;
    }

    // ---- Showing the downloaded games ----

    /// <summary>
    /// Shows the games for kids as soon as they have icons, and all games as soon as they have icons and banners.
    /// </summary>
    private void ShowCompleteLists()
    {
        if (ListedKidsGames.Count > 0 && downloads.Icons.AreReady(ListedKidsGames))
            ShowKidsGames();
        List<OtherGame> all = [.. ListedGames, .. ListedKidsGames];
        if (all.Count > 0 && downloads.Icons.AreReady(all) && downloads.Banners.AreReady(all))
            ShowAllGames();
    }

    private void ShowKidsGames()
    {
        if (KidsGames.Count == 0)
            KidsGames.AddRange(ListedKidsGames);
        HasKidsIcons = true;
        Settings.SetInt(KidsIconsKey, 1);
        TellComplete();
    }

    private void ShowAllGames()
    {
        if (ShownGames.Count == 0)
            ShownGames.AddRange(ListedGames);
        var isFirstTime = !HasAllPictures;
        HasAllPictures = true;
        TellComplete();
        // OnPause would come too late: it is not called when the program is ended from outside.
        if (isFirstTime)
            downloads.SaveDates();
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteVersionKey, GameListDownload.Version);
        TellGamesReady();
    }

    private void TellGamesReady()
    {
        CanShowGames = true;
        Listeners.Call(OnGamesReady);
    }
}
