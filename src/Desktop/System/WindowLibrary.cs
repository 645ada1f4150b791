using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// Functions of the window library (SDL) that the graphics library does not pass on, under their names there.
/// </summary>
internal static partial class WindowLibrary
{
    // ---- Windows ----

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern uint SDL_GetWindowFlags(nint window);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_RestoreWindow(nint window);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_RaiseWindow(nint window);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_MaximizeWindow(nint window);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_SetWindowIcon(nint window, nint surface);

    [LibraryImport(SystemLibraries.Window, StringMarshalling = StringMarshalling.Utf8)]
    [UnmanagedCallConv(CallConvs = [typeof(CallConvCdecl)])]
    internal static partial int SDL_ShowSimpleMessageBox(uint kind, string title, string text, nint window);

    // ---- Screens ----

    /// <returns>A text; none before there is a window.</returns>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint SDL_GetCurrentVideoDriver();

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_EnableScreenSaver();

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern int SDL_GetPointDisplayIndex(in Point place);

    /// <returns>0 if it succeeded.</returns>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern int SDL_GetDisplayBounds(int screen, out Area area);

    internal readonly record struct Point(int X, int Y);

    internal readonly record struct Area(int X, int Y, int Width, int Height);

    // ---- Events, mouse and keys ----

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate int EventWatch(nint data, nint systemEvent);

    /// <param name="watch">Is called until the program ends: whoever adds it has to hold it.</param>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_AddEventWatch(EventWatch watch, nint data);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_PumpEvents();

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern int SDL_GetModState();

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern uint SDL_GetGlobalMouseState(out int x, out int y);

    /// <returns>0 where the desktop has no pictures for it.</returns>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint SDL_CreateColorCursor(nint surface, int tipX, int tipY);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_SetCursor(nint cursor);

    // ---- Pictures ----

    /// <param name="depth">Bits of a pixel.</param>
    /// <param name="pitch">Bytes of a row.</param>
    /// <param name="red">Which bits of a pixel hold red; the same goes for the others.</param>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint SDL_CreateRGBSurfaceFrom(
        nint pixels,
        int width,
        int height,
        int depth,
        int pitch,
        uint red,
        uint green,
        uint blue,
        uint alpha
    );

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_FreeSurface(nint surface);

    // ---- Clipboard ----

    [LibraryImport(SystemLibraries.Window, StringMarshalling = StringMarshalling.Utf8)]
    [UnmanagedCallConv(CallConvs = [typeof(CallConvCdecl)])]
    internal static partial int SDL_SetClipboardText(string text);

    /// <returns>A copy, which <see cref="SDL_free"/> has to release.</returns>
    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint SDL_GetClipboardText();

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_free(nint memory);
}
