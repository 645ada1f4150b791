using Pelloria.Engine;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// A file of this tool among the player's files. The game writes all that a frame has changed together or not at all:
/// so this file can tell when it writes, and keep it from writing.
/// </summary>
internal static class WatchFile
{
    private const string Name = "watch.txt";

    /// <summary>Where <see cref="SafeFile"/> writes the new version, before that takes the old one's place.</summary>
    internal static string NewVersionIn(string folder) => Path.Combine(folder, Name + ".new");

    internal static string BackupIn(string folder) => SafeFile.BackupOf(Path.Combine(folder, Name));

    /// <summary>Whether this is the watch file, or another version of it.</summary>
    internal static bool Is(FileInfo file) => file.Name.StartsWith(Name, StringComparison.Ordinal);

    /// <summary>Has the file written with all else that changes in this frame.</summary>
    /// <param name="onWrite">Called just before that.</param>
    internal static void Save(Action? onWrite = null) =>
        PlayerFiles.Current.Save(Name, () =>
        {
            onWrite?.Invoke();
            return static _ => { };
        });

    internal static void DeleteFrom(string folder)
    {
        foreach (var file in new DirectoryInfo(folder).GetFiles().Where(Is))
            file.Delete();
    }
}
