using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the texts of the game by their ids, in the player's language. They stand in
/// "content/strings/Locales/strings-EN.xml" and its sisters. Until the player has chosen a language, it is the
/// device's.
/// </summary>
public partial class LocaleManager : Singleton<LocaleManager>
{
    /// <summary>
    /// Settings keys: the English name of the present language, and 1 once the player has chosen one.
    /// </summary>
    private const string LanguageKey = "CurrentLanguage",
        ChosenKey = "systemLanguageOnLaunch";

    private const string FirstLanguage = "English";

    /// <summary>
    /// Its English name, such as "German (Austria)", or a code such as "el-GR" for a language that the game does not
    /// have.
    /// </summary>
    public static string DeviceLanguage = NameOf(SystemLanguage.Code);

    /// <summary>The game speaks another language now: all that shows texts sets them anew.</summary>
    public static event Action<Locale>? OnLocaleChanged;

    public List<Locale> Locales = [];
    public Locale? CurrentLocale;

    /// <summary>Code of the language that was asked for last. Its texts may still be on their way.</summary>
    public string RequestedCode = "";

    private TextTable texts = TextTable.Empty;

    public IReadOnlyDictionary<string, string> TextsById => texts.ById;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null)
            return;
        Locales = ReadLocales();
        if (DeviceLocale is { } devices)
            Settings.SetText(LanguageKey, devices.languageName);
        CurrentLocale = GetCurrentLocale();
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
        var name = $"{pictureId}_{CurrentLocale?.languageLocale}";
        return PictureCatalog.Exists(name) ? name : null;
    }

    // ---- Languages ----

    private static List<Locale> ReadLocales() => GameData.Load<LocaleData>("Locale")?.LocaleManagerData ?? [];

    /// <summary>Some things are drawn or named in English only, and written in other languages.</summary>
    public bool IsEnglish => CurrentLocale is null or { languageLocale: "EN" };

    /// <summary>
    /// The language that is stored. For one that only a later version of the game has it is English, and the later
    /// version still finds it chosen.
    /// </summary>
    public Locale? GetCurrentLocale() =>
        FindLocale(Settings.GetText(LanguageKey, FirstLanguage)) ?? FindLocale(FirstLanguage);

    public Locale? FindLocale(string languageName) => Locales.Find(one => one.languageName == languageName);

    /// <summary>
    /// The English name for a code such as "de-AT"; the code itself for a language that the game does not know.
    /// </summary>
    public static string NameOf(string code)
    {
        // The list can tell "zh-TW" from "zh-CN".
        var asked = code.Split('.')[0].Replace('_', '-') + "-";
        return ReadLocales()
            .Find(one => asked.StartsWith(one.languageLocale + "-", StringComparison.OrdinalIgnoreCase))
            ?.languageName
            ?? code;
    }

    /// <summary>The code of the device's language if the game has it; "EN" for all others.</summary>
    public string GetSystemLanguage() =>
        Locales.Find(one => DeviceLanguage.Contains(one.languageName, StringComparison.Ordinal))?.languageLocale
        ?? "EN";

    /// <summary>
    /// The device's language, if the game has it and the player has not chosen another. Null for English, which needs
    /// no change.
    /// </summary>
    internal Locale? DeviceLocale
    {
        get
        {
            if (Settings.GetInt(ChosenKey) != 0)
                return null;
            var code = GetSystemLanguage();
            return code == "EN" ? null : Locales.Find(one => one.languageLocale == code);
        }
    }

    /// <summary>The player has chosen: from now on the device's language does not matter.</summary>
    public void KeepChoice() => Settings.SetInt(ChosenKey, 1);

    public void ChangeLocale(string languageName) => ChangeLocale(FindLocale(languageName));

    /// <summary>
    /// Changes to a language. Its texts are read while the game goes on, and <see cref="OnLocaleChanged"/> tells when
    /// they are there.
    /// </summary>
    public void ChangeLocale(Locale? locale)
    {
        if (locale is null || locale.languageLocale.Length == 0 || locale.languageLocale == RequestedCode)
            return;
        RequestedCode = locale.languageLocale;
        CurrentLocale = locale;
        if (locale != GetCurrentLocale())
            Settings.SetText(LanguageKey, locale.languageName);
        var isStart = texts == TextTable.Empty;
        texts = TextTable.Loading;
        var code = RequestedCode.ToUpperInvariant();
        var reading = BackgroundWork.Run(() => TextTable.ReadLanguage(code));
        // At the start the game waits for the texts: the first screens are about to open.
        if (isStart)
            Publish(locale, reading.Result);
        else
            StartRoutine(PublishWhenRead(locale, reading));
    }

    private IEnumerator<Wait> PublishWhenRead(Locale locale, Task<TextTable> reading)
    {
        yield return reading;
        // Of several languages asked for in a row only the last one counts.
        if (locale.languageLocale == RequestedCode)
            Publish(locale, reading.Result);
    }

    /// <summary>Uses the texts that were read, and tells everybody.</summary>
    private void Publish(Locale locale, TextTable read)
    {
        texts = read;
        if (read.Fault is { } fault)
        {
            Log.Error($"Language {locale.languageLocale}: {fault}");
            return;
        }

        CurrentLocale = GetCurrentLocale();
        Listeners.Call(OnLocaleChanged, locale);
    }

    /// <summary>Nobody reads this setting today.</summary>
    private void NoteDefaultLanguage() => Settings.SetInt("DefaultLanguage", 1);

    // ---- For those who translate ----

    public static readonly List<string> TranslatedIds = [];

    /// <summary>Logs the ids that the Russian file lacks.</summary>
    public void LogMissingTexts()
    {
        TranslatedIds.AddRange(TextTable.Read(TextTable.PathOf("RU")).ById.Keys);
        foreach (var id in TextTable.Read(TextTable.PathOf("EN")).ById.Keys)
            if (!TranslatedIds.Contains(id))
                Log.Error($"Missing text {id}");
    }
}
