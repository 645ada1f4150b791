using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>What the system knows of the game's window and its screen, and the graphics library does not.</summary>
internal static class SystemWindow
{
    /// <summary>SDL_WINDOW_MINIMIZED and SDL_WINDOW_MAXIMIZED of the window library.</summary>
    private const uint Minimised = 0x40,
        Maximised = 0x80;

    /// <summary>Nobody would ever see the window: it is drawn into memory only.</summary>
    internal static bool IsOffScreen => VideoDriver is "offscreen" or "dummy";

    /// <summary>
    /// The system's way to show windows, such as "x11"; "offscreen" if there is no display. None before there is a
    /// window.
    /// </summary>
    internal static string? VideoDriver => Marshal.PtrToStringUTF8(WindowLibrary.SDL_GetCurrentVideoDriver());

    /// <summary>The size of the screen where the mouse is; none if the system doesn't know.</summary>
    internal static (int Width, int Height)? FindScreenUnderMouse()
    {
        _ = WindowLibrary.SDL_GetGlobalMouseState(out var x, out var y);
        var screen = WindowLibrary.SDL_GetPointDisplayIndex(new WindowLibrary.Point(x, y));
        if (screen < 0 || WindowLibrary.SDL_GetDisplayBounds(screen, out var area) != 0)
            return null;
        return (area.Width, area.Height);
    }

    internal static bool IsMinimised(nint window) => (WindowLibrary.SDL_GetWindowFlags(window) & Minimised) != 0;

    internal static bool IsMaximised(nint window) => (WindowLibrary.SDL_GetWindowFlags(window) & Maximised) != 0;

    /// <summary>Shows a window over all others, also one that was put away.</summary>
    internal static void BringToFront(nint window)
    {
        // A window that fills the screen would lose its size.
        if (IsMinimised(window))
            WindowLibrary.SDL_RestoreWindow(window);
        WindowLibrary.SDL_RaiseWindow(window);
    }

    /// <summary>For one that was maximised before it filled the screen.</summary>
    internal static void MaximiseAgain(nint window)
    {
        // Windows calls it maximised already, whatever its size, and would leave it so.
        if (OperatingSystem.IsWindows())
            WindowLibrary.SDL_RestoreWindow(window);
        WindowLibrary.SDL_MaximizeWindow(window);
    }

    /// <summary>Calls back when something that lay over the window has gone.</summary>
    internal static void OnUncovered(Action uncovered)
    {
        // SDL_WINDOWEVENT, the place of the field "event" in an SDL_WindowEvent, and SDL_WINDOWEVENT_EXPOSED.
        const int windowEvent = 0x200,
            changeAt = 12,
            exposed = 3;
        SystemEvents.Listen(systemEvent =>
        {
            if (systemEvent.Kind == windowEvent && systemEvent.ReadByte(changeAt) == exposed)
                uncovered();
        });
    }
}
