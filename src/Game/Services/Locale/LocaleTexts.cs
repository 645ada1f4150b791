using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of all that looks different in each language. It is set when it appears, and again when the player changes the
/// language.
/// </summary>
public abstract class LocalePart : Component
{
    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Apply();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    protected abstract void Apply();

    private void OnLocaleChanged(Locale locale) => Apply();
}

/// <summary>
/// Keeps a label in the player's language. The template gives it the id of a text, or only an English text: then the id
/// is looked up by that.
/// </summary>
public abstract class LocaleText : LocalePart
{
    public string TextId = "";

    public TextView? Label;

    /// <summary>What was filled into the present text; null for a text without a placeholder.</summary>
    private TextPlaceholder? lastPlaceholder;

    /// <summary>Notes what somebody has just written into the label, to show it again in the next language.</summary>
    internal void Remember(string textId, TextPlaceholder? placeholder)
    {
        TextId = textId;
        lastPlaceholder = placeholder;
    }

    protected override void OnEnable()
    {
        if (Label == null)
            Label = Object.Get<TextView>();
        if (TextId.Length == 0 && Label != null)
            TextId = LocaleManager.Instance.FindTextId(Label.Text);
        base.OnEnable();
    }

    protected override void Apply()
    {
        if (TextId.Length == 0 || Label == null)
            return;
        if (lastPlaceholder is { } placeholder)
            Label.SetFormattedTextById(TextId, placeholder);
        else
            Label.SetTextById(TextId);
    }
}

/// <summary>Stands on nearly every label of the game.</summary>
public sealed class LocaleLabel : LocaleText { }

/// <summary>
/// Writes a number into a text, such as "5 levels". Whoever makes the label sets the number in the moment before it is
/// written.
/// </summary>
public sealed class LocaleCountText : Component
{
    private const float Moment = 0.2f;

    public int Count;
    public string TextId = "";

    /// <summary>Only replaces the colons of the present text with blanks.</summary>
    public bool OnlyRemovesColons;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        CallLater(nameof(Apply), Moment);
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    public void Apply()
    {
        var text = Object.Get<TextView>();
        if (text == null)
            return;
        if (OnlyRemovesColons)
            text.Text = text.Text.Replace(':', ' ');
        else
            text.SetFormattedTextById(TextId, new TextPlaceholder("###", Count.ToString(CultureInfo.InvariantCulture)));
    }

    private void OnLocaleChanged(Locale locale) => Apply();
}
