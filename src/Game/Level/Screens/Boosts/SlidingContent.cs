using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When a level begins, the content of the window before it slides off the screen. The window is hidden then and not
/// removed, so the content has to be put back when it opens again.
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
