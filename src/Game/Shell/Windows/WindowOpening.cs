using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts a window in its place, and plays how it opens and closes.</summary>
public static class WindowOpening
{
    /// <summary>The depth of a window, in front of map and board: less is nearer to the player.</summary>
    private const float WindowDepth = -600;

    /// <summary>Social windows are in front of ordinary ones. The shop and some others lie nearer still.</summary>
    private const float SocialWindowDepth = -700;

    public static void PlayOpening(this SceneObject window)
    {
        var transition = window.Get<WindowTransition>();
        if (transition != null)
            transition.Open();
    }

    /// <returns>Whether the window closes itself; if not, the caller hides or destroys it.</returns>
    public static bool PlayClosing(this SceneObject? window)
    {
        if (window == null)
            return false;
        var transition = window.Get<WindowTransition>();
        if (transition == null)
            return false;
        transition.Close();
        return true;
    }

    /// <summary>Lets a window that was just made fill the canvas, in front of map and board.</summary>
    public static void PlaceAsWindow(this SceneObject window) => FillParent(window, WindowDepth);

    public static void PlaceAsSocialWindow(this SceneObject window) => FillParent(window, SocialWindowDepth);

    private static void FillParent(SceneObject window, float depth)
    {
        window.LocalPosition = new Vector3(0, 0, depth);
        window.LocalScale = Vector3.One;
        if (window.Rect is { } rect)
            rect.SizeDelta = Vector2.Zero;
    }
}
