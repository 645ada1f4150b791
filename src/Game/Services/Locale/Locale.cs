namespace Pelloria.Game;

/// <summary>A language of the game. The names are those of "content/data/Locale.json".</summary>
public sealed class Locale
{
    /// <summary>Its English name. The settings store the player's choice by it.</summary>
    public string languageName = "";

    /// <summary>Its own name for itself: players read that in the list.</summary>
    public string languageTitle = "";

    /// <summary>Such as "EN": names the file of its texts and its pictures.</summary>
    public string languageLocale = "";

    /// <summary>Players can choose it.</summary>
    public bool isAvailable = true;
}

/// <summary>The list "content/data/Locale.json", in the order in which players see it.</summary>
public sealed class LocaleData
{
    public List<Locale> LocaleManagerData = [];
}

/// <summary>A mark in a text, such as "###", and what is shown in its place.</summary>
public sealed class TextPlaceholder(string key, string value)
{
    public string Key { get; set; } = key;

    public string Value { get; set; } = value;
}
