using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the games that came with this one, and starts the downloads of others.
/// </summary>
public sealed partial class OtherGamesController
{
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
        ReadyGames.ForgetOldVersion();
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

    private IEnumerator<Wait> ReadBuiltInGames()
    {
        var text = GameData.ReadText("OtherGames") ?? "";
        var reading = BackgroundWork.Run(() => OtherGameReader.ReadBuiltIn(text).ToList());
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
        if (!ReadyGames.HasEverHadKidsIcons && !wasKidsTabShown)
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

    private void TellGamesReady()
    {
        CanShowGames = true;
        Listeners.Call(OnGamesReady);
    }
}
