using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>The clipboard that this program shares with all others.</summary>
internal static class SystemClipboard
{
    internal static void Copy(string text) => WindowLibrary.SDL_SetClipboardText(text);

    internal static string Paste()
    {
        var text = WindowLibrary.SDL_GetClipboardText();
        var copy = Marshal.PtrToStringUTF8(text) ?? "";
        WindowLibrary.SDL_free(text);
        return copy;
    }
}
