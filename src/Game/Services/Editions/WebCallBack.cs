using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For the edition that plays in a browser: begins the game once the web page around it is ready, and covers it while
/// the player looks at something else. The page calls the methods by their names, which therefore stay as they are.
/// </summary>
public sealed class WebCallBack : Component
{
    /// <summary>Settings key: 1 once a player has begun in this browser.</summary>
    private const string StartedKey = "isFBGameStart";

    /// <summary>Seconds after which the game begins even if the page says nothing.</summary>
    private const float Timeout = 3;

    private const int LivesAtStart = 5;

    public static WebCallBack? Instance;

    /// <summary>Loads the main scene once it is switched on.</summary>
    public SceneObject? MainSceneLoader;

    /// <summary>Covers the game while the player looks at something else on the page.</summary>
    public SceneObject? PauseCover;

    /// <summary>Ids that the page may hand over. Nobody reads them today.</summary>
    public string UserId = "",
        FacebookUserId = "";

    /// <summary>The main scene is loading, or has been loaded.</summary>
    public bool HasBegun { get; private set; }

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        Object.OutlivesScenes = true;
    }

    /// <summary>The page has handed over what it had stored: the game can begin.</summary>
    public void localStorageAllStore()
    {
        if (HasBegun || MainSceneLoader == null)
            return;
        if (Settings.GetInt(StartedKey) == 0)
            PrepareNewPlayer();
        Begin(MainSceneLoader);
    }

    /// <summary>Writes what other editions find in the settings after the first start.</summary>
    private static void PrepareNewPlayer()
    {
        Settings.SetInt(StartedKey, 1);
        Settings.SetInt(LifeStock.CountKey, LivesAtStart);
        Settings.SetText(LifeStamp.Key, "0");
        Settings.SetInt("SetPreferencesForMegaBonus", 0);
        Settings.SetText(MegaBonusManager.LaunchKey, "0");
        Settings.SetInt("isFacebookLoginDone", 1);
        LastSocialAccount.NoteSomebodyHasLoggedIn();
        Settings.SetInt("isEnableEpisodeCallled", 0);
    }

    /// <summary>Waits for the page, but not for ever.</summary>
    public IEnumerator<Wait> CalledLoadingScreen()
    {
        for (var left = Timeout; left > 0; left -= Clock.RealStep)
            yield return Wait.Frame;
        if (!HasBegun && MainSceneLoader != null)
            Begin(MainSceneLoader);
    }

    private void Begin(SceneObject loader)
    {
        HasBegun = true;
        loader.SetActive(true);
        MainSceneLoader = null;
    }

    // ---- The player looks at something else, and returns ----

    public void Lost_Focus() => ShowPause(true);

    public void Get_FocusBack() => ShowPause(false);

    private void ShowPause(bool isShown)
    {
        if (PauseCover != null)
            PauseCover.SetActive(isShown);
    }

    // ---- Other calls of the page ----

    public void printValueText(string text) => Log.Info("print Value Text :: " + text);
}
