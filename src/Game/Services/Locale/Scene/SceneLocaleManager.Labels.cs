using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Changes labels of a scene through their <see cref="SceneLocaleText"/>; a label without one stays as it is. Other
/// editions need most of these methods, this one has only samples.
/// </summary>
public sealed partial class SceneLocaleManager
{
    public void SetTextById(SceneObject label, string textId) =>
        ForLocaleText(label, text => text.SetTextById(textId, wrapWidth: 0));

    public void SetTextById(TextView label, string textId) => SetTextById(label.Object, textId);

    public void SetFormattedTextById(SceneObject label, string textId, string replaceKey, string replaceValue) =>
        ForLocaleText(label, text => text.SetFormattedTextById(textId, replaceKey, replaceValue, wrapWidth: 0));

    public void SetFormattedTextById(TextView label, string textId, string replaceKey, string replaceValue) =>
        SetFormattedTextById(label.Object, textId, replaceKey, replaceValue);

    public void SetFormattedTextById(SceneObject label, string textId, List<TextPlaceholder> placeholders) =>
        ForLocaleText(label, text => text.SetFormattedTextById(textId, placeholders, wrapWidth: 0));

    public void SetFormattedTextById(TextView label, string textId, List<TextPlaceholder> placeholders) =>
        SetFormattedTextById(label.Object, textId, placeholders);

    public void SetText(SceneObject label, string localeString) =>
        ForLocaleText(label, text => text.SetText(localeString, textId: "", wrapWidth: 0));

    public void SetText(TextView label, string localeString) => SetText(label.Object, localeString);

    public void SetFormattedText(SceneObject label, string localeString, string replaceKey, string replaceValue) =>
        ForLocaleText(label, text =>
            text.SetFormattedText(localeString, replaceKey, replaceValue, textId: "", wrapWidth: 0)
        );

    public void SetFormattedText(TextView label, string localeString, string replaceKey, string replaceValue) =>
        SetFormattedText(label.Object, localeString, replaceKey, replaceValue);

    public void SetFormattedText(SceneObject label, string localeString, List<TextPlaceholder> placeholders) =>
        ForLocaleText(label, text => text.SetFormattedText(localeString, placeholders, textId: "", wrapWidth: 0));

    public void SetFormattedText(TextView label, string localeString, List<TextPlaceholder> placeholders) =>
        SetFormattedText(label.Object, localeString, placeholders);

    public void WrapText(SceneObject label, float width, bool storesWidth) =>
        ForLocaleText(label, text => text.WrapText(width, storesWidth));

    public void WrapText(TextView label, float width, bool storesWidth) => WrapText(label.Object, width, storesWidth);

    private static void ForLocaleText(SceneObject label, Action<SceneLocaleText> change)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            change(text);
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
