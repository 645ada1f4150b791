using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens pages in the player's browser.</summary>
public static class WebPage
{
    /// <summary>Takes the checked address; tests put their own here.</summary>
    public static Action<Uri> Opener = Start;

    /// <summary>Opens a whole http or https address, and no other: those could start a program.</summary>
    /// <returns>Whether the browser was started.</returns>
    public static bool Open(string address)
    {
        var isAddress = Uri.TryCreate(address, UriKind.Absolute, out var page);
        if (isAddress && (page!.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            return Show(page);
        Log.Error($"\"{address}\" is no web address; it is not opened");
        return false;
    }

    /// <summary>
    /// Opens the one page that comes with the game. Addresses from outside must never be given to this method.
    /// </summary>
    internal static bool OpenOwn(Uri page) => Show(page);

    private static bool Show(Uri page)
    {
        try
        {
            Opener(page);
            return true;
        }
        catch (Exception e) when (e is Win32Exception or IOException or PlatformNotSupportedException)
        {
            Log.Error($"No browser for {page}: {e.Message}");
            return false;
        }
    }

    private static void Start(Uri page)
    {
        // Windows does not find the own page by its address if the path has letters such as "ö".
        var needsPath = page.IsFile && OperatingSystem.IsWindows();
        var start = needsPath ? new ProcessStartInfo(page.LocalPath) { UseShellExecute = true } : Command(page);
        using var browser = Process.Start(start);
    }

    /// <summary>The address goes as one argument of its own, never through a command line.</summary>
    private static ProcessStartInfo Command(Uri page)
    {
        var command = BrowserCommand();
        var start = new ProcessStartInfo(command[0]) { UseShellExecute = false };
        foreach (var argument in command[1..])
            start.ArgumentList.Add(argument);
        start.ArgumentList.Add(page.AbsoluteUri);
        return start;
    }

    /// <summary>
    /// The system's program that opens an address, and its arguments before that. With its whole path: by its name
    /// alone, a program from the folder in which the game was started would come first.
    /// </summary>
    private static string[] BrowserCommand()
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
