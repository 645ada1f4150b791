using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The languages of the game, and which one to take: the player's choice, or that of their device until they have
/// chosen.
/// </summary>
public sealed class LanguageList
{
    internal const string EnglishCode = "EN";

    private const string DefaultLanguage = "English";

    /// <summary>Settings key: the English name of the present language.</summary>
    internal const string LanguageKey = "CurrentLanguage";

    /// <summary>
    /// Settings key: 1 once the player has chosen a language in <see cref="LanguageSelection"/>. Until then each start
    /// goes back to that of the device, unless it is English.
    /// </summary>
    internal const string HasChosenKey = "systemLanguageOnLaunch";

    /// <summary>In the order in which players see them.</summary>
    public List<Locale> All { get; } = GameData.Load<LocaleData>("Locale")?.Languages ?? [];

    /// <summary>
    /// The language in the settings. For one that only a later version of the game has it is English, and the later
    /// version still finds it chosen.
    /// </summary>
    internal Locale? Stored => Find(Settings.GetText(LanguageKey, DefaultLanguage)) ?? Find(DefaultLanguage);

    /// <summary>
    /// The device's language, if the game has it and the player has not chosen another. Null for English: the game then
    /// stays in the language that it has.
    /// </summary>
    internal Locale? DeviceLocale
    {
        get
        {
            var hasPlayerChosen = Settings.GetInt(HasChosenKey) != 0;
            if (hasPlayerChosen)
                return null;
            var found = All.Find(one => DeviceLanguage.Name.Contains(one.EnglishName, StringComparison.Ordinal));
            return found is { Code: EnglishCode } ? null : found;
        }
    }

    public Locale? Find(string englishName) => All.Find(one => one.EnglishName == englishName);

    internal void Store(Locale locale)
    {
        if (locale != Stored)
            Settings.SetText(LanguageKey, locale.EnglishName);
    }

    /// <summary>The player has chosen: from now on the device's language does not matter.</summary>
    public void MarkChosenByPlayer() => Settings.SetInt(HasChosenKey, 1);
}
