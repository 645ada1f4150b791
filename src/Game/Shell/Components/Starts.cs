using Pelloria.Engine;

namespace Pelloria.Game;

// Ways to begin the game that this edition does not use: a bar that fills, a logo that moves, a picture over the first
// moment.

/// <summary>
/// Begins the game with a screen on which a bar fills, and opens the map. No sample: it would leave the scene.
/// </summary>
public sealed class LoadingBarScreen : Component
{
    private const float Rest = 0.1f;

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
        if (BarImage != null)
            BarImage.FillAmount = value;
    }
}

/// <summary>Covers the first moment of the main scene with a picture of its own.</summary>
public sealed class MainSceneCover : Component
{
    /// <summary>Stored under this key, which ends with a space: the number of the picture.</summary>
    private const string PictureKey = "LoadingIcecream ";

    /// <summary>Parts of the first child, numbered from 1.</summary>
    private const string Pictures = "LoadingScreen-Content/Loading-Content-";

    private const float ShowTime = 0.6f;

    protected override void OnStart()
    {
        var theme = UserProfile.CurrentSeason;
        var hasChosenPicture = UserProfile.AreSeasonsOn ? theme.Contains("Easter") : !theme.Contains("Summer");
        if (hasChosenPicture && Object.Children is [var first, ..])
            first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void HidePicture()
    {
        if (Object.Children is [var first, ..])
            first.SetActive(false);
    }
}

/// <summary>
/// Begins the game with a logo that moves, and makes the screen of the board ready behind it. No sample: it would leave
/// the scene.
/// </summary>
public sealed class AnimatedLogoLoader : Component
{
    private const float WakeDelay = 0.4f,
        BoardDelay = 0.2f;

    /// <summary>Place of the board's screen among those of the canvas.</summary>
    private const int BoardIndex = 3;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    /// <summary>Holds the game's controllers, which sleep until the logo has moved.</summary>
    public SceneObject? ControllersRoot;

    /// <summary>Shown from the end of the animation until the board's screen stands.</summary>
    public SceneObject? MainMenuLoading;

    private bool isAnimationCompleted;
    private Template? levelTemplate;

    /// <param name="path">Name of the board's screen.</param>
    public IEnumerator<Wait> LoadLevelTemplate(string path)
    {
        levelTemplate = Templates.Load("Prefabs/UIScreeens/" + path);
        while (!isAnimationCompleted)
            yield return Wait.Frame;
        StartRoutine(EnableControllers());
    }

    /// <summary>The logo's animation calls this at its end.</summary>
    public void OnAnimationCompleted()
    {
        isAnimationCompleted = true;
        GameUIController.Instance.ActivateParticleSpawner();
        if (MainMenuLoading != null)
            MainMenuLoading.SetActive(true);
    }

    public void PlayLogoSound() => Object.PlaySound(LogoSound);

    private IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null)
            ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
        Object.Require<MainMenu>().Enabled = true;
        CallLater(nameof(SpawnLevel), BoardDelay);
    }

    public void SpawnLevel()
    {
        if (levelTemplate is not null)
        {
            var level = levelTemplate.Spawn(Object.Parent, active: false);
            level.Name = ScreenNames.Level;
            level.SiblingIndex = BoardIndex;
            ScreenStack.Instance.AddReady(new PreloadedScreen(level));
        }

        if (MainMenuLoading != null)
            MainMenuLoading.SetActive(false);
    }
}
