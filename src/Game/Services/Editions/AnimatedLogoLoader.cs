using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game with a logo that moves, and makes the screen of the board ready behind it. For other editions: this
/// one begins with a <see cref="SplashScreen"/>.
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

    /// <summary>
    /// Reads the template of the board's screen while the logo moves. When the logo has come to rest, the game begins.
    /// </summary>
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
            ScreenStack.Instance.Ready.Add(new PreloadedScreen(level));
        }

        if (MainMenuLoading != null)
            MainMenuLoading.SetActive(false);
    }
}
