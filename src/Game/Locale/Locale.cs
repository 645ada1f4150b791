using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>A language of the game, from "content/data/Locale.json".</summary>
public sealed class Locale
{
    /// <summary>Such as "German". The settings store the player's choice by it.</summary>
    [JsonPropertyName("languageName")]
    public string EnglishName = "";

    /// <summary>Such as "Deutsch": players read that in the list.</summary>
    [JsonPropertyName("languageTitle")]
    public string OwnName = "";

    /// <summary>Such as "DE": names the file of its texts and its pictures.</summary>
    [JsonPropertyName("languageLocale")]
    public string Code = "";

    /// <summary>Players can choose it.</summary>
    [JsonPropertyName("isAvailable")]
    public bool IsAvailable = true;
}

/// <summary>The list "content/data/Locale.json", in the order in which players see it.</summary>
public sealed class LocaleData
{
    [JsonPropertyName("LocaleManagerData")]
    public List<Locale> Languages = [];
}
