namespace Pelloria.Engine;

/// <summary>
/// Saves several files as one: all the new versions are written beside the old ones, then a list of them, and only then
/// do they take their places. If the program is cut short after the list was written, the next start goes on with it.
/// </summary>
public static partial class SafeFile
{
    /// <summary>Lists the files that are being replaced together, and is only there until all of them are.</summary>
    private const string SaveList = "saving.txt";

    /// <summary>
    /// Marks the names of files to delete. Older versions take it for a part of the name, and find no such file.
    /// </summary>
    private const string DeletionMark = "- ";

    /// <summary>
    /// Writes files of one folder so that either all of them are new or none, whenever the program is cut short. Throws
    /// like <see cref="Write"/>.
    /// </summary>
    /// <param name="folder">Where they lie.</param>
    /// <param name="files">What is new.</param>
    /// <param name="toDelete">Files and folders that go with it, last of all.</param>
    public static void WriteAtomically(
        string folder,
        IReadOnlyList<(string Path, Action<Stream> Write)> files,
        params IReadOnlyCollection<string> toDelete
    )
    {
        // First completes a save that a full disk cut short, or it would take these files for its own.
        FinishInterruptedWrite(folder);
        if (files.Count + toDelete.Count == 0)
            return;
        if (files.Count == 1 && toDelete.Count == 0)
        {
            Write(files[0].Path, files[0].Write);
            return;
        }

        foreach (var (path, write) in files)
            WriteNew(path, write);
        var replaced = files.Select(file => Path.GetRelativePath(folder, file.Path));
        var deleted = toDelete.Select(path => DeletionMark + Path.GetRelativePath(folder, path));
        // From here on the new versions count: FinishInterruptedWrite goes on with this list if the program is cut
        // short.
        WriteText(Path.Combine(folder, SaveList), string.Join('\n', [.. replaced, .. deleted]));
        ReplaceAndDelete(folder, files.Select(file => file.Path), toDelete);
    }

    /// <summary>Ends a <see cref="WriteAtomically"/> that was cut short, if there is one.</summary>
    public static void FinishInterruptedWrite(string folder)
    {
        var list = Path.Combine(folder, SaveList);
        if (!File.Exists(list))
            return;
        var lines = File.ReadAllLines(list);
        // The folder may come from somebody else, so PathIn leaves out names that lead outside it.
        var files = lines.Where(line => !IsDeletion(line)).Select(name => PathIn(folder, name)).OfType<string>();
        var toDelete = lines
            .Where(IsDeletion)
            .Select(line => PathIn(folder, line[DeletionMark.Length..]))
            .OfType<string>();
        // Files without a new version beside them were replaced before the program was cut short. No ToList here: a
        // file that is listed twice has a new version only until its first turn.
        ReplaceAndDelete(folder, files.Where(path => File.Exists(path + NewSuffix)), toDelete);
    }

    private static bool IsDeletion(string line) => line.StartsWith(DeletionMark, StringComparison.Ordinal);

    /// <summary>
    /// Puts all new versions in the places of the old ones, deletes what goes, and last of all the list.
    /// </summary>
    private static void ReplaceAndDelete(string folder, IEnumerable<string> files, IEnumerable<string> toDelete)
    {
        foreach (var path in files)
            ReplaceWithNew(path);
        foreach (var path in toDelete)
            Delete(path);
        var list = Path.Combine(folder, SaveList);
        RetryWhileLocked(() => File.Delete(list));
    }

    /// <returns>None if it lies outside the folder, or behind a link.</returns>
    private static string? PathIn(string folder, string name)
    {
        // A failed disk can leave null characters.
        if (name.Contains('\0'))
            return null;
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        // Trimmed like the folder's, or "./" would be the folder itself.
        var path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Path.Combine(root, name)));
        var isInside = path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        return isInside && !IsBehindLink(path, root) ? path : null;
    }

    /// <summary>Whether one of the folders between the two is a link, which may lead anywhere.</summary>
    private static bool IsBehindLink(string path, string root)
    {
        var above = Path.GetDirectoryName(path)!;
        while (above.Length > root.Length)
        {
            if (new DirectoryInfo(above).LinkTarget is not null)
                return true;
            above = Path.GetDirectoryName(above)!;
        }

        return false;
    }

    /// <summary>
    /// What cannot be deleted stays. An exception would keep players from saving, and from starting the game.
    /// </summary>
    private static void Delete(string path)
    {
        try
        {
            RetryWhileLocked(() =>
            {
                if (Directory.Exists(path))
                    Directory.Delete(path, recursive: true);
                else
                    File.Delete(path);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{path} is left: {e.Message}");
        }
    }
}
