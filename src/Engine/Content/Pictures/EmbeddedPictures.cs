using System.Globalization;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>
/// A drawing may show other pictures: <c>&lt;picture name="star" x="10" y="10" width="80"/></c> lays one there, at its
/// own proportions.
/// </summary>
internal static partial class EmbeddedPictures
{
    /// <param name="svg">The drawing.</param>
    /// <param name="shownPictures">Names of pictures for its first places, instead of those that the drawing
    /// names.</param>
    internal static string Complete(string svg, IReadOnlyList<string> shownPictures)
    {
        var count = 0;
        return PictureElement().Replace(svg, WriteNext);

        string WriteNext(Match element)
        {
            var name = count < shownPictures.Count ? shownPictures[count] : element.Groups["name"].Value;
            count++;
            return PictureCatalog.Find(name) is { } picture
                ? WriteInner(picture, element.Groups["place"].Value, idPrefix: $"in{count}-")
                : "";
        }
    }

    /// <summary>
    /// Turns the picture's own <c>&lt;svg viewBox=...&gt;</c> into an element of the drawing around it, such as
    /// <c>&lt;svg x="10" y="10" width="80" height="60" viewBox=...&gt;</c>; empty if its width there is not given.
    /// The picture must have no width or height of its own.
    /// </summary>
    /// <param name="place">The attributes x, y and width.</param>
    private static string WriteInner(PictureInfo picture, string place, string idPrefix)
    {
        var svg = picture.ReadSvgWithoutPictures();
        var start = svg.IndexOf("<svg", StringComparison.Ordinal);
        if (start < 0 || Width().Match(place) is not { Success: true } width)
            return "";
        var height = float.Parse(width.Groups[1].Value, CultureInfo.InvariantCulture) * picture.Size.Y / picture.Size.X;
        var heightText = height.ToString(CultureInfo.InvariantCulture);
        var afterTag = svg[(start + "<svg".Length)..];
        var inner = $"<svg{place} height=\"{heightText}\"{afterTag}";

        // Two drawings may use the same ids: with the prefix, references still find the part of their own drawing.
        inner = Id().Replace(inner, $" id=\"{idPrefix}$1\"");
        return Reference().Replace(inner, $"$1{idPrefix}");
    }

    [GeneratedRegex("""<picture name="(?<name>[^"]*)"(?<place>[^>]*?)\s*/>""")]
    private static partial Regex PictureElement();

    [GeneratedRegex("""\swidth="([\d.]+)""")]
    private static partial Regex Width();

    [GeneratedRegex("\\sid=\"([^\"]+)\"")]
    private static partial Regex Id();

    [GeneratedRegex("""(href="#|url\(#)""")]
    private static partial Regex Reference();
}
