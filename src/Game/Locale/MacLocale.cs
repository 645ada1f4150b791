using System.Runtime.InteropServices;
using System.Text;

namespace Pelloria.Game;

/// <summary>Asks a Mac for the language and the country of its player.</summary>
internal static class MacLocale
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    /// <summary>The language that the player reads best, such as "de-AT"; empty if the system does not say.</summary>
    internal static string Language
    {
        get
        {
            var languages = CFLocaleCopyPreferredLanguages();
            if (languages == 0)
                return "";
            var language = CFArrayGetCount(languages) > 0 ? Read(CFArrayGetValueAtIndex(languages, 0)) : "";
            CFRelease(languages);
            return language;
        }
    }

    /// <summary>Language and country, such as "de_AT"; empty if the system does not say.</summary>
    internal static string Name
    {
        get
        {
            var locale = CFLocaleCopyCurrent();
            if (locale == 0)
                return "";
            var name = Read(CFLocaleGetIdentifier(locale));
            CFRelease(locale);
            return name;
        }
    }

    private static string Read(nint text)
    {
        const uint utf8 = 0x08000100;
        var bytes = new byte[64];
        var isRead = CFStringGetCString(text, bytes, bytes.Length, utf8);
        // The system ends the text with a 0.
        return isRead ? Encoding.UTF8.GetString(bytes, 0, Array.IndexOf(bytes, (byte)0)) : "";
    }

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyCurrent();

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleGetIdentifier(nint locale);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetCount(nint array);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(CoreFoundation)]
    [return: MarshalAs(UnmanagedType.I1)]
    private static extern bool CFStringGetCString(nint text, [Out] byte[] buffer, nint size, uint encoding);

    [DllImport(CoreFoundation)]
    private static extern void CFRelease(nint thing);
}
