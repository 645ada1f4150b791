using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game with a bar that fills, and goes on to the map. Editions without a <see cref="SplashScreen"/> begin
/// like this: see the scene "BarFirst".
/// </summary>
public sealed class LoadingBarScreen : Component
{
    /// <summary>Seconds in which the player sees the bar empty.</summary>
    private const float EmptyTime = 0.1f;

    public ImageView? Bar;

    protected override void OnStart() => StartRoutine(LoadGame());

    private IEnumerator<Wait> LoadGame()
    {
        Bar!.FillAmount = 0;
        yield return Wait.Seconds(EmptyTime);
        // Nothing is drawn while the main scene is read: the bar has to be full by then.
        Bar.FillAmount = 1;
        yield return Wait.Frame;
        Scenes.Load(GameStart.MainScene);
    }
}
