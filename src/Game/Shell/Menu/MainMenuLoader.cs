using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the game ready while the <see cref="MainMenu"/> is shown: tells the stack of screens which of them are there,
/// and wakes the game's controllers.
/// </summary>
public sealed class MainMenuLoader : Component
{
    /// <summary>Seconds that the controllers need until the game can be played.</summary>
    private const float LoadTime = 2;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    /// <summary>Holds the game's controllers, which sleep until the player has agreed to the terms.</summary>
    public SceneObject? ControllersRoot;

    /// <summary>The object with the stack of screens.</summary>
    public SceneObject? StackController;

    protected override void OnStart() => Object.PlaySound(LogoSound);

    internal IEnumerator<Wait> LoadGame()
    {
        RegisterScreens(Object.Parent!);
        ControllersRoot!.SetActive(true);
        // The map still sleeps. When it is shown, after the time below, it asks whether the game is loaded.
        if (ScreenStack.Instance.Preloaded.Find(ScreenNames.Map)?.Screen is { } map)
            map.Require<MapScreen>().OnGameLoaded();
        yield return Wait.Seconds(LoadTime);
    }

    /// <summary>The screens are on the canvas, or in the object that held them.</summary>
    private void RegisterScreens(SceneObject canvas)
    {
        PreloadedScreenSetup.Register(canvas, StackController, Object);
        PreloadedScreenSetup.Register(canvas.Find("rootCanvas"), StackController, Object);
    }
}
