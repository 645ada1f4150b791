using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a label of a scene in the language of <see cref="SceneLocaleManager"/>, with letters of the size that suits
/// the language.
/// </summary>
public sealed class SceneLocaleText : TextWrapper
{
    public string TextId = "";

    /// <summary>How long a line may be; 0 leaves the text as it is.</summary>
    public float WrapWidth;

    /// <summary>Size of the letters in English. 0 takes that of the label.</summary>
    public float FontSize;

    private TextView Label => Object.Require<TextView>();

    protected override void OnCreate() => KeepFontSize();

    protected override void OnEnable()
    {
        SceneLocaleManager.OnLocaleChanged += OnLocaleChanged;
        if (SceneLocaleManager.Instance != null)
            SetTextById(TextId, WrapWidth);
    }

    protected override void OnDisable() => SceneLocaleManager.OnLocaleChanged -= OnLocaleChanged;

    // ---- By an id ----

    public void SetTextById(string textId, float textWrapWidth) => SetFormattedTextById(textId, [], textWrapWidth);

    public void SetFormattedTextById(string textId, string replaceKey, string replaceValue, float textWrapWidth) =>
        SetFormattedTextById(textId, [new TextPlaceholder(replaceKey, replaceValue)], textWrapWidth);

    public void SetWrappedTextById(string textId, string replaceKey, string replaceValue) =>
        SetFormattedTextById(textId, replaceKey, replaceValue, WrapWidth);

    public void SetFormattedTextById(string textId, List<TextPlaceholder> placeholders, float textWrapWidth)
    {
        TextId = textId;
        Label.Text = "";
        if (GetText(textId) is { } text)
            Show(text, placeholders, textId, textWrapWidth);
    }

    public string? GetText(string textId) =>
        SceneLocaleManager.Instance == null ? null : SceneLocaleManager.Instance!.GetText(textId);

    // ---- As given ----

    public void SetText(string localeString, string textId, float textWrapWidth) =>
        SetFormattedText(localeString, [], textId, textWrapWidth);

    public void SetFormattedText(
        string localeString,
        string replaceKey,
        string replaceValue,
        string textId,
        float textWrapWidth
    ) => SetFormattedText(localeString, [new TextPlaceholder(replaceKey, replaceValue)], textId, textWrapWidth);

    public void SetFormattedText(
        string localeString,
        List<TextPlaceholder> placeholders,
        string textId,
        float textWrapWidth
    )
    {
        if (textId.Length > 0)
            TextId = textId;
        Show(localeString, placeholders, textId, textWrapWidth);
    }

    public void SetWrappedText(string localeString) => Show(localeString, [], "", WrapWidth);

    // ---- Lines ----

    public void WrapText(float textWrapWidth, bool storesWidth)
    {
        if (storesWidth)
            WrapWidth = textWrapWidth;
        Wrap(textWrapWidth, false);
    }

    public void WrapText() => Wrap(WrapWidth, false);

    public void WrapText(TextView label) => Wrap(label, WrapWidth, false);

    private void OnLocaleChanged(SceneLocaleManager.SceneLanguage locale) => SetTextById(TextId, WrapWidth);

    private void KeepFontSize()
    {
        if (FontSize == 0)
            FontSize = Label.FontSize;
    }

    private void Show(string text, List<TextPlaceholder> placeholders, string id, float wrapWidth)
    {
        foreach (var one in placeholders)
            text = text.Fill(one);
        Label.Text = text;
        if (!SetFontSize(id))
            return;
        WrapWidth = wrapWidth;
        WrapText();
    }

    /// <summary>Fits the letters to the language. A text of the file may have a factor of its own besides.</summary>
    /// <returns>False if that factor is no number.</returns>
    private bool SetFontSize(string id)
    {
        KeepFontSize();
        var manager = SceneLocaleManager.Instance;
        Label.FontSize = MathF.Truncate(FontSize * (manager == null ? 100 : manager!.FontScale) / 100);
        if (manager == null || manager!.Entry(id)?.Attribute("ScaleFactor") is not { } factor)
            return true;
        if (!float.TryParse(factor.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var scale))
        {
            Log.Error($"Text {id}: \"{factor.Value}\" is no factor");
            return false;
        }

        Label.FontSize = MathF.Round(scale * Label.FontSize, MidpointRounding.ToEven);
        return true;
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
