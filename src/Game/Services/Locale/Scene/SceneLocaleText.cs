using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a label of a scene in the language of <see cref="SceneLocaleManager"/>, with letters of the size that suits
/// the language. Other editions need most of the methods, this one has only samples.
/// </summary>
public sealed class SceneLocaleText : TextWrapper
{
    /// <summary>The text that is shown again when the language changes; empty for none.</summary>
    public string TextId = "";

    /// <summary>How long a line may be, in units of the scene; 0 leaves the text as it is.</summary>
    public float WrapWidth;

    /// <summary>Size of the letters in English. 0 takes that of the label.</summary>
    public float FontSize;

    private TextView Label => Object.Require<TextView>();

    protected override void OnCreate() => RememberFontSize();

    protected override void OnEnable()
    {
        SceneLocaleManager.OnLocaleChanged += OnLocaleChanged;
        if (SceneLocaleManager.Instance != null)
            SetTextById(TextId, WrapWidth);
    }

    protected override void OnDisable() => SceneLocaleManager.OnLocaleChanged -= OnLocaleChanged;

    private void OnLocaleChanged(SceneLanguage locale) => SetTextById(TextId, WrapWidth);

    // ---- Showing a text ----

    /// <summary>Shows a text of the language's file, with values in the place of its marks.</summary>
    /// <param name="wrapWidth">The new <see cref="WrapWidth"/>.</param>
    public void SetTextById(string textId, float wrapWidth, params List<TextPlaceholder> placeholders)
    {
        TextId = textId;
        Label.Text = "";
        var manager = SceneLocaleManager.Instance;
        if (manager != null && manager.GetText(textId) is { } text)
            Show(text, textId, wrapWidth, placeholders);
    }

    /// <summary>Shows a text in the caller's own words, with values in the place of its marks.</summary>
    /// <param name="textId">The text of the language's file that replaces it when the language changes. Empty for the
    /// one from before.</param>
    /// <param name="wrapWidth">The new <see cref="WrapWidth"/>.</param>
    public void SetText(string text, string textId, float wrapWidth, params List<TextPlaceholder> placeholders)
    {
        if (textId.Length > 0)
            TextId = textId;
        Show(text, textId, wrapWidth, placeholders);
    }

    private void Show(string text, string textId, float wrapWidth, List<TextPlaceholder> placeholders)
    {
        foreach (var placeholder in placeholders)
            text = text.Fill(placeholder);
        Label.Text = text;
        FitFontToLanguage();
        // Lines are broken by the size of the letters: they stay whole if the file is wrong about that.
        if (FindFontFactor(textId) is not { } factor)
            return;
        Label.FontSize = MathF.Round(factor * Label.FontSize, MidpointRounding.ToEven);
        WrapWidth = wrapWidth;
        WrapText();
    }

    // ---- Lines ----

    /// <summary>Breaks the present text into lines.</summary>
    /// <param name="storesWidth">The width becomes the new <see cref="WrapWidth"/>.</param>
    public void WrapText(float width, bool storesWidth)
    {
        if (storesWidth)
            WrapWidth = width;
        Wrap(width, beginsWithBreak: false);
    }

    public void WrapText() => Wrap(WrapWidth, beginsWithBreak: false);

    // ---- Size of the letters ----

    private void FitFontToLanguage()
    {
        RememberFontSize();
        var manager = SceneLocaleManager.Instance;
        var percent = manager == null ? 100 : manager.FontScale;
        Label.FontSize = MathF.Truncate(FontSize * percent / 100);
    }

    /// <summary>
    /// A text of the language's file may have letters of its own size, such as "0.8" of the usual one.
    /// </summary>
    /// <returns>1 for all other texts; null if the file has no number there.</returns>
    private static float? FindFontFactor(string textId)
    {
        var manager = SceneLocaleManager.Instance;
        var written = manager == null ? null : manager.Entry(textId)?.Attribute("ScaleFactor")?.Value;
        if (written is null)
            return 1;
        if (float.TryParse(written, NumberStyles.Float, CultureInfo.InvariantCulture, out var factor))
            return factor;

        Log.Error($"Text {textId}: \"{written}\" is no factor");
        return null;
    }

    private void RememberFontSize()
    {
        if (FontSize == 0)
            FontSize = Label.FontSize;
    }
}
