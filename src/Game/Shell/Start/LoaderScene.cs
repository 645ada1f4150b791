using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first thing the player sees: the name of the game, until what comes next is drawn.</summary>
public sealed class LoadingScreen_New : Component
{
    private const float ShowTime = 1.5f, Patience = 3;

    protected override void OnStart()
    {
        KeyManager.Initialize();
        // A wide window cannot be turned from here: it would only show an upright layout in its middle.
        if (!DeviceScreen.IsWide) OrientationDetector.instance.LockOrientationToPortrait(true, true);
        LoadingMainScreen();
    }

    public void LoadingMainScreen() => StartRoutine(nameof(LoadMainScreen));

    public IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(ShowTime);
        Scenes.Load(GameStart.MainScene);
        for (var end = Clock.Real + Patience; !ControllersLoader.IsReady && Clock.Real < end;) yield return Wait.Frame;
        Destroy(Object);
    }
}

/// <summary>The same with a bar that fills.</summary>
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
