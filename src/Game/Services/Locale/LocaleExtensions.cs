using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets texts by their ids. An unknown id leaves what is shown. A label with a <see cref="LocaleLabel"/> remembers
/// what it was given and follows when the player changes the language.
/// </summary>
public static class LocaleExtensions
{
    /// <summary>A text that is meant to be empty.</summary>
    private const string Nothing = "@";

    public static string GetText(string textId) => LocaleManager.Instance.GetText(textId);

    public static void SetTextById(this TextView view, string textId)
    {
        var text = GetText(textId);
        if (text.Length == 0) return;
        Remember(view, textId, null);
        view.Text = text == Nothing ? "" : text;
    }

    public static void SetFormattedTextById(this TextView view, string textId, TextPlaceholder placeholder)
    {
        var text = GetText(textId);
        if (text.Length == 0) return;
        Remember(view, textId, placeholder);
        view.Text = text.Fill(placeholder);
    }

    public static void SetText(this TextView view, string text) => view.Text = text;

    public static string? GetTextId(this TextView view)
    {
        var label = view.Object.Get<LocaleLabel>();
        return label == null ? null : label.TextId;
    }

    internal static string Fill(this string text, TextPlaceholder placeholder) =>
        placeholder.Key.Length == 0 ? text : text.Replace(placeholder.Key, placeholder.Value, StringComparison.Ordinal);

    private static void Remember(TextView view, string id, TextPlaceholder? placeholder)
    {
        var label = view.Object.Get<LocaleLabel>();
        if (label != null) label.Remember(id, placeholder);
    }
}
