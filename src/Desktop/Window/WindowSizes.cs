using Microsoft.Xna.Framework.Graphics;

namespace Pelloria.Desktop;

/// <summary>How large the window is when it opens, by the room that the screen has.</summary>
internal static class WindowSizes
{
    // The shapes for which the game is made. They grow and shrink with the screen.
    private const int PortraitWidth = 640,
        PortraitHeight = 1136;
    private const int WideWidth = 1440,
        WideHeight = 960;

    /// <summary>The rest is for the window's title and the system's task bar.</summary>
    private const float ShareOfScreen = 0.88f;

    internal static (int Width, int Height) Default => Fit(PortraitWidth, PortraitHeight);

    /// <summary>For tools that need room at both sides, such as the level editor.</summary>
    internal static (int Width, int Height) Wide => Fit(WideWidth, WideHeight);

    /// <summary>
    /// The size of the screen where the window opens: on Linux that is where the mouse is, elsewhere the first one.
    /// </summary>
    internal static (int Width, int Height) Screen
    {
        get
        {
            if (OperatingSystem.IsLinux() && SystemWindow.FindScreenUnderMouse() is { } size)
                return size;
            var first = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
            return (first.Width, first.Height);
        }
    }

    /// <summary>As large as the screen has room for, in the shape of these sides.</summary>
    private static (int Width, int Height) Fit(int width, int height)
    {
        var screen = Screen;
        var scale = Math.Min(ShareOfScreen * screen.Height / height, ShareOfScreen * screen.Width / width);
        return ((int)(width * scale), (int)(height * scale));
    }
}
