using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Deletes some files of a folder, and waits for those that another program holds.</summary>
internal static class FolderSweep
{
    /// <param name="which">Whether a file of this name is deleted.</param>
    internal static void DeleteFiles(string folder, Func<string, bool> which)
    {
        foreach (var path in Directory.GetFiles(folder).Where(path => which(Path.GetFileName(path))))
            SafeFile.RetryWhileLocked(() => File.Delete(path));
    }

    /// <summary>Deletes some of a folder's files, and the folder if nothing is left in it.</summary>
    internal static void DeleteFilesAndEmptyFolder(string folder, Func<string, bool> which)
    {
        DeleteFiles(folder, which);
        DeleteIfEmpty(folder);
    }

    internal static void DeleteIfEmpty(string folder)
    {
        if (!Directory.EnumerateFileSystemEntries(folder).Any())
            SafeFile.RetryWhileLocked(() => Directory.Delete(folder));
    }
}
