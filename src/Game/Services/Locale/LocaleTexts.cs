using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Something on a screen that is different in each language: set when it is shown, and again with a new language.</summary>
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

/// <summary>Shows the text of an id. Without one, it looks for the id of the text that the template has.</summary>
public abstract class LocaleText : LocalePart
{
    public string TextId = "";

    public TextView? Label;

    /// <summary>What was filled in last; belongs to the present id.</summary>
    private TextPlaceholder? lastPlaceholder;

    /// <summary>This is shown now, and again in each new language.</summary>
    internal void Remember(string textId, TextPlaceholder? placeholder) => (TextId, lastPlaceholder) = (textId, placeholder);

    protected override void OnEnable()
    {
        if (Label == null) Label = Object.Get<TextView>();
        if (TextId.Length == 0 && Label != null) TextId = LocaleManager.Instance.FindTextId(Label.Text);
        base.OnEnable();
    }

    protected override void Apply()
    {
        if (TextId.Length == 0 || Label == null) return;
        if (lastPlaceholder is { } formation) Label.SetFormattedTextById(TextId, formation);
        else Label.SetTextById(TextId);
    }
}

/// <summary>The label of nearly everything.</summary>
public sealed class LocaleLabel : LocaleText
{
}

/// <summary>Shows how many there are of something, a moment after it was made: its maker sets the number first.</summary>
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
        if (text == null) return;
        if (OnlyRemovesColons) text.Text = text.Text.Replace(':', ' ');
        else text.SetFormattedTextById(TextId, new TextPlaceholder("###", Count.ToString(CultureInfo.InvariantCulture)));
    }

    private void OnLocaleChanged(Locale locale) => Apply();
}
