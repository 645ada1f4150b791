using System.Diagnostics.CodeAnalysis;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows all open screens and windows in their order; the one on top has the player's attention. The other files of
/// this class open and close them by their names. Each screen can say how it behaves with an <see cref="IWindow"/>.
/// </summary>
public partial class ScreenStack : Singleton<ScreenStack>
{
    private readonly List<SceneObject> open = [];

    /// <summary>The screens that are not made anew when they open, such as map and level.</summary>
    public PreloadedScreens Preloaded { get; } = new();

    /// <summary>The highest one is the last.</summary>
    public IReadOnlyList<SceneObject> OpenScreens => open;

    /// <summary>A window lies over the map or the board.</summary>
    public bool IsWindowOpen => PeekScreen() is { } top && !Preloaded.IsFullScreen(top);

    protected override void OnEnable() => Touches.BackPressed += OnBackKey;

    protected override void OnDisable() => Touches.BackPressed -= OnBackKey;

    // ---- The stack ----

    /// <summary>The screen on top; null if none is open.</summary>
    public SceneObject? PeekScreen()
    {
        // A screen that was destroyed with its scene is still in the list, and equals null.
        while (open.Count > 0 && open[^1] == null)
            open.RemoveAt(open.Count - 1);
        return open.Count > 0 ? open[^1] : null;
    }

    /// <summary>Name of the screen on top; empty if none is open.</summary>
    public string PeekScreenName()
    {
        var top = PeekScreen();
        return top == null ? "" : top.Name;
    }

    /// <summary>Takes the top screen off the stack and leaves it as it is.</summary>
    public SceneObject? PopScreen()
    {
        var top = PeekScreen();
        if (top != null)
            open.RemoveAt(open.Count - 1);
        return top;
    }

    /// <summary>Takes a screen off the stack, wherever it lies, and leaves it as it is.</summary>
    internal void RemoveFromStack(SceneObject screen) => open.Remove(screen);

    /// <summary>
    /// Puts a screen that is shown already on top. One that is in the stack keeps its place there, and is only told.
    /// </summary>
    public void PushScreen(SceneObject screen)
    {
        if (!open.Contains(screen))
            open.Add(screen);
        screen.Notify(window => window.OnStacked());
    }

    /// <summary>All that lies over a screen, the highest first.</summary>
    public IEnumerable<SceneObject> WindowsAbove(string screen) =>
        open.AsEnumerable().Reverse().Where(one => one != null).TakeWhile(one => one.Name != screen);

    internal bool IsOpen([NotNullWhen(true)] SceneObject? screen) => screen != null && open.Contains(screen);

    public bool IsScreenOpen(string screenName) => FindScreen(screenName) != null;

    /// <summary>An open screen, also below others.</summary>
    internal SceneObject? FindScreen(string name) => open.Find(screen => screen != null && screen.Name == name);
}
