using System.Runtime.InteropServices;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>
/// Looks whether the whole game is there: players may have unpacked or copied half of it. A published game knows the
/// names of its files. One that runs from its sources doesn't, so whoever works on it may take files away.
/// </summary>
internal static class GameFiles
{
    /// <summary>
    /// Looks for the libraries beside the program. There are few, so this can come before all that draws.
    /// </summary>
    /// <returns>What to tell the player; none if all are there.</returns>
    internal static string? FindFaultOfLibraries() =>
        FindMissingLibraries(AppContext.BaseDirectory, ReadNames("libraries.txt")) is { Count: > 0 } missing
            ? Describe(missing)
            : null;

    /// <summary>Thousands of files take their time: for another thread.</summary>
    /// <param name="hasProgress">Without their key the player's files would be taken for damaged ones.</param>
    /// <returns>What to tell the player; none if the game can start.</returns>
    internal static string? FindFault(bool hasProgress)
    {
        var own = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "content"));
        // Another folder, which somebody has chosen, may hold what it likes.
        if (
            Path.GetFullPath(ContentFolder.Root) == own
            && FindMissing(own, ReadNames("content.txt")) is { Count: > 0 } missing
        )
            return Describe(missing);
        if (!Directory.Exists(ContentFolder.At("templates")))
            return $"Pelloria's pictures, sounds and levels are missing. They belong in this folder:\n\n{ContentFolder.Root}";
        return hasProgress && !DataEncryptor.HasKey ? Describe([ContentFolder.At("data/VerificationData.json")]) : null;
    }

    /// <summary>None in a game that runs from its sources.</summary>
    private static string[] ReadNames(string list)
    {
        if (typeof(GameFiles).Assembly.GetManifestResourceStream(list) is not { } names)
            return [];
        using var reader = new StreamReader(names);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>Whole paths. What the system has instead isn't missing.</summary>
    internal static List<string> FindMissingLibraries(string folder, IEnumerable<string> names) =>
        [
            .. names
                .Where(name =>
                    !IsFilled(Path.Combine(folder, name))
                    && !NativeLibrary.TryLoad(name, typeof(GameFiles).Assembly, null, out _)
                )
                .Select(name => Path.Combine(folder, name)),
        ];

    /// <summary>Whole paths of those that are not there, or empty.</summary>
    internal static List<string> FindMissing(string folder, IEnumerable<string> names)
    {
        var there = FindFilled(folder);
        return
        [
            .. names
                .Select(name => Path.Combine(folder, name.Replace('\\', '/').Replace('/', Path.DirectorySeparatorChar)))
                .Where(path => !there.Contains(path) && !IsFilled(path)),
        ];
    }

    /// <summary>One look at a folder costs far less than one at each of its files.</summary>
    private static HashSet<string> FindFilled(string folder)
    {
        var all = new EnumerationOptions
        {
            RecurseSubdirectories = true,
            IgnoreInaccessible = true,
            AttributesToSkip = 0,
        };
        try
        {
            return
            [
                .. new DirectoryInfo(folder)
                    .EnumerateFiles("*", all)
                    .Where(file => file.Length > 0)
                    .Select(file => file.FullName),
            ];
        }
        catch (IOException)
        {
            // Each file is asked for by itself.
            return [];
        }
    }

    /// <summary>
    /// Looks at the file itself: a link has no size of its own, and some disks list names in another spelling.
    /// </summary>
    private static bool IsFilled(string path)
    {
        try
        {
            if (!File.Exists(path))
                return false;
            using var file = File.OpenRead(path);
            return file.Length > 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string Describe(List<string> missing) =>
        (
            missing.Count == 1
                ? "One of Pelloria's files is missing or damaged:"
                : $"{missing.Count} of Pelloria's files are missing, such as"
        ) + $"\n\n{missing[0]}\n\nUnpack or copy the whole game again. Your progress is safe.";
}
