using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>Makes the disk of a device seem full, so that its game can write nothing more.</summary>
internal static class FullDisk
{
    internal static void Fill(string folder)
    {
        foreach (var path in PathsOfNewFiles(folder))
            Directory.CreateDirectory(path);
    }

    internal static void MakeRoom(string folder)
    {
        foreach (var path in PathsOfNewFiles(folder))
            Directory.Delete(path);
    }

    /// <summary>
    /// Where the game begins to write: it fails if there is a folder of that name. The player's files all wait for the
    /// watch file; two others that matter here are written by themselves (<see cref="PrivateFiles.Write"/>).
    /// </summary>
    private static string[] PathsOfNewFiles(string folder) =>
        [
            WatchFile.NewVersionIn(folder),
            Path.Combine(folder, $"{PurchaseLedger.FileName}.{Environment.ProcessId}.new"),
            Path.Combine(folder, $"{FolderIdentity.FileName}.{Environment.ProcessId}.new"),
        ];
}
