namespace Pelloria.Engine;

/// <summary>
/// Where templates, pictures, levels and data lie. Found beside the program, in the current folder, or further up from
/// either; a start option or the environment variable <see cref="Variable"/> decides otherwise.
/// </summary>
public static class ContentFolder
{
    public const string Variable = "PELLORIA_CONTENT";

    private static string? root;

    /// <summary>Raised when another folder has been set: whoever keeps files in memory forgets them.</summary>
    public static event Action? Changed;

    public static string Root
    {
        get => root ??= Search();
        set
        {
            root = Path.GetFullPath(value);
            Changed?.Invoke();
        }
    }

    /// <summary>Full path of a file or folder below the root.</summary>
    public static string At(string path) => Path.Combine(Root, path);

    private static string Search()
    {
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } given)
            return Path.GetFullPath(given);
        foreach (var start in new[] { AppContext.BaseDirectory, Environment.CurrentDirectory })
            for (var folder = new DirectoryInfo(start); folder is not null; folder = folder.Parent)
            {
                // Other projects have folders of this name, too.
                var found = Path.Combine(folder.FullName, "content");
                if (Directory.Exists(Path.Combine(found, "templates")) || Directory.Exists(Path.Combine(found, "art")))
                    return found;
            }

        Log.ErrorOnce($"No content folder beside the program; set {Variable}");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
