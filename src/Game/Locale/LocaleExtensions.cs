using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows texts in labels by their ids. An unknown id leaves a label as it is. A label with a <see cref="LocaleLabel"/>
/// remembers the id, and shows the same text in another language when the player changes to that.
/// </summary>
public static class LocaleExtensions
{
    /// <summary>Stands in the files for a text that is meant to be empty.</summary>
    private const string EmptyText = "@";

    /// <summary>Stands in most texts where a value belongs.</summary>
    private const string DefaultMark = "###";

    public static string GetText(string textId) => LocaleManager.Instance.GetText(textId);

    public static void SetTextById(this TextView view, string textId)
    {
        var text = GetText(textId);
        if (text.Length == 0)
            return;
        Remember(view, textId, placeholder: null);
        view.Text = text == EmptyText ? "" : text;
    }

    public static void SetFormattedTextById(this TextView view, string textId, TextPlaceholder placeholder)
    {
        var text = GetText(textId);
        if (text.Length == 0)
            return;
        Remember(view, textId, placeholder);
        view.Text = text.Fill(placeholder);
    }

    /// <summary>Shows a text with a number in it: "Level ###" and 7 make "Level 7".</summary>
    public static void SetFormattedTextById(this TextView view, string textId, int number) =>
        view.SetFormattedTextById(textId, number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Shows a text with a name or an amount in it, in the place of "###".</summary>
    public static void SetFormattedTextById(this TextView view, string textId, string value) =>
        view.SetFormattedTextById(textId, new TextPlaceholder(DefaultMark, value));

    public static string? GetTextId(this TextView view)
    {
        var label = view.Object.Get<LocaleLabel>();
        return label == null ? null : label.TextId;
    }

    /// <summary>Puts a value in the place of its mark.</summary>
    internal static string Fill(this string text, TextPlaceholder placeholder) =>
        placeholder.Mark.Length == 0
            ? text
            : text.Replace(placeholder.Mark, placeholder.Value, StringComparison.Ordinal);

    private static void Remember(TextView view, string id, TextPlaceholder? placeholder)
    {
        var label = view.Object.Get<LocaleLabel>();
        if (label != null)
            label.Remember(id, placeholder);
    }
}
