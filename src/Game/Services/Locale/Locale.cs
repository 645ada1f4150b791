namespace Pelloria.Game;

/// <summary>A language that the player can choose.</summary>
public sealed class Locale
{
    public enum LanguageType
    {
        RTL = 0,
        LTR = 1,
    }

    /// <summary>What the choice is stored as.</summary>
    public string languageName = "";

    /// <summary>What the player reads in the list.</summary>
    public string languageTitle = "";

    /// <summary>Such as "EN": names the file of its texts and its pictures.</summary>
    public string languageLocale = "";

    public LanguageType languageType = LanguageType.LTR;
    public bool isAvailable = true;

    /// <summary>In percent.</summary>
    public int languageLineSpacing = 100;
}

/// <summary>The list "content/data/Locale.json", in the order in which players see it.</summary>
public sealed class LocaleData
{
    public List<Locale> LocaleManagerData = [];
}

/// <summary>A language whose letters need a font of their own.</summary>
public sealed record LanguageFont(int Id, string Name, string Code, string Font);

/// <summary>One placeholder of a text and what stands there.</summary>
public sealed class TextPlaceholder(string key, string value)
{
    public string Key { get; set; } = key;

    public string Value { get; set; } = value;
}
