using System.Globalization;

namespace Pelloria.Engine;

/// <summary>Reads single words of a recipe.</summary>
internal static class RecipeWord
{
    /// <returns>NaN if it is no number.</returns>
    internal static float ParseNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : float.NaN;

    /// <summary>"length=0.3" as name and value; a word without a value is a name.</summary>
    internal static (string Name, string Value) SplitSetting(string word)
    {
        var split = word.IndexOf('=');
        return split > 0 ? (word[..split], word[(split + 1)..]) : (word, "");
    }
}
