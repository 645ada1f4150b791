using System.Text.Json;
using System.Text.Json.Serialization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What designers set without a compiler: the files under "content/data", by name.</summary>
public static class GameData
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    private static readonly Lazy<string> Root = new(FindRoot);

    /// <summary>The "content" folder of this installation.</summary>
    public static string ContentFolder => Root.Value;

    /// <summary>A record from "NAME.json"; none if the file is missing or wrong.</summary>
    public static T? Load<T>(string name) where T : class
    {
        if (ReadText(name + ".json") is not { } text) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text, Format);
        }
        catch (JsonException e)
        {
            Log.Error($"content/data/{name}.json cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>The text of a data file, with its ending; none if it is missing.</summary>
    public static string? ReadText(string name)
    {
        var path = Path.Combine(ContentFolder, "data", name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>
    /// Names of the pictures in a folder of the art. Without such a folder, all of them: an icon that looks like the
    /// thing on the board is the same drawing, and picture names are unique.
    /// </summary>
    public static string[] PicturesIn(string folder)
    {
        var art = Path.Combine(ContentFolder, "art");
        if (!Directory.Exists(art)) return [];
        var found = Directory.GetDirectories(art, folder, SearchOption.AllDirectories).FirstOrDefault() ?? art;
        var families = PictureFamilies(art);
        return Directory.EnumerateFiles(found, "*.svg", SearchOption.AllDirectories)
            .SelectMany(path => Members(Path.GetFileNameWithoutExtension(path), families)).ToArray();
    }

    private static Dictionary<string, string[]> PictureFamilies(string art)
    {
        var path = Path.Combine(art, "palette.json");
        if (!File.Exists(path)) return [];
        using var palette = JsonDocument.Parse(File.ReadAllText(path));
        return palette.RootElement.EnumerateObject()
            .ToDictionary(table => table.Name, table => table.Value.EnumerateObject().Select(row => row.Name).ToArray());
    }

    // "Candy_{c}" stands for one picture for each colour.
    private static IEnumerable<string> Members(string name, Dictionary<string, string[]> families)
    {
        foreach (var (table, keys) in families)
        {
            var mark = "{" + table + "}";
            if (name.Contains(mark)) return keys.SelectMany(key => Members(name.Replace(mark, key), families));
        }

        return [name];
    }

    // The program finds it beside itself; builds and tests run from below the project and find it further up.
    private static string FindRoot()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            var content = Path.Combine(at.FullName, "content");
            if (Directory.Exists(Path.Combine(content, "data"))) return content;
        }

        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
