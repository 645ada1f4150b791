using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A screen that stands ready in the main scene.</summary>
public sealed class PrespawedScreen(SceneObject? screenObject, bool isScreen = true)
{
    public SceneObject? screenObject = screenObject;

    /// <summary>Hides the screen below it; a popup does not.</summary>
    public bool isScreen = isScreen;

    public string? screenName => screenObject == null ? null : screenObject.Name;
}

/// <summary>A screen that has its own answer to the back key.</summary>
public interface INavigationController
{
    /// <returns>Whether the screen may be closed; false when it has acted itself, or wants to stay.</returns>
    bool OnBackButton();
}
