using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// Finds the libraries for windows and sound. They are the same files that the graphics library has loaded, whose names
/// differ from system to system.
/// </summary>
internal static class SystemLibraries
{
    internal const string Window = "SDL2",
        Sound = "openal";

    /// <summary>Runs before any code of this program, so that each call of these libraries finds them.</summary>
    [ModuleInitializer]
    internal static void Register() => NativeLibrary.SetDllImportResolver(typeof(SystemLibraries).Assembly, Load);

    /// <returns>0 for any other library: .NET then looks for it by itself.</returns>
    internal static nint Load(string name, Assembly assembly, DllImportSearchPath? path) =>
        name switch
        {
            Window => NativeLibrary.Load(WindowFile, assembly, path),
            Sound => NativeLibrary.Load(SoundFile, assembly, path),
            _ => 0,
        };

    private static string WindowFile =>
        OperatingSystem.IsWindows() ? "SDL2.dll"
        : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib"
        : "libSDL2-2.0.so.0";

    private static string SoundFile =>
        OperatingSystem.IsWindows() ? "openal.dll"
        : OperatingSystem.IsMacOS() ? "libopenal.dylib"
        : "libopenal.so";
}
