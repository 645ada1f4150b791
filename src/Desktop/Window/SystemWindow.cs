using System.Reflection;
using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>Calls to the system's window library that the graphics library does not pass on.</summary>
internal static partial class SystemWindow
{
    private const string Library = "SDL2";

    internal const string SoundLibrary = "openal";

    // What the library says of a window.
    private const uint Minimised = 0x40;
    private const uint Maximised = 0x80;

    static SystemWindow() => NativeLibrary.SetDllImportResolver(typeof(SystemWindow).Assembly, Find);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate int Watch(nint data, nint happened);

    /// <summary>Puts a text where other programs can paste it.</summary>
    internal static void Copy(string text) => SDL_SetClipboardText(text);

    internal static string Paste()
    {
        var text = SDL_GetClipboardText();
        var copy = Marshal.PtrToStringUTF8(text) ?? "";
        SDL_free(text);
        return copy;
    }

    /// <summary>Nobody would ever see the window: it is drawn into memory only.</summary>
    internal static bool IsOffScreen => Desktop is null or "offscreen" or "dummy";

    private static string? Desktop => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver());

    /// <summary>
    /// Says why the game cannot start, and waits until it has been read. It needs no window; without a display it does
    /// nothing.
    /// </summary>
    internal static void Tell(string title, string text)
    {
        const uint error = 0x10;
        // When the game is started from inside a zip file, Windows unpacks the program without the window library.
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBox(0, text, title, error);
            return;
        }

        try
        {
            _ = SDL_ShowSimpleMessageBox(error, title, text, 0);
        }
        catch (DllNotFoundException)
        {
            // The library itself is missing. The log says why the game does not start.
        }
    }

    /// <summary>Of the screen where the mouse is; none if the system doesn't know.</summary>
    internal static (int Width, int Height)? SizeUnderMouse
    {
        get
        {
            _ = SDL_GetGlobalMouseState(out var x, out var y);
            var screen = SDL_GetPointDisplayIndex(new Place(x, y));
            return screen >= 0 && SDL_GetDisplayBounds(screen, out var area) == 0 ? (area.Width, area.Height) : null;
        }
    }

    internal static bool IsMinimised(nint window) => (SDL_GetWindowFlags(window) & Minimised) != 0;

    internal static bool IsMaximised(nint window) => (SDL_GetWindowFlags(window) & Maximised) != 0;

    /// <summary>Shows a window over all others, also one that was put away.</summary>
    internal static void ComeForward(nint window)
    {
        // A window that fills the screen would lose its size.
        if (IsMinimised(window))
            SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    /// <summary>For one that was maximised before it filled the screen.</summary>
    internal static void MaximiseAgain(nint window)
    {
        // Windows calls it maximised already, whatever its size, and would leave it so.
        if (OperatingSystem.IsWindows())
            SDL_RestoreWindow(window);
        SDL_MaximizeWindow(window);
    }

    /// <summary>Calls back when something that lay over the window has gone.</summary>
    internal static void WhenUncovered(Action uncovered)
    {
        const int windowEvent = 0x200,
            changeAt = 12,
            exposed = 3;
        SystemEvents.Listen(happened =>
        {
            if (happened.Kind == windowEvent && happened.ReadByte(changeAt) == exposed)
                uncovered();
        });
    }

    /// <summary>The picture of the program in task bars and window frames.</summary>
    internal static void SetIcon(nint window, Bitmap icon) =>
        Hand(icon.ToStraightAlpha(), surface => SDL_SetWindowIcon(window, surface));

    /// <summary>The look of the mouse; it points with the upper left corner.</summary>
    internal static void SetCursor(Bitmap arrow)
    {
        // Only cursors reach X unchanged, and X wants their colours premultiplied.
        var isForX = Desktop == "x11";
        Hand(isForX ? arrow : arrow.ToStraightAlpha(), static surface =>
        {
            var cursor = SDL_CreateColorCursor(surface, 0, 0);
            // Some desktops have no pictures for it: the usual arrow stays.
            if (cursor != 0)
                SDL_SetCursor(cursor);
        });
    }

    /// <summary>Hands a picture to the library. It takes colours that are not premultiplied.</summary>
    private static unsafe void Hand(Bitmap picture, Action<nint> take)
    {
        fixed (byte* pixels = picture.Pixels)
        {
            var surface = SDL_CreateRGBSurfaceFrom(
                (nint)pixels,
                picture.Width,
                picture.Height,
                32,
                picture.Width * 4,
                0xff,
                0xff00,
                0xff0000,
                0xff000000
            );
            if (surface == 0)
                return;
            take(surface);
            SDL_FreeSurface(surface);
        }
    }

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_CreateRGBSurfaceFrom(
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

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_SetWindowIcon(nint window, nint surface);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_CreateColorCursor(nint surface, int x, int y);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_SetCursor(nint cursor);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern uint SDL_GetWindowFlags(nint window);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_RestoreWindow(nint window);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_RaiseWindow(nint window);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_FreeSurface(nint surface);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_AddEventWatch(Watch watch, nint data);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    internal static extern int SDL_GetModState();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_PumpEvents();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void SDL_EnableScreenSaver();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_MaximizeWindow(nint window);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    [UnmanagedCallConv(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static partial int SDL_SetClipboardText(string text);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    [UnmanagedCallConv(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static partial int SDL_ShowSimpleMessageBox(uint kind, string title, string text, nint window);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_GetCurrentVideoDriver();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_GetClipboardText();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_free(nint memory);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern uint SDL_GetGlobalMouseState(out int x, out int y);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_GetPointDisplayIndex(in Place place);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_GetDisplayBounds(int screen, out Area area);

    private readonly record struct Place(int X, int Y);

    private readonly record struct Area(int X, int Y, int Width, int Height);

    /// <summary>
    /// The same files that the graphics library has loaded; their names differ from system to system.
    /// </summary>
    internal static nint Find(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name is not (Library or SoundLibrary))
            return 0;
        var (window, sound) =
            OperatingSystem.IsWindows() ? ("SDL2.dll", "openal.dll")
            : OperatingSystem.IsMacOS() ? ("libSDL2-2.0.0.dylib", "libopenal.dylib")
            : ("libSDL2-2.0.so.0", "libopenal.so");
        return NativeLibrary.Load(name == Library ? window : sound, assembly, path);
    }
}
