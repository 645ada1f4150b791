using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets texts by their ids. An unknown id leaves what is shown. A label with a <see cref="LocaleText_uGUI"/> remembers
/// what it was given and follows when the player changes the language.
/// </summary>
public static class LocalizationExtention
{
    /// <summary>A text that is meant to be empty.</summary>
    private const string Nothing = "@";

    public static string GetTextFromID(string txtID) => LocaleManager.instance.GetTextFromID(txtID);

    public static void setTextWithID(this TextView txt, string txtID, bool keepCurrentFont)
    {
        var text = GetTextFromID(txtID);
        if (text.Length == 0) return;
        Remember(txt, txtID, null);
        txt.Text = text == Nothing ? "" : text;
    }

    public static void setFormattedTextWithID(this TextView txt, string txtID, TextFormation formation)
    {
        var text = GetTextFromID(txtID);
        if (text.Length == 0) return;
        Remember(txt, txtID, formation);
        txt.Text = text.Fill(formation);
    }

    public static void setText(this TextView txt, string text) => txt.Text = text;

    public static string? GetTextID(this TextView txt)
    {
        var label = txt.Object.Get<LocaleText_uGUI>();
        return label == null ? null : label.txtID;
    }

    internal static string Fill(this string text, TextFormation formation) =>
        formation.Key.Length == 0 ? text : text.Replace(formation.Key, formation.Value, StringComparison.Ordinal);

    private static void Remember(TextView txt, string id, TextFormation? formation)
    {
        var label = txt.Object.Get<LocaleText_uGUI>();
        if (label == null) return;
        label.txtID = id;
        label.LastFormation = formation;
    }
}
