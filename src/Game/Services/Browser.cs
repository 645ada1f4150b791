using System.Diagnostics;
using System.Runtime.Versioning;

namespace Pelloria.Game;

/// <summary>Starts the program with which the player's system opens pages of the web.</summary>
internal static class Browser
{
    /// <summary>Throws what <see cref="WebPage"/> catches if there is no such program.</summary>
    internal static void Open(Uri page)
    {
        // Windows does not find the own page by its address if the path has letters such as "ö".
        var needsPath = page.IsFile && OperatingSystem.IsWindows();
        var start = needsPath ? new ProcessStartInfo(page.LocalPath) { UseShellExecute = true } : CommandFor(page);
        using var browser = Process.Start(start);
    }

    /// <summary>The address goes as one argument of its own, never through a command line.</summary>
    private static ProcessStartInfo CommandFor(Uri page)
    {
        var command = SystemCommand();
        var start = new ProcessStartInfo(command[0]) { UseShellExecute = false };
        foreach (var argument in command[1..])
            start.ArgumentList.Add(argument);
        start.ArgumentList.Add(page.AbsoluteUri);
        return start;
    }

    /// <summary>
    /// The program, and its arguments before the address. With its whole path: by its name alone, a program from the
    /// folder in which the game was started would come first.
    /// </summary>
    private static string[] SystemCommand()
    {
        if (OperatingSystem.IsWindows())
            return [Path.Combine(Environment.SystemDirectory, "rundll32.exe"), "url.dll,FileProtocolHandler"];
        if (OperatingSystem.IsMacOS())
            return ["/usr/bin/open"];
        var opener = FindProgram("xdg-open", Environment.GetEnvironmentVariable("PATH") ?? "");
        return [opener ?? throw new FileNotFoundException("xdg-open is missing")];
    }

    /// <summary>
    /// The first program of that name that may be run. Relative folders are skipped: they depend on where the game was
    /// started.
    /// </summary>
    [UnsupportedOSPlatform("windows")]
    internal static string? FindProgram(string name, string folders)
    {
        const UnixFileMode runs = UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;
        return folders
            .Split(Path.PathSeparator)
            .Where(Path.IsPathFullyQualified)
            .Select(folder => Path.Combine(folder, name))
            .FirstOrDefault(path => File.Exists(path) && (File.GetUnixFileMode(path) & runs) != 0);
    }
}
