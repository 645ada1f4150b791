using System.Text;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// Drawings that many pictures share, such as the trees of the map. A picture that says <c>data-parts="parts.xml"</c>
/// in its first element may use every element of that file beside it by its id: one line there is one part.
/// </summary>
internal static partial class PictureParts
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, Dictionary<string, string>> Files = [];

    internal static void Forget()
    {
        lock (Gate)
            Files.Clear();
    }

    /// <summary>The drawing with the parts that it uses written into it.</summary>
    internal static string Complete(string svg, string file)
    {
        if (PartsMark().Match(svg) is not { Success: true } mark)
            return svg;
        var folder = Path.GetDirectoryName(file)!;
        var parts = Read(Path.Combine(folder, mark.Groups["file"].Value));
        var used = new StringBuilder();
        HashSet<string> usedIds = [];
        CollectPartsOf(svg);
        var afterRoot = svg.IndexOf('>', mark.Index) + 1;
        return $"{svg[..afterRoot]}<defs>{used}</defs>{svg[afterRoot..]}";

        void CollectPartsOf(string text)
        {
            foreach (Match reference in Reference().Matches(text))
            {
                var id = reference.Groups["id"].Value;
                if (!parts.TryGetValue(id, out var part) || !usedIds.Add(id))
                    continue;
                // Parts may use other parts.
                CollectPartsOf(part);
                used.Append(part);
            }
        }
    }

    private static Dictionary<string, string> Read(string file)
    {
        lock (Gate)
        {
            if (Files.TryGetValue(file, out var known))
                return known;
            Dictionary<string, string> parts = [];
            if (File.Exists(file))
                foreach (var line in File.ReadLines(file))
                    if (Id().Match(line) is { Success: true } id)
                        parts[id.Groups["id"].Value] = line;
            if (parts.Count == 0)
                Log.ErrorOnce($"No parts of pictures in {file}");
            return Files[file] = parts;
        }
    }

    [GeneratedRegex("""^<svg[^>]*\sdata-parts="(?<file>[^"]+)"[^>]*""")]
    private static partial Regex PartsMark();

    [GeneratedRegex("""(?:href="#|url\(#)(?<id>[^")]+)""")]
    private static partial Regex Reference();

    [GeneratedRegex("""^<\w+ id="(?<id>[^"]+)""")]
    private static partial Regex Id();
}
