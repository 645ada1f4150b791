using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the texts of the game by their ids, in the player's language. They stand in
/// "content/strings/Locales/strings-EN.xml" and its sisters.
/// </summary>
public sealed class LocaleManager : Singleton<LocaleManager>
{
    /// <summary>Seconds from the start until <see cref="MarkDefaultLanguage"/>.</summary>
    private const float NoteDelay = 5;

    /// <summary>The game speaks another language now: all that shows texts sets them anew.</summary>
    public static event Action<Locale>? OnLocaleChanged;

    public LanguageList Languages { get; } = new();

    /// <summary>The language that was asked for last: the player reads it as soon as its texts are here.</summary>
    public Locale? CurrentLocale { get; private set; }

    /// <summary>Empty while another language is on its way.</summary>
    private TextTable texts = new();

    /// <summary>The texts of the first language have been read.</summary>
    private bool hasStarted;

    public IReadOnlyDictionary<string, string> TextsById => texts.ById;

    /// <summary>Some things are drawn or named in English only, and written in other languages.</summary>
    public bool IsEnglish => CurrentLocale is null or { Code: LanguageList.EnglishCode };

    protected override void OnRegistered()
    {
        if (Languages.DeviceLocale is { } devices)
            Languages.Store(devices);
        ChangeLocale(Languages.Stored);
        CallLater(nameof(MarkDefaultLanguage), NoteDelay);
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

    // ---- Changing the language ----

    public void ChangeLocale(string englishName) => ChangeLocale(Languages.Find(englishName));

    /// <summary>
    /// Changes to a language. Its texts are read while the game goes on, and <see cref="OnLocaleChanged"/> tells when
    /// they are there.
    /// </summary>
    public void ChangeLocale(Locale? locale)
    {
        if (locale is null || locale.Code.Length == 0 || locale.Code == CurrentLocale?.Code)
            return;
        CurrentLocale = locale;
        Languages.Store(locale);

        texts = new TextTable();
        var code = locale.Code.ToUpperInvariant();
        var reading = BackgroundWork.Run(() => TextTable.ReadLanguage(code));
        if (hasStarted)
            StartRoutine(PublishWhenRead(locale, reading));
        else
            PublishFirst(locale, reading);
    }

    /// <summary>For tools and tests: what depends on the language goes by this one, but no texts are read.</summary>
    public void UseWithoutTexts(Locale locale) => CurrentLocale = locale;

    /// <summary>At the start the game waits for the texts: the first screens are about to open.</summary>
    private void PublishFirst(Locale locale, Task<TextTable> reading)
    {
        hasStarted = true;
        Publish(locale, reading.Result);
    }

    private IEnumerator<Wait> PublishWhenRead(Locale locale, Task<TextTable> reading)
    {
        yield return reading;
        // Of several languages asked for in a row only the last one counts.
        if (locale == CurrentLocale)
            Publish(locale, reading.Result);
    }

    /// <summary>Uses the texts that were read. Unless their file was faulty, everybody is told.</summary>
    private void Publish(Locale locale, TextTable read)
    {
        texts = read;
        if (read.Fault is { } fault)
        {
            Log.Error($"Language {locale.Code}: {fault}");
            return;
        }

        Listeners.Call(OnLocaleChanged, locale);
    }

    /// <summary>Only other editions of the game read this setting.</summary>
    private void MarkDefaultLanguage() => Settings.SetInt("DefaultLanguage", 1);
}
