using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a text of the player's language with values in place of its placeholders: "Level ###" as "Level 12".
/// </summary>
public sealed class FormattedLocaleText : LocalePart
{
    /// <summary>The text's id, its placeholder, and what is shown in place of that.</summary>
    public string TextId = "",
        Placeholder = "",
        Replacement = "";

    /// <summary>For texts with more than one placeholder. They are filled after the first.</summary>
    public List<TextPlaceholder> OtherPlaceholders { get; } = [];

    public TextView? Text;

    public void SetPlaceholder(string key, string text)
    {
        Placeholder = key;
        Replacement = text;
        Apply();
    }

    protected override void Apply()
    {
        if (Text == null)
            Text = Object.Get<TextView>();
        if (Text == null || Placeholder.Length == 0)
            return;

        var text = LocaleManager.Instance.GetText(TextId).Fill(new TextPlaceholder(Placeholder, Replacement));
        foreach (var placeholder in OtherPlaceholders)
            text = text.Fill(placeholder);
        Text.Text = text;
    }
}
