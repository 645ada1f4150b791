using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>A message of the system's own, for a game that cannot start.</summary>
internal static partial class SystemMessage
{
    /// <summary>
    /// The picture beside the text. Windows and the window library happen to have the same number for it.
    /// </summary>
    private const uint ErrorIcon = 0x10;

    /// <summary>
    /// Says why the game cannot start, and waits until it has been read. Without a display it does nothing.
    /// </summary>
    internal static void ShowError(string title, string text)
    {
        // When the game is started from inside a zip file, Windows unpacks the program without the window library. But
        // it has such messages itself.
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBox(owner: 0, text, title, ErrorIcon);
            return;
        }

        try
        {
            _ = WindowLibrary.SDL_ShowSimpleMessageBox(ErrorIcon, title, text, window: 0);
        }
        catch (DllNotFoundException)
        {
            // The library itself is missing. The log says why the game does not start.
        }
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
