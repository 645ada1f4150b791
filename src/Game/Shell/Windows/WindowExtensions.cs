using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks a screen how it behaves, and tells it what happens to it. A screen has its say through those of its components
/// that are an <see cref="IWindow"/>.
/// </summary>
public static class WindowExtensions
{
    /// <summary>
    /// What a screen answers to one question: <c>screen.Query(window => window.EndsLevel)</c>. If several of its
    /// components answer, the first counts that says anything but false, 0 or null.
    /// </summary>
    public static T? Query<T>(this SceneObject? screen, Func<IWindow, T> question)
    {
        if (screen == null)
            return default;
        foreach (var window in WindowsOf(screen))
        {
            var answer = question(window);
            if (!EqualityComparer<T>.Default.Equals(answer, default))
                return answer;
        }

        return default;
    }

    internal static void Notify(this SceneObject screen, Action<IWindow> news)
    {
        foreach (var window in WindowsOf(screen))
            news(window);
    }

    /// <returns>Whether all components of the screen agree. After the first that doesn't, no other is asked.</returns>
    internal static bool Agrees(this SceneObject screen, Func<IWindow, bool> question) =>
        WindowsOf(screen).All(question);

    /// <summary>A copy: an answer may add or remove components.</summary>
    private static IWindow[] WindowsOf(SceneObject screen) => [.. screen.Components.OfType<IWindow>()];
}
