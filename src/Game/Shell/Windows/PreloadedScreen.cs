using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A screen that stands ready in the main scene.</summary>
public sealed class PreloadedScreen(SceneObject? screenObject, bool isScreen = true)
{
    public SceneObject? Screen = screenObject;

    /// <summary>Hides the screen below it; a popup does not.</summary>
    public bool IsFullScreen = isScreen;

    public string? Name => Screen == null ? null : Screen.Name;
}

/// <summary>A screen that has its own answer to the back key.</summary>
public interface IBackKeyHandler
{
    /// <returns>Whether the screen may be closed; false when it has acted itself, or wants to stay.</returns>
    bool OnBackButton();
}
