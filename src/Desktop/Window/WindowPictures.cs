using Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>
/// The program's icon and the mouse's arrow. Both are drawn on other threads, and shown in the first frame in which
/// they are ready.
/// </summary>
internal sealed class WindowPictures(GameWindow window, SceneRenderer renderer)
{
    private const string IconPicture = "app-icon";
    private const int IconSize = 64;

    /// <summary>
    /// The arrow's width is a share of the screen's height, so that it is also found on large screens: a 46th, but
    /// never fewer or more pixels than these.
    /// </summary>
    private const int ArrowsInScreen = 46,
        MinArrowWidth = 18,
        MaxArrowWidth = 46;

    /// <summary>Drawings that have not been shown yet.</summary>
    private Task<Bitmap?>? icon,
        arrow;

    internal void DrawIcon() => icon = Task.Run(() => renderer.RenderPicture(IconPicture, IconSize));

    internal void DrawArrow(string picture) => arrow = Task.Run(() => renderer.RenderPicture(picture, ArrowWidth()));

    private static int ArrowWidth() =>
        Math.Clamp(WindowSizes.Screen.Height / ArrowsInScreen, MinArrowWidth, MaxArrowWidth);

    /// <summary>To be called in every frame.</summary>
    internal void ShowDrawn()
    {
        if (TakeDrawn(ref icon) is { } drawnIcon)
            SystemPictures.SetIcon(window.Handle, drawnIcon);
        if (TakeDrawn(ref arrow) is { } drawnArrow)
            SystemPictures.SetCursor(drawnArrow);
    }

    /// <returns>None if it is still being drawn, has been shown already, or cannot be drawn.</returns>
    private static Bitmap? TakeDrawn(ref Task<Bitmap?>? drawing)
    {
        if (drawing is not { IsCompleted: true } completed)
            return null;
        drawing = null;
        return completed.Result;
    }
}
