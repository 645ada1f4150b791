using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the name of the game, the first thing that a player sees, until the map or the question for consent is drawn
/// behind it.
/// </summary>
public sealed class SplashScreen : Component
{
    /// <summary>Seconds until the main scene is opened.</summary>
    private const float ShowTime = 1.5f;

    /// <summary>Seconds from then on after which it goes, even if nothing is drawn behind it yet.</summary>
    private const float Timeout = 3;

    private const float FadeTime = 0.25f;

    protected override void OnStart()
    {
        BuildSettings.Initialize();
        // A wide window cannot be turned from here: it would only show an upright layout in its middle.
        if (!DeviceScreen.IsWide)
            OrientationDetector.Instance.LockUpright();
        StartLoading();
    }

    public void StartLoading() => StartRoutine(nameof(LoadMainScreen));

    public IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(ShowTime);
        Scenes.Load(GameStart.MainScene);
        // The time of each frame counts, not the clock's: on a slow machine a single frame reads the scene for longer
        // than the timeout.
        for (var left = Timeout; !FirstRender.IsDone && left > 0; left -= Clock.RealStepTime)
            yield return Wait.Frame;
        Object.GetOrAdd<GroupAlpha>().DoFade(0, FadeTime);
        yield return Wait.Seconds(FadeTime);
        Destroy(Object);
    }
}
