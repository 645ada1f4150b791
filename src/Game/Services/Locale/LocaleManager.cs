using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the texts of the game by their ids, in the player's language. They stand in
/// "content/strings/Locales/strings-EN.xml" and its sisters. Until the player has chosen a language, it is the
/// device's.
/// </summary>
public sealed class LocaleManager : Singleton<LocaleManager>
{
    /// <summary>
    /// Settings keys: the English name of the present language, and 1 once the player has chosen one.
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

    /// <summary>The game speaks another language now: all that shows texts sets them anew.</summary>
    public static event Action<Locale>? OnLocaleChanged;

    public List<Locale> Locales = [];
    public Locale? CurrentLocale;

    /// <summary>Code of the language that was asked for last. Its texts may still be on their way.</summary>
    public string RequestedCode = "";

    /// <summary>Empty while another language is on its way.</summary>
    private TextTable texts = new();

    /// <summary>The texts of the first language have been read.</summary>
    private bool hasStarted;

    public IReadOnlyDictionary<string, string> TextsById => texts.ById;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null)
            return;
        Locales = ReadLocales();
        if (DeviceLocale is { } devices)
            Settings.SetText(LanguageKey, devices.EnglishName);
        CurrentLocale = StoredLocale;
        ChangeLocale(CurrentLocale);
        CallLater(nameof(NoteDefaultLanguage), 5);
    }

    // ---- Texts ----

    /// <summary>Empty for an unknown id, and while another language is on its way.</summary>
    public string GetText(string textId) => texts.ById.GetValueOrDefault(textId, "");

    public string GetFormattedText(string textId, TextPlaceholder placeholder) => GetText(textId).Fill(placeholder);

    /// <summary>The first id with exactly this text.</summary>
    public string FindTextId(string text) =>
        text.Length == 0 ? "" : texts.InOrder.Find(entry => entry.Text == text).Id ?? "";

    /// <summary>
    /// The name of a picture's form for the current language, such as "logo_DE"; null if there is none.
    /// </summary>
    public string? GetSprite(string pictureId)
    {
        var name = $"{pictureId}_{CurrentLocale?.Code}";
        return PictureCatalog.Exists(name) ? name : null;
    }

    // ---- Finding languages ----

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

    // ---- Changing the language ----

    /// <summary>The player has chosen: from now on the device's language does not matter.</summary>
    public void NotePlayersChoice() => Settings.SetInt(ChosenKey, 1);

    public void ChangeLocale(string englishName) => ChangeLocale(FindLocale(englishName));

    /// <summary>
    /// Changes to a language. Its texts are read while the game goes on, and <see cref="OnLocaleChanged"/> tells when
    /// they are there.
    /// </summary>
    public void ChangeLocale(Locale? locale)
    {
        if (locale is null || locale.Code.Length == 0 || locale.Code == RequestedCode)
            return;
        RequestedCode = locale.Code;
        CurrentLocale = locale;
        if (locale != StoredLocale)
            Settings.SetText(LanguageKey, locale.EnglishName);

        texts = new TextTable();
        var code = locale.Code.ToUpperInvariant();
        var reading = BackgroundWork.Run(() => TextTable.ReadLanguage(code));
        if (hasStarted)
        {
            StartRoutine(PublishWhenRead(locale, reading));
            return;
        }

        // At the start the game waits for the texts: the first screens are about to open.
        hasStarted = true;
        Publish(locale, reading.Result);
    }

    private IEnumerator<Wait> PublishWhenRead(Locale locale, Task<TextTable> reading)
    {
        yield return reading;
        // Of several languages asked for in a row only the last one counts.
        if (locale.Code == RequestedCode)
            Publish(locale, reading.Result);
    }

    /// <summary>Uses the texts that were read, and tells everybody.</summary>
    private void Publish(Locale locale, TextTable read)
    {
        texts = read;
        if (read.Fault is { } fault)
        {
            Log.Error($"Language {locale.Code}: {fault}");
            return;
        }

        CurrentLocale = StoredLocale;
        Listeners.Call(OnLocaleChanged, locale);
    }

    /// <summary>Nobody reads this setting today.</summary>
    private void NoteDefaultLanguage() => Settings.SetInt("DefaultLanguage", 1);

    // ---- For those who translate ----

    /// <summary>Logs the ids that the Russian file lacks.</summary>
    public void LogMissingTexts()
    {
        var russian = TextTable.Read(TextTable.PathOf("RU")).ById;
        foreach (var id in TextTable.Read(TextTable.PathOf(EnglishCode)).ById.Keys)
            if (!russian.ContainsKey(id))
                Log.Error($"Missing text {id}");
    }
}
