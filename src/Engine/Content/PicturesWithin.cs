using System.Globalization;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// A drawing may show other pictures: <c>&lt;picture name="star" x="10" y="10" width="80"/></c> lays one there, at its
/// own proportions.
/// </summary>
internal static partial class PicturesWithin
{
    /// <param name="svg">The drawing.</param>
    /// <param name="chosen">What its first places show instead of what they name.</param>
    internal static string Complete(string svg, IReadOnlyList<string> chosen)
    {
        var count = 0;
        return Place()
            .Replace(svg, place =>
            {
                var name = count < chosen.Count ? chosen[count] : place.Groups[1].Value;
                count++;
                return PictureCatalog.Find(name) is { } picture
                    ? Lay(picture, place.Groups[2].Value, $"in{count}-")
                    : "";
            });
    }

    private static string Lay(PictureInfo picture, string place, string mark)
    {
        var (svg, size) = (picture.ReadDrawing(), picture.Size);
        var start = svg.IndexOf("<svg", StringComparison.Ordinal);
        if (start < 0 || Width().Match(place) is not { Success: true } width)
            return "";
        var height = float.Parse(width.Groups[1].Value, CultureInfo.InvariantCulture) * size.Y / size.X;
        var drawing =
            $"<svg{place} height=\"{height.ToString(CultureInfo.InvariantCulture)}\"{svg[(start + "<svg".Length)..]}";
        // What two pictures call by the same name stays apart.
        return Reference().Replace(Id().Replace(drawing, $" id=\"{mark}$1\""), $"$1{mark}");
    }

    [GeneratedRegex("""<picture name="([^"]*)"([^>]*?)\s*/>""")]
    private static partial Regex Place();

    [GeneratedRegex("""\swidth="([\d.]+)""")]
    private static partial Regex Width();

    [GeneratedRegex("""\sid="([^"]+)""" + "\"")]
    private static partial Regex Id();

    [GeneratedRegex("""(href="#|url\(#)""")]
    private static partial Regex Reference();
}
