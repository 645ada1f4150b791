using System.Text;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// Drawings that many pictures share, such as the trees of the map. A picture that says <c>data-parts="parts.xml"</c>
/// in its first element may use every element of that file beside it by its id.
/// <para>Both files are read as text, which is quicker than XML. That is only right for how the game's drawings are
/// written: each part is one line, and its id comes first.</para>
/// </summary>
internal static partial class PictureParts
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, Dictionary<string, string>> Files = [];

    internal static void ClearCache()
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
        var used = new UsedParts(Read(Path.Combine(folder, mark.Groups["file"].Value)));
        used.AddFrom(svg);

        // They belong at the very beginning, behind the first element's own tag.
        var afterTag = svg.IndexOf('>', mark.Index) + 1;
        return $"{svg[..afterTag]}<defs>{used.Elements}</defs>{svg[afterTag..]}";
    }

    /// <summary>Gathers the parts that a drawing refers to, each of them once.</summary>
    /// <param name="all">All parts of the file by their ids.</param>
    private sealed class UsedParts(Dictionary<string, string> all)
    {
        private readonly HashSet<string> ids = [];

        internal StringBuilder Elements { get; } = new();

        /// <param name="text">The drawing, or a part, which may use other parts. These come before it.</param>
        internal void AddFrom(string text)
        {
            foreach (Match reference in Reference().Matches(text))
            {
                // What the file of parts does not have is an element of the drawing itself.
                var id = reference.Groups["id"].Value;
                if (!all.TryGetValue(id, out var part) || !ids.Add(id))
                    continue;
                AddFrom(part);
                Elements.Append(part);
            }
        }
    }

    /// <summary>Reads the parts of a file by their ids.</summary>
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
