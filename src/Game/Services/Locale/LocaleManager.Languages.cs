using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the languages of the game, and which one to take: the player's choice, or that of their device until they have
/// chosen.
/// </summary>
public sealed partial class LocaleManager
{
    /// <summary>
    /// Settings keys: the English name of the present language, and 1 once the player has chosen it.
    /// </summary>
    private const string LanguageKey = "CurrentLanguage",
        ChosenKey = "systemLanguageOnLaunch";

    private const string DefaultLanguage = "English",
        EnglishCode = "EN";

    /// <summary>
    /// The language that the player's system speaks: its English name, such as "German (Austria)", or a code such as
    /// "el-GR" for a language that the game does not have.
    /// </summary>
    public static string DeviceLanguage = NameOf(SystemLanguage.Code);

    /// <summary>All languages that the game has, in the order in which players see them.</summary>
    public List<Locale> Locales = [];

    private static List<Locale> ReadLocales() => GameData.Load<LocaleData>("Locale")?.Languages ?? [];

    /// <summary>Some things are drawn or named in English only, and written in other languages.</summary>
    public bool IsEnglish => CurrentLocale is null or { Code: EnglishCode };

    /// <summary>
    /// The language in the settings. For one that only a later version of the game has it is English, and the later
    /// version still finds it chosen.
    /// </summary>
    internal Locale? StoredLocale =>
        FindLocale(Settings.GetText(LanguageKey, DefaultLanguage)) ?? FindLocale(DefaultLanguage);

    /// <summary>
    /// The device's language, if the game has it and the player has not chosen another. Null for English, which needs
    /// no change.
    /// </summary>
    internal Locale? DeviceLocale
    {
        get
        {
            var hasPlayerChosen = Settings.GetInt(ChosenKey) != 0;
            if (hasPlayerChosen)
                return null;
            var found = Locales.Find(one => DeviceLanguage.Contains(one.EnglishName, StringComparison.Ordinal));
            return found is { Code: EnglishCode } ? null : found;
        }
    }

    public Locale? FindLocale(string englishName) => Locales.Find(one => one.EnglishName == englishName);

    /// <summary>
    /// The English name for a code such as "de-AT"; the code itself for a language that the game does not know.
    /// </summary>
    public static string NameOf(string systemCode)
    {
        // "de_AT.UTF-8" begins with "DE-". The list may also have longer codes, such as "ZH-TW".
        var code = systemCode.Split('.')[0].Replace('_', '-') + "-";
        var found = ReadLocales().Find(one => code.StartsWith(one.Code + "-", StringComparison.OrdinalIgnoreCase));
        return found?.EnglishName ?? systemCode;
    }

    /// <summary>The player has chosen: from now on the device's language does not matter.</summary>
    public void NotePlayersChoice() => Settings.SetInt(ChosenKey, 1);
}
