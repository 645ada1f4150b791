using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions with texts that stand in a scene, not on a screen: changes such a label through its
/// <see cref="SceneLocaleText"/>. A label without one stays as it is. This edition calls nothing here.
/// </summary>
public static class SceneLabels
{
    /// <summary>Shows a text of the language's file, with values in the place of its marks.</summary>
    public static void SetTextById(SceneObject label, string textId, params List<TextPlaceholder> placeholders)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            text.SetTextById(textId, wrapWidth: 0, placeholders);
    }

    /// <summary>Shows a text in the caller's own words, with values in the place of its marks.</summary>
    public static void SetText(SceneObject label, string words, params List<TextPlaceholder> placeholders)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            text.SetText(words, textId: "", wrapWidth: 0, placeholders);
    }

    /// <summary>Breaks the present text into lines.</summary>
    /// <param name="storesWidth">The texts that follow are broken at the same width.</param>
    public static void WrapText(SceneObject label, float width, bool storesWidth)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            text.WrapText(width, storesWidth);
    }

    /// <summary>Puts a line break before one of the words; 0 and words that are not there change nothing.</summary>
    public static string WrapBySpace(string text, int wordAfterBreak)
    {
        var words = text.Split(' ');
        if (wordAfterBreak <= 0 || wordAfterBreak >= words.Length)
            return text;
        return string.Join(' ', words[..wordAfterBreak]) + "\n" + string.Join(' ', words[wordAfterBreak..]);
    }
}
