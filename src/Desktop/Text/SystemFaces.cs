using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// Finds an installed font for a letter. The library cannot search by letter here, so the families are looked through.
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
        // One line for each script is enough.
        if (found is null)
            Log.WarnOnce($"No installed font has the letters around U+{letter & ~0x7F:X4}");
        return byLetter[letter] = found;
    }

    private SystemFace? Open(int letter)
    {
        var fonts = SKFontManager.Default;
        unopened ??=
        [
            .. fonts.GetFontFamilies().Distinct().OrderBy(Strangeness).ThenBy(f => f, StringComparer.Ordinal),
        ];
        foreach (var family in unopened)
        {
            var typeface = fonts.MatchFamily(family, SKFontStyle.Bold);
            if (typeface is null)
                continue;
            using var font = new SKFont(typeface);
            if (!font.ContainsGlyph(letter))
            {
                typeface.Dispose();
                continue;
            }

            try
            {
                var face = new SystemFace(typeface);
                opened.Add(face);
                unopened.Remove(family);
                return face;
            }
            catch (Exception e) when (e is ArgumentException or InvalidOperationException or NullReferenceException)
            {
                Log.Info($"Font {family} cannot be read: {e.Message}");
            }
        }

        return null;
    }

    /// <summary>Plain fat faces fit the game's letters best.</summary>
    private static int Strangeness(string family)
    {
        if (family.Contains("Mono", StringComparison.OrdinalIgnoreCase))
            return 3;
        if (family.Contains("Serif", StringComparison.OrdinalIgnoreCase))
            return 2;
        return
            family.Contains("Sans", StringComparison.OrdinalIgnoreCase)
            || family.Contains("Gothic", StringComparison.OrdinalIgnoreCase)
            ? 0
            : 1;
    }
}
