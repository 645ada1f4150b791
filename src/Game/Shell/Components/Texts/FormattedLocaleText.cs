using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a text of the player's language with values in place of its placeholders: "Level ###" as "Level 12".
/// </summary>
public sealed class FormattedLocaleText : LocalePart
{
    public string TextId = "",
        Placeholder = "",
        Replacement = "";

    /// <summary>Further placeholders, and what stands in their places: the first with the first, and so on.</summary>
    public List<string> OtherPlaceholders = [],
        OtherReplacements = [];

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
        if (OtherReplacements.Count < OtherPlaceholders.Count)
        {
            Log.WarnOnce($"{Object.Path} has placeholders without a value");
            return;
        }

        var text = LocaleManager.Instance.GetText(TextId);
        foreach (var placeholder in AllPlaceholders)
            text = text.Fill(placeholder);
        Text.Text = text;
    }

    private IEnumerable<TextPlaceholder> AllPlaceholders =>
        OtherPlaceholders
            .Zip(OtherReplacements, (placeholder, replacement) => new TextPlaceholder(placeholder, replacement))
            .Prepend(new TextPlaceholder(Placeholder, Replacement));
}
