using System.Text.Json;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Tools.ContactSheet;

/// <summary>One finished picture: its sprite name and its SVG text.</summary>
public sealed record Picture(string Name, string Svg);

/// <summary>
/// Expands a family file ("Candy_{c}.svg") into one picture for each key of the palette table it names.
/// </summary>
public sealed partial class PictureFamily
{
    private readonly Dictionary<string, Dictionary<string, Dictionary<string, string>>> tables;

    public PictureFamily(string palettePath)
    {
        var read = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, Dictionary<string, JsonElement>>>>(
            File.ReadAllText(palettePath)
        ) ?? [];
        // Entries may be colours or numbers.
        tables = read.ToDictionary(
            table => table.Key,
            table =>
                table.Value.ToDictionary(
                    row => row.Key,
                    row => row.Value.ToDictionary(entry => entry.Key, entry => entry.Value.ToString())
                )
        );
    }

    public IEnumerable<Picture> Expand(string file)
    {
        IEnumerable<Picture> pictures = [new Picture(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))];
        foreach (
            string table in TableInName()
                .Matches(Path.GetFileNameWithoutExtension(file))
                .Select(m => m.Groups[1].Value)
                .Distinct()
        )
        {
            pictures = pictures
                .SelectMany(p => tables[table].Select(row => Fill(p, table, row.Key, row.Value)))
                .ToList();
        }

        // Some show other pictures, or parts that many share; the game knows how.
        return pictures.Select(p =>
            OthersWithin().IsMatch(p.Svg) && PictureCatalog.Find(p.Name) is { } whole
                ? p with
                {
                    Svg = whole.ReadSvg(),
                }
                : p
        );
    }

    private static Picture Fill(Picture picture, string table, string key, Dictionary<string, string> entries)
    {
        string svg = picture.Svg.Replace("{" + table + "}", key);
        foreach ((string name, string text) in entries)
        {
            svg = svg.Replace("{" + table + "." + name + "}", text);
        }

        return new Picture(picture.Name.Replace("{" + table + "}", key), svg);
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex TableInName();

    [GeneratedRegex("<picture | data-parts=")]
    private static partial Regex OthersWithin();
}
