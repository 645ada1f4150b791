namespace Pelloria.Desktop;

/// <summary>Gives the system the pictures that it shows itself: the program's icon and the mouse's arrow.</summary>
internal static class SystemPictures
{
    /// <summary>The picture of the program in task bars and window frames.</summary>
    internal static void SetIcon(nint window, Bitmap icon) =>
        WithSurface(icon.ToStraightAlpha(), surface => WindowLibrary.SDL_SetWindowIcon(window, surface));

    /// <summary>The look of the mouse; it points with the upper left corner.</summary>
    internal static void SetCursor(Bitmap arrow)
    {
        // The window library hands cursors on to X as they are, and X wants their colours premultiplied. It converts
        // all other pictures itself.
        var isForX = SystemWindow.VideoDriver == "x11";
        WithSurface(isForX ? arrow : arrow.ToStraightAlpha(), static surface =>
        {
            var cursor = WindowLibrary.SDL_CreateColorCursor(surface, tipX: 0, tipY: 0);
            // Where the desktop has no pictures for it, the usual arrow stays.
            if (cursor != 0)
                WindowLibrary.SDL_SetCursor(cursor);
        });
    }

    /// <summary>Lends a picture to the window library, in the form in which it takes pictures.</summary>
    /// <param name="use">Gets the surface, which exists only during this call.</param>
    private static unsafe void WithSurface(Bitmap picture, Action<nint> use)
    {
        const int bytesOfPixel = 4;
        fixed (byte* pixels = picture.Pixels)
        {
            var surface = WindowLibrary.SDL_CreateRGBSurfaceFrom(
                (nint)pixels,
                picture.Width,
                picture.Height,
                depth: bytesOfPixel * 8,
                pitch: bytesOfPixel * picture.Width,
                red: 0xff,
                green: 0xff00,
                blue: 0xff0000,
                alpha: 0xff000000
            );
            if (surface == 0)
                return;
            use(surface);
            WindowLibrary.SDL_FreeSurface(surface);
        }
    }
}
