using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a label of a scene in the language of <see cref="SceneLocaleManager"/>. Languages with long words have smaller
/// letters. The sample scene "Languages" has such a label.
/// </summary>
public sealed class SceneLocaleText : TextWrapper
{
    /// <summary>Id of the text in the language's file; empty for none.</summary>
    public string TextId = "";

    /// <summary>How long a line may be, in units of the scene; 0: the text is one line.</summary>
    public float WrapWidth;

    /// <summary>Size of the letters in English: that which the template gives the label.</summary>
    private float fontSize;

    /// <summary>What stands in the place of the text's marks.</summary>
    private List<TextPlaceholder> placeholders = [];

    /// <summary>What a caller shows in place of the language's text; empty for nothing.</summary>
    private string ownWords = "";

    private TextView Label => Object.Require<TextView>();

    protected override void OnCreate() => fontSize = Label.FontSize;

    protected override void OnEnable()
    {
        SceneLocaleManager.OnLocaleChanged += OnLocaleChanged;
        ShowText();
    }

    protected override void OnDisable() => SceneLocaleManager.OnLocaleChanged -= OnLocaleChanged;

    private void OnLocaleChanged(SceneLanguage locale)
    {
        if (TextId.Length > 0)
            ownWords = "";
        ShowText();
    }

    /// <summary>Shows another text, with values in the place of its marks.</summary>
    public void SetTextById(string textId, params List<TextPlaceholder> values)
    {
        (TextId, placeholders, ownWords) = (textId, values, "");
        ShowText();
    }

    /// <summary>
    /// Shows the caller's own words. When the language changes, the text of <see cref="TextId"/> replaces them; without
    /// one they stay.
    /// </summary>
    public void SetText(string words)
    {
        ownWords = words;
        ShowText();
    }

    /// <summary>Puts a line break before a word of the text that is shown, until it changes.</summary>
    /// <param name="word">Counted from 0. Nothing happens at the first word, or if there are fewer.</param>
    public void BreakBefore(int word)
    {
        var words = Label.Text.Split(' ');
        if (word > 0 && word < words.Length)
            Label.Text = string.Join(' ', words[..word]) + "\n" + string.Join(' ', words[word..]);
    }

    private void ShowText()
    {
        var manager = SceneLocaleManager.Instance;
        if (manager == null)
            return;
        var entry = ownWords.Length > 0 ? null : manager.Entry(TextId);
        var text = placeholders.Aggregate(entry?.Value ?? "", (text, value) => text.Fill(value));
        Label.Text = ownWords.Length > 0 ? ownWords : text;
        Label.FontSize = SizeOf(entry, manager.FontScale);
        Wrap(WrapWidth, beginsWithBreak: false);
    }

    /// <param name="languageScale">In percent.</param>
    /// <returns>Always a whole number: rounded down for the language, and to the nearest one for the text.</returns>
    private float SizeOf(XElement? entry, int languageScale)
    {
        var sizeInLanguage = MathF.Truncate(fontSize * languageScale / 100);
        return MathF.Round(sizeInLanguage * FactorOf(entry), MidpointRounding.ToEven);
    }

    /// <summary>A text can have letters of its own size: "0.8" of the usual one.</summary>
    private float FactorOf(XElement? entry)
    {
        var written = entry?.Attribute("ScaleFactor")?.Value;
        if (written is null)
            return 1;
        if (float.TryParse(written, NumberStyles.Float, CultureInfo.InvariantCulture, out var factor))
            return factor;
        Log.Error($"Text {TextId}: \"{written}\" is no factor");
        return 1;
    }
}
