using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Changes labels of a scene through their <see cref="SceneLocaleText"/>; a label without one stays as it is. Other
/// editions need these methods, this one has only samples.
/// </summary>
public sealed partial class SceneLocaleManager
{
    /// <summary>Shows a text of the language's file, with values in the place of its marks.</summary>
    public void SetTextById(SceneObject label, string textId, params List<TextPlaceholder> placeholders)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            text.SetTextById(textId, wrapWidth: 0, placeholders);
    }

    /// <summary>Shows a text in the caller's own words, with values in the place of its marks.</summary>
    public void SetText(SceneObject label, string words, params List<TextPlaceholder> placeholders)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            text.SetText(words, textId: "", wrapWidth: 0, placeholders);
    }

    /// <summary>Breaks the present text into lines.</summary>
    /// <param name="storesWidth">The texts that follow are broken at the same width.</param>
    public void WrapText(SceneObject label, float width, bool storesWidth)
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
