using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For templates in which the content of the window before a level slides off the screen as the level begins: puts it
/// back when the window opens again. In the game's own templates nothing moves it.
/// </summary>
internal static class SlidingContent
{
    internal static void Reset(SceneObject content)
    {
        content.AnchoredPosition = default;
        // A template may have tweens that move the content. They have to end there, too.
        foreach (var tween in content.Components.OfType<PreparedTween>().ToArray())
        {
            tween.To = tween.To with { Y = 0, Z = 0 };
            tween.Rebuild();
        }
    }
}
