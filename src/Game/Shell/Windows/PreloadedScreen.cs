using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A screen that stands ready in the main scene, shown or hidden. All others are made from their template when they
/// open.
/// </summary>
/// <param name="screen">Its object. It is destroyed with its scene, and counts as null from then on.</param>
/// <param name="isFullScreen">It hides the screen below it, as map and level do; a window does not.</param>
public sealed class PreloadedScreen(SceneObject screen, bool isFullScreen = true)
{
    public SceneObject Screen => screen;

    public bool IsFullScreen => isFullScreen;
}
