using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>Finds out which files of a list are not there, or empty.</summary>
internal static class MissingFiles
{
    /// <summary>A library that the system has itself is not missing.</summary>
    /// <returns>Whole paths.</returns>
    internal static List<string> FindLibraries(string folder, IEnumerable<string> names) =>
        [
            .. names
                .Where(name =>
                    !IsFilled(Path.Combine(folder, name))
                    && !NativeLibrary.TryLoad(name, typeof(MissingFiles).Assembly, null, out _)
                )
                .Select(name => Path.Combine(folder, name)),
        ];

    /// <returns>Whole paths of the files that are not there, or empty.</returns>
    internal static List<string> Find(string folder, IEnumerable<string> names)
    {
        var listed = ListFilled(folder);
        // On Windows links look empty, and names may be spelled otherwise: what seems to be missing is looked at one by
        // one.
        return [.. names.Select(name => PathOf(folder, name)).Where(path => !listed.Contains(path) && !IsFilled(path))];
    }

    /// <param name="name">With the slashes of the system on which the game was published.</param>
    private static string PathOf(string folder, string name) =>
        Path.Combine(folder, name.Replace('\\', '/').Replace('/', Path.DirectorySeparatorChar));

    /// <summary>Listing a folder takes less time than opening each of its files.</summary>
    private static HashSet<string> ListFilled(string folder)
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

    /// <summary>Looks at the file itself, for a link has no size of its own.</summary>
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
}
