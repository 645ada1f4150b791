using System.Globalization;
using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>On Linux .NET has no ciphers of its own: it takes those of OpenSSL.</summary>
internal static class SystemCiphers
{
    /// <summary>The newest version of OpenSSL that .NET looks for by itself.</summary>
    private const int KnownVersion = 3;

    /// <summary>Versions up to this one may be there instead in the years to come.</summary>
    private const int LastVersion = 9;

    /// <summary>
    /// .NET ends the program where it finds no version that it knows, though newer ones serve it as well. To be called
    /// before anything is ciphered.
    /// </summary>
    internal static void AcceptNewer()
    {
        if (!OperatingSystem.IsLinux() || IsInstalled(KnownVersion))
            return;
        var newer = Enumerable.Range(KnownVersion + 1, LastVersion - KnownVersion).FirstOrDefault(IsInstalled);
        // By setenv: the native code that reads the variable doesn't see what Environment.SetEnvironmentVariable has
        // set.
        if (newer > 0)
            _ = setenv("DOTNET_OPENSSL_VERSION_OVERRIDE", newer.ToString(CultureInfo.InvariantCulture), 1);
    }

    private static bool IsInstalled(int version) => NativeLibrary.TryLoad($"libssl.so.{version}", out _);

    [DllImport("libc", CallingConvention = CallingConvention.Cdecl, CharSet = CharSet.Ansi)]
    private static extern int setenv(string name, string value, int replaces);
}
