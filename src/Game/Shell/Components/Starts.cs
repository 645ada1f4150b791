using Pelloria.Engine;

namespace Pelloria.Game;

// Other ways to begin: a bar that fills, a logo that moves, a picture over the first moment.

/// <summary>The first thing the player sees, with a bar that fills. No sample: it leads to the map.</summary>
public sealed class LoadingBarScreen : Component
{
    private const float Rest = 0.1f;

    public SceneObject? ProgressBar;
    public ImageView? BarImage;

    protected override void OnStart() => StartLoading();

    public void StartLoading() => StartRoutine(nameof(LoadMainScreen));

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
        if (BarImage != null) BarImage.FillAmount = value;
    }
}

/// <summary>Covers the first moment of the main scene with a picture of its own.</summary>
public sealed class MainSceneCover : Component
{
    private const string PictureKey = "LoadingIcecream ", Pictures = "LoadingScreen-Content/Loading-Content-";
    private const float ShowTime = 0.6f;

    public SceneObject? FirstContent, SecondContent;

    protected override void OnStart()
    {
        var isSeason = UserProfile.IsThemeAvailable ? UserProfile.CurrentTheme.Contains("Easter") : !UserProfile.CurrentTheme.Contains("Summer");
        if (isSeason && Object.Children is [var first, ..]) first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void HidePicture()
    {
        if (Object.Children is [var first, ..]) first.SetActive(false);
    }
}

/// <summary>Begins the game with a logo that moves: the board is made ready meanwhile. No sample: it leads to the map.</summary>
public sealed class AnimatedLogoLoader : Component
{
    private const float WakeDelay = 0.4f, BoardDelay = 0.2f;
    private const int BoardSlot = 3, BoardIndex = 3;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    public SceneObject? ControllersRoot, MainMenuLoading, SpawnedLevel;

    public bool IsAnimationCompleted;

    private Template? levelTemplate;

    /// <param name="path">Name of the board's screen.</param>
    public IEnumerator<Wait> LoadLevelTemplate(string path)
    {
        levelTemplate = Templates.Load("Prefabs/UIScreeens/" + path);
        while (!IsAnimationCompleted) yield return Wait.Frame;
        StartRoutine(EnableControllers());
    }

    public void OnAnimationCompleted()
    {
        IsAnimationCompleted = true;
        GameUIController.Instance.ActivateParticleSpawner();
        if (MainMenuLoading != null) MainMenuLoading.SetActive(true);
    }

    public void PlayLogoSound() => Object.PlaySound(LogoSound);

    private IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
        Object.Require<MainMenu>().Enabled = true;
        CallLater(nameof(SpawnLevel), BoardDelay);
    }

    public void SpawnLevel()
    {
        if (levelTemplate is not null)
        {
            SpawnedLevel = levelTemplate.Spawn(Object.Parent, active: false);
            SpawnedLevel.Name = ScreenNames.Level;
            SpawnedLevel.SiblingIndex = BoardIndex;
            ScreenStack.Instance.AddReady(new PreloadedScreen(SpawnedLevel));
        }

        if (MainMenuLoading != null) MainMenuLoading.SetActive(false);
    }
}

/// <summary>Knows what "LoadingTip_Scriptable" says of a level. No sample: it only knows.</summary>
public sealed class LevelTipReader : Component
{
    public static LevelTipReader? Instance;

    public LevelTips? LevelTips;

    protected override void OnStart()
    {
        Instance = this;
        LevelTips ??= GameData.Load<LevelTips>("LoadingTip_Scriptable");
    }

    /// <summary>-1 if it has none.</summary>
    public int GetTipForLevel(int levelNumber) => LevelTips?.LoadingTipsData.Find(one => one.levelNo == levelNumber) is { tip: > 0 } found ? found.tip : -1;

    /// <summary>For a look at what the file says.</summary>
    public void LogRandomTip()
    {
        var level = Chance.Range(1, Math.Max(LevelTips?.LoadingTipsData.Count ?? 0, 2));
        Log.Error($" Level No  {level} Tip {GetTipForLevel(level)}");
    }
}

/// <summary>Keeps its object when another scene is loaded. No sample: there is no other scene.</summary>
public sealed class PersistentObject : Component
{
    protected override void OnStart() => Object.OutlivesScenes = true;
}

/// <summary>Stands on the level's screen and does nothing. No sample: nothing of it can be seen.</summary>
public sealed class LevelScreenMarker : Component
{
}

/// <summary>Counts frames, for those who look at it in a debugger. No sample: nothing of it can be seen.</summary>
public sealed class FpsDisplay : Component
{
    public float UpdateInterval = 0.5f, RateSum, Frames, TimeLeft;

    protected override void OnFrame()
    {
        TimeLeft -= Clock.Step;
        RateSum += Clock.Scale / MathF.Max(Clock.Step, 1e-4f);
        Frames++;
    }
}
