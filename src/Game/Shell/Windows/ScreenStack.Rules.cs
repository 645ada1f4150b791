using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks open screens how they behave, and tells them what happens to them. A screen has its say through components with
/// <see cref="IWindow"/>.
/// </summary>
public partial class ScreenStack
{
    /// <summary>
    /// What a screen answers to one question: <c>Rule(screen, window => window.EndsLevel)</c>. If several of its
    /// components answer, the first counts that says anything but false, 0 or null.
    /// </summary>
    public static T? Rule<T>(SceneObject? screen, Func<IWindow, T> rule)
    {
        if (screen == null)
            return default;
        foreach (var window in Rules(screen))
        {
            var answer = rule(window);
            if (!EqualityComparer<T>.Default.Equals(answer, default))
                return answer;
        }

        return default;
    }

    /// <summary>Whether the layout is locked while the input is shut. Not if any open screen locks it itself.</summary>
    public bool OrientationFollowsInput => EveryScreen((window, _) => window.OrientationFollowsInput);

    private bool EveryScreen(Func<IWindow, SceneObject, bool> agrees)
    {
        // One may open or close another as it answers.
        foreach (var screen in open.ToArray())
            if (screen != null && !Rules(screen).All(window => agrees(window, screen)))
                return false;
        return true;
    }

    private static IEnumerable<IWindow> Rules(SceneObject screen) => screen.Components.OfType<IWindow>().ToArray();

    private static void Tell(SceneObject screen, Action<IWindow> step)
    {
        foreach (var window in Rules(screen))
            step(window);
    }
}
