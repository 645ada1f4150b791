using Pelloria.Engine;

namespace Pelloria.Game;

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

/// <summary>
/// Stands on labels whose words change with the language. <see cref="OtherGamesLabel"/> does the same for some.
/// </summary>
public sealed class LocaleLabel : LocaleText { }
