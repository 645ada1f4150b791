namespace Pelloria.Game.Tests;

/// <summary>The game's English texts, so that no test fails because one is worded anew.</summary>
public static class Words
{
    private static readonly Dictionary<string, string> English = TextTable.ReadLanguage("EN").ById;

    /// <param name="id">Of the text, as in content/strings/Locales/strings-EN.xml.</param>
    public static string Of(string id) => English[id];

    /// <param name="id">As above.</param>
    /// <param name="value">Stands in place of "###".</param>
    public static string Of(string id, object value) => Of(id).Fill(new TextPlaceholder("###", $"{value}"));

    /// <summary>The name of a land of the road, such as "Jelly Falls" from "Unlocked Jelly Falls".</summary>
    public static string OfLand(int land) => Of($"txt_Episode_{land}")["Unlocked ".Length..];
}
