using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game with a screen on which a bar fills, and opens the map. For other editions: this one begins with a
/// <see cref="SplashScreen"/>.
/// </summary>
public sealed class LoadingBarScreen : Component
{
    private const float LoadDelay = 0.1f;

    public ImageView? BarImage;

    protected override void OnStart() => StartLoading();

    public void StartLoading() => StartRoutine(nameof(LoadMainScreen));

    /// <summary>Scenes are there at once, so the bar is full when there is anything to see of it.</summary>
    public IEnumerator<Wait> LoadMainScreen()
    {
        yield return Wait.Seconds(LoadDelay);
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
