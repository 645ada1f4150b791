using System.Runtime.InteropServices;

namespace Pelloria.Game;

/// <summary>
/// Finds out which language the player's system speaks. The runtime comes without any data on languages, so each system
/// is asked in its own way.
/// </summary>
public static class SystemLanguage
{
    /// <summary>Such as "de-AT" or "de_AT.UTF-8"; empty if nobody knows.</summary>
    public static string Code
    {
        get
        {
            try
            {
                if (OperatingSystem.IsWindows())
                    return ReadWindowsLanguage();
                if (OperatingSystem.IsMacOS())
                    return MacLocale.Language;
                return FromVariables(Environment.GetEnvironmentVariable);
            }
            catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
            {
                return "";
            }
        }
    }

    /// <summary>
    /// All other systems have environment variables for this. "LANGUAGE" lists what the player reads best, and counts
    /// only if the others name a language, too.
    /// </summary>
    public static string FromVariables(Func<string, string?> environment)
    {
        var locale = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
            .Select(environment)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
            ?? "";
        var hasNoLanguage = locale is "" or "C" or "POSIX" || locale.StartsWith("C.", StringComparison.Ordinal);
        if (hasNoLanguage)
            return "";
        return environment("LANGUAGE") is { Length: > 0 } list ? list.Split(':')[0] : locale;
    }

    private static string ReadWindowsLanguage()
    {
        // Windows then gives names such as "de-AT", and no numbers.
        const uint byName = 8;
        var names = new char[256];
        var length = (uint)names.Length;
        return GetUserPreferredUILanguages(byName, out _, names, ref length) ? new string(names).Split('\0')[0] : "";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static extern bool GetUserPreferredUILanguages(
        uint flags,
        out uint count,
        [Out] char[] names,
        ref uint length
    );
}
