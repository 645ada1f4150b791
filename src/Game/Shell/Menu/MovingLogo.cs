using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game with a logo that moves, and then lets the <see cref="MainMenu"/> go on, on which the logo lies.
/// Meanwhile the level's screen is made, so that the first level opens without a wait. In the scene "LogoFirst".
/// </summary>
public sealed class MovingLogo : Component
{
    /// <summary>
    /// Seconds from the end of the movement until the menu goes on, and from then until the level's screen is made.
    /// </summary>
    private const float MenuDelay = 0.4f,
        ScreenDelay = 0.2f;

    /// <summary>The place of the level's screen among those on the canvas.</summary>
    private const int ScreenIndex = 3;

    private bool hasLanded;

    protected override void OnStart() => StartRoutine(ContinueToMenu());

    /// <summary>The logo's movement calls this at its end.</summary>
    public void OnLanded() => hasLanded = true;

    private IEnumerator<Wait> ContinueToMenu()
    {
        // The template is large. While the logo moves, nobody notices that it is being read.
        var levelScreen = Templates.Load("UIScreeens/" + ScreenNames.Level)!;
        while (!hasLanded)
            yield return Wait.Frame;

        var menu = Object.GetInParents<MainMenu>()!;
        menu.Object.Require<MenuPlay>().ShowLoading(true);
        yield return Wait.Seconds(MenuDelay);
        menu.Enabled = true;
        yield return Wait.Seconds(ScreenDelay);
        MakeReady(levelScreen, canvas: menu.Object.Parent!);
    }

    private static void MakeReady(Template levelScreen, SceneObject canvas)
    {
        var screen = levelScreen.Spawn(canvas, active: false);
        screen.Name = ScreenNames.Level;
        screen.SiblingIndex = ScreenIndex;
        ScreenStack.Instance.Preloaded.Add(new PreloadedScreen(screen));
    }
}
