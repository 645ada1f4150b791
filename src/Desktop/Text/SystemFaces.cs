using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// Finds an installed font for a letter. On Linux the drawing library cannot search by letter, so the families are
/// looked through.
/// </summary>
internal sealed class SystemFaces
{
    private readonly List<SystemFace> opened = [];
    private readonly Dictionary<int, SystemFace?> byLetter = [];

    /// <summary>
    /// Names of the other font families, those first that look most like the game's letters; none before the first
    /// search.
    /// </summary>
    private List<string>? unopened;

    /// <summary>None if no font of this machine has the letter.</summary>
    internal SystemFace? Find(int letter)
    {
        if (byLetter.TryGetValue(letter, out var known))
            return known;
        var found = opened.Find(f => f.Has(letter)) ?? Open(letter);
        // One line for each block of 128 letters is enough.
        if (found is null)
            Log.WarnOnce($"No installed font has the letters around U+{letter & ~0x7F:X4}");
        return byLetter[letter] = found;
    }

    /// <summary>
    /// Opens the first font that has a letter. Looking through all of them is slow, but done only once for a letter.
    /// </summary>
    private SystemFace? Open(int letter)
    {
        unopened ??= ListFamilies();
        for (var i = 0; i < unopened.Count; i++)
        {
            if (TryOpen(unopened[i], letter) is not { } face)
                continue;
            unopened.RemoveAt(i);
            opened.Add(face);
            return face;
        }

        return null;
    }

    private static List<string> ListFamilies() =>
        [
            .. SKFontManager
                .Default.GetFontFamilies()
                .Distinct()
                .OrderBy(StyleDistance)
                .ThenBy(family => family, StringComparer.Ordinal),
        ];

    /// <returns>None if the font lacks the letter or cannot be read.</returns>
    private static SystemFace? TryOpen(string family, int letter)
    {
        var typeface = SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold);
        if (typeface is null)
            return null;
        using var font = new SKFont(typeface);
        if (!font.ContainsGlyph(letter))
        {
            typeface.Dispose();
            return null;
        }

        try
        {
            return new SystemFace(typeface);
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or NullReferenceException)
        {
            Log.Info($"Font {family} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>How little a font looks like the game's letters, by its name: those without serifs fit best.</summary>
    private static int StyleDistance(string family)
    {
        if (Has("Mono"))
            return 3;
        if (Has("Serif"))
            return 2;
        return Has("Sans") || Has("Gothic") ? 0 : 1;

        bool Has(string word) => family.Contains(word, StringComparison.OrdinalIgnoreCase);
    }
}
