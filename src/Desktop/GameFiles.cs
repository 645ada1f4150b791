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
    internal static string? DescribeMissingLibraries()
    {
        var missing = MissingFiles.FindLibraries(AppContext.BaseDirectory, ReadNames("libraries.txt"));
        return missing.Count > 0 ? Describe(missing) : null;
    }

    /// <summary>
    /// Looks for pictures, sounds, levels and whatever else the game reads. There are thousands of files, which takes
    /// its time: for another thread.
    /// </summary>
    /// <param name="hasProgress">The game will read the player's files.</param>
    /// <returns>What to tell the player; none if the game can start.</returns>
    internal static string? DescribeMissingContent(bool hasProgress)
    {
        var own = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "content"));
        // Another folder, which somebody has chosen, may hold what it likes.
        var isOwn = Path.GetFullPath(ContentFolder.Root) == own;
        if (isOwn && MissingFiles.Find(own, ReadNames("content.txt")) is { Count: > 0 } missing)
            return Describe(missing);
        if (!Directory.Exists(ContentFolder.At("templates")))
            return $"{BuildSettings.GameName}'s pictures, sounds and levels are missing. They belong in this folder:\n\n{ContentFolder.Root}";

        // This file has the key for those of the player. Without it they would be taken for damaged ones.
        if (hasProgress && !DataEncryptor.HasKey)
            return Describe([ContentFolder.At("data/VerificationData.json")]);
        return null;
    }

    /// <summary>
    /// Reads a list of names that was put into the program when it was published. A game that runs from its sources has
    /// none.
    /// </summary>
    private static string[] ReadNames(string list)
    {
        if (typeof(GameFiles).Assembly.GetManifestResourceStream(list) is not { } names)
            return [];
        using var reader = new StreamReader(names);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    private static string Describe(List<string> missing)
    {
        var summary =
            missing.Count == 1
                ? $"One of {BuildSettings.GameName}'s files is missing or damaged:"
                : $"{missing.Count} of {BuildSettings.GameName}'s files are missing, such as";
        return $"{summary}\n\n{missing[0]}\n\nUnpack or copy the whole game again. Your progress is safe.";
    }
}
