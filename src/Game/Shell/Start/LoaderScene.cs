using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first thing the player sees: the name of the game, until what comes next is drawn.</summary>
public sealed class SplashScreen : Component
{
    private const float ShowTime = 1.5f, Timeout = 3, FadeTime = 0.25f;

    protected override void OnStart()
    {
        KeyManager.Initialize();
        // A wide window cannot be turned from here: it would only show an upright layout in its middle.
        if (!DeviceScreen.IsWide) OrientationDetector.Instance.LockUpright();
        StartLoading();
    }

    public void StartLoading() => StartRoutine(nameof(LoadMainScreen));

    public IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(ShowTime);
        Scenes.Load(GameStart.MainScene);
        // Reading the scene may take longer than that on a slow machine, and is no waiting.
        for (var left = Timeout; !ControllersLoader.IsReady && left > 0; left -= Clock.RealStep) yield return Wait.Frame;
        Object.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        yield return Wait.Seconds(FadeTime);
        Destroy(Object);
    }
}
