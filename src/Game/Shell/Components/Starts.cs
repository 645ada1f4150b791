using Pelloria.Engine;

namespace Pelloria.Game;

// Other ways to begin: a bar that fills, a logo that moves, a picture over the first moment.

/// <summary>The first thing the player sees, with a bar that fills. No sample: it leads to the map.</summary>
public sealed class LoadingScreen : Component
{
    private const float Rest = 0.1f;

    public SceneObject? ProgressBar;
    public ImageView? loadingImage;

    protected override void OnStart() => LoadingMainScreen();

    public void LoadingMainScreen() => StartRoutine(nameof(LoadMainScreen));

    /// <summary>Scenes are there at once, so the bar is full when there is anything to see of it.</summary>
    public IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(Rest);
        UpdateProgressBar(1);
        yield return Wait.Frame;
        Scenes.Load(GameStart.MainScene);
    }

    public void UpdateProgressBar(float value)
    {
        if (loadingImage != null) loadingImage.FillAmount = value;
    }
}

/// <summary>Covers the first moment of the main scene with a picture of its own.</summary>
public sealed class MainSceneLoadingBar : Component
{
    private const string PictureKey = "LoadingIcecream ", Pictures = "LoadingScreen-Content/Loading-Content-";
    private const float ShowTime = 0.6f;

    public SceneObject? content1, content2;

    protected override void OnStart()
    {
        var isSeason = UserProfile.ThemeAvailble ? UserProfile.CurrentTheme.Contains("Easter") : !UserProfile.CurrentTheme.Contains("Summer");
        if (isSeason && Object.Children is [var first, ..]) first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void DisableObject()
    {
        if (Object.Children is [var first, ..]) first.SetActive(false);
    }
}

/// <summary>Begins the game with a logo that moves: the board is made ready meanwhile. No sample: it leads to the map.</summary>
public sealed class MainMenuDataLoadAsync : Component
{
    private const float WakeDelay = 0.4f, BoardDelay = 0.2f;
    private const int BoardSlot = 3, BoardIndex = 3;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    public SceneObject? ControllersRoot, MainMenuLoading, thisPrefab;

    public bool isAnimationCompleted;

    private Template? request;

    /// <param name="path">Name of the board's screen.</param>
    public IEnumerator<Wait> LoadGamePlayPrefab(string path)
    {
        request = Templates.Load("Prefabs/UIScreeens/" + path);
        while (!isAnimationCompleted) yield return Wait.Frame;
        StartRoutine(EnableControllers());
    }

    public void OnAnimationCompleted()
    {
        isAnimationCompleted = true;
        GameUIController.instance.ActivateParticleSpawner();
        if (MainMenuLoading != null) MainMenuLoading.SetActive(true);
    }

    public void PlayLogoSound() => Object.audio_playOneShot(LogoSound);

    private IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        StackManager.instance.PushScreen(Object);
        Object.Require<MainScene>().Enabled = true;
        CallLater(nameof(LoadGamePlay), BoardDelay);
    }

    public void LoadGamePlay()
    {
        if (request is not null)
        {
            thisPrefab = request.Spawn(Object.Parent, active: false);
            thisPrefab.Name = ScreenNames.GamePlay;
            thisPrefab.SiblingIndex = BoardIndex;
            StackManager.instance.prespawedScreens[BoardSlot] = new PrespawedScreen(thisPrefab);
        }

        if (MainMenuLoading != null) MainMenuLoading.SetActive(false);
    }
}

/// <summary>Knows what "LoadingTip_Scriptable" says of a level. No sample: it only knows.</summary>
public sealed class ReadLoadingTipData : Component
{
    public static ReadLoadingTipData? Instance;

    public LoadingTip_Scriptable? allData;

    protected override void OnStart()
    {
        Instance = this;
        allData ??= GameData.Load<LoadingTip_Scriptable>("LoadingTip_Scriptable");
    }

    /// <summary>-1 if it has none.</summary>
    public int GetTipForLevelNo(int levelNo) => allData?.LoadingTipsData.Find(one => one.levelNo == levelNo) is { tip: > 0 } found ? found.tip : -1;

    /// <summary>For a look at what the file says.</summary>
    public void ReadRandomLevelTip()
    {
        var level = Chance.Range(1, Math.Max(allData?.LoadingTipsData.Count ?? 0, 2));
        Log.Error($" Level No  {level} Tip {GetTipForLevelNo(level)}");
    }
}

/// <summary>Keeps its object when another scene is loaded. No sample: there is no other scene.</summary>
public sealed class DontDestroy : Component
{
    protected override void OnStart() => Object.OutlivesScenes = true;
}

/// <summary>Stands on the level's screen and does nothing. No sample: nothing of it can be seen.</summary>
public sealed class GPComponentController : Component
{
}

/// <summary>Counts frames, for those who look at it in a debugger. No sample: nothing of it can be seen.</summary>
public sealed class FpsDisplay : Component
{
    public float updateInterval = 0.5f, accum, frames, timeleft;

    protected override void OnFrame()
    {
        timeleft -= Clock.Step;
        accum += Clock.Scale / MathF.Max(Clock.Step, 1e-4f);
        frames++;
    }
}
