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

    private void OnLocaleChanged(SceneLocaleManager.SceneLanguage locale) => SetTextById(TextId, WrapWidth);

    // ---- Texts of the language's file ----

    public void SetTextById(string textId, float wrapWidth) => SetFormattedTextById(textId, [], wrapWidth);

    public void SetFormattedTextById(string textId, string replaceKey, string replaceValue, float wrapWidth) =>
        SetFormattedTextById(textId, [new TextPlaceholder(replaceKey, replaceValue)], wrapWidth);

    /// <summary>Leaves the width of the lines as it is.</summary>
    public void SetWrappedTextById(string textId, string replaceKey, string replaceValue) =>
        SetFormattedTextById(textId, replaceKey, replaceValue, WrapWidth);

    public void SetFormattedTextById(string textId, List<TextPlaceholder> placeholders, float wrapWidth)
    {
        TextId = textId;
        Label.Text = "";
        if (GetText(textId) is { } text)
            Show(text, placeholders, textId, wrapWidth);
    }

    public string? GetText(string textId)
    {
        var manager = SceneLocaleManager.Instance;
        return manager == null ? null : manager.GetText(textId);
    }

    // ---- Texts in the caller's own words. With an id, the file's text replaces them in the next language ----

    public void SetText(string text, string textId, float wrapWidth) => SetFormattedText(text, [], textId, wrapWidth);

    public void SetFormattedText(string text, string replaceKey, string replaceValue, string textId, float wrapWidth) =>
        SetFormattedText(text, [new TextPlaceholder(replaceKey, replaceValue)], textId, wrapWidth);

    public void SetFormattedText(string text, List<TextPlaceholder> placeholders, string textId, float wrapWidth)
    {
        if (textId.Length > 0)
            TextId = textId;
        Show(text, placeholders, textId, wrapWidth);
    }

    /// <summary>Leaves the width of the lines as it is.</summary>
    public void SetWrappedText(string text) => Show(text, [], textId: "", WrapWidth);

    // ---- Lines ----

    public void WrapText(float wrapWidth, bool storesWidth)
    {
        if (storesWidth)
            WrapWidth = wrapWidth;
        Wrap(wrapWidth, beginsWithBreak: false);
    }

    public void WrapText() => Wrap(WrapWidth, beginsWithBreak: false);

    public void WrapText(TextView label) => Wrap(label, WrapWidth, beginsWithBreak: false);

    // ---- Showing ----

    private void Show(string text, List<TextPlaceholder> placeholders, string textId, float wrapWidth)
    {
        foreach (var placeholder in placeholders)
            text = text.Fill(placeholder);
        Label.Text = text;
        FitFontToLanguage();
        if (!TryFitFontToText(textId))
            return;
        WrapWidth = wrapWidth;
        WrapText();
    }

    private void FitFontToLanguage()
    {
        RememberFontSize();
        var manager = SceneLocaleManager.Instance;
        var percent = manager == null ? 100 : manager.FontScale;
        Label.FontSize = MathF.Truncate(FontSize * percent / 100);
    }

    /// <summary>A text of the language's file may have a factor of its own for the size of its letters.</summary>
    /// <returns>False if the factor is no number.</returns>
    private bool TryFitFontToText(string textId)
    {
        var manager = SceneLocaleManager.Instance;
        var factor = manager == null ? null : manager.Entry(textId)?.Attribute("ScaleFactor")?.Value;
        if (factor is null)
            return true;
        if (!float.TryParse(factor, NumberStyles.Float, CultureInfo.InvariantCulture, out var scale))
        {
            Log.Error($"Text {textId}: \"{factor}\" is no factor");
            return false;
        }

        Label.FontSize = MathF.Round(scale * Label.FontSize, MidpointRounding.ToEven);
        return true;
    }

    private void RememberFontSize()
    {
        if (FontSize == 0)
            FontSize = Label.FontSize;
    }
}

/// <summary>
/// Base of all in a scene that looks different in each language. The scene needs a <see cref="SceneLocaleManager"/>.
/// </summary>
public abstract class SceneLocalePart : Component
{
    protected override void OnEnable()
    {
        SceneLocaleManager.OnLocaleChanged += Apply;
        Apply(SceneLocaleManager.Instance!.CurrentLocale);
    }

    protected override void OnDisable() => SceneLocaleManager.OnLocaleChanged -= Apply;

    protected abstract void Apply(SceneLocaleManager.SceneLanguage locale);
}
