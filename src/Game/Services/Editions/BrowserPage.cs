using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a web page can tell the game that runs inside it: begin, pause, or pay for a video. The page calls these
/// methods by their names, which therefore stay as they are, also where the game has nothing to do.
/// </summary>
public sealed class BrowserPage : Singleton<BrowserPage>
{
    /// <summary>Settings key: 1 once the game has begun in this browser.</summary>
    private const string StartedKey = "isFBGameStart";

    // Settings keys that only the browser's edition of the game reads: 1 once each of these has happened.
    private const string MegaBonusPreparedKey = "SetPreferencesForMegaBonus",
        EpisodeEnabledKey = "isEnableEpisodeCallled",
        IsLoggedInKey = "isFacebookLoginDone";

    /// <summary>Seconds that <see cref="BeginSoon"/> gives the page.</summary>
    private const float Timeout = 3;

    /// <summary>Covers the game while the player looks at something else on the page.</summary>
    public SceneObject? PauseCover;

    private bool hasBegun;

    /// <summary>The page has loaded all that it has stored: the game begins, if it has not begun yet.</summary>
    public void localStorageAllStore()
    {
        if (hasBegun)
            return;
        if (Settings.GetInt(StartedKey) == 0)
            PrepareNewPlayer();
        Begin();
    }

    /// <summary>
    /// For pages that may never call <see cref="localStorageAllStore"/>: the game does not wait for ever.
    /// </summary>
    public void BeginSoon() => CallLater(nameof(Begin), Timeout);

    private void Begin()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        Scenes.Load(GameStart.MainScene);
    }

    private static void PrepareNewPlayer()
    {
        Settings.SetInt(StartedKey, 1);
        Settings.SetInt(LifeStock.CountKey, LifeStock.MaxLives);
        Settings.SetText(LifeRefillStart.Key, "0");
        Settings.SetText(MegaBonusManager.LaunchKey, "0");
        Settings.SetInt(MegaBonusPreparedKey, 0);
        Settings.SetInt(EpisodeEnabledKey, 0);
        // The page has logged them in.
        Settings.SetInt(IsLoggedInKey, 1);
        SocialAccount.MarkAnybodyLoggedIn();
    }

    /// <summary>The player looks at something else on the page.</summary>
    public void Lost_Focus() => ShowPause(true);

    /// <summary>The player comes back to the game.</summary>
    public void Get_FocusBack() => ShowPause(false);

    private void ShowPause(bool isShown)
    {
        if (PauseCover != null)
            PauseCover.SetActive(isShown);
    }

    /// <param name="news">What has happened to a video of the page. One that was seen to its end pays its
    /// reward.</param>
    public void WebViewScriptNotify(string news)
    {
        if (news == "COMPLETION")
            AdMobController.Instance.CompleteClip();
    }

    /// <summary>The page writes into the game's log.</summary>
    public void printValueText(string text) => Log.Info("print Value Text :: " + text);

    // ---- The page also calls these. The game has nothing to do then ----

    public void CheckBrowserVersionValue() { }

    public void BrowserVersionVerification(string text) { }

    public void Set_StoreData(string key, string value) { }

    public void Delete_StoreData() { }

    public void localStorageStore(string text) { }

    public void Get_StoreData(string key) { }

    public void SetUserUniqueId(string text) { }

    public void Create_CognitoIdentity() { }

    public void GetCognitoIdentityId(string text) { }

    public void localStorageValue(string text) { }

    public void EnableTouch(string text) { }

    public void DisableTouch(string text) { }

    public void MakeListofPlyerPlayerPrefs() { }
}
