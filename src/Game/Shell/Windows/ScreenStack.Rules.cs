using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the open screens say for themselves.</summary>
public partial class ScreenStack
{
    /// <summary>The screen that <see cref="OnScreenChanged"/> is telling of, while it is told.</summary>
    public SceneObject? ChangingScreen { get; private set; }

    /// <summary>What a screen says to one rule; several of its components may have a say. The usual if none of them has.</summary>
    public static T? Rule<T>(SceneObject? screen, Func<IWindow, T> rule)
    {
        if (screen != null)
            foreach (var window in Rules(screen))
                if (rule(window) is { } said && !EqualityComparer<T>.Default.Equals(said, default)) return said;
        return default;
    }

    /// <summary>Whether the back key may act on the screen on top.</summary>
    public bool AllowsBackKey()
    {
        var top = PeekScreen();
        return top != null && EveryScreen((window, screen) => window.AllowsBackKey(screen == top));
    }

    /// <summary>Whether the layout is held and let go together with the input.</summary>
    public bool OrientationFollowsInput => EveryScreen((window, _) => window.OrientationFollowsInput);

    private bool EveryScreen(Func<IWindow, SceneObject, bool> agrees)
    {
        foreach (var screen in open.ToArray())
            if (screen != null && !Rules(screen).All(window => agrees(window, screen))) return false;
        return true;
    }

    private static IEnumerable<IWindow> Rules(SceneObject screen) => screen.Components.OfType<IWindow>().ToArray();

    private static void Tell(SceneObject screen, Action<IWindow> step)
    {
        foreach (var window in Rules(screen)) step(window);
    }
}
