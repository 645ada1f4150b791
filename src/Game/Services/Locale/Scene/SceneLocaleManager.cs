using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives texts that stand in a scene, not on a screen, in a language of their own choice, with smaller letters for
/// languages that have long words. It reads the same files as <see cref="LocaleManager"/>. Today only the sample scenes
/// use it.
/// </summary>
public sealed class SceneLocaleManager : Component
{
    /// <summary>The settings store a language by its number here.</summary>
    public enum SceneLanguage
    {
        EN,
        DA,
        NL,
        FI,
        FR,
        DE,
        IT,
        JA,
        KO,
        NO,
        PT,
        RU,
        ZHsi,
        ZHtr,
        ES,
        SV,
        AR,
        CS,
        TH,
        IN,
        VI,
        HU,
        RO,
        SK,
        PL,
        EL,
        TR,
        HE,
        MS,
    }

    /// <summary>Settings keys: the number of the chosen language, and 1 after the first start.</summary>
    private const string ChosenKey = "LastSelectedLanguage",
        LaunchKey = "launchCount";

    /// <summary>English names of languages, as they may stand in <see cref="LocaleManager.DeviceLanguage"/>.</summary>
    private static readonly (string Name, SceneLanguage Code)[] DeviceLanguages =
    [
        ("Czech", SceneLanguage.CS), ("Danish", SceneLanguage.DA), ("German", SceneLanguage.DE), ("Greek", SceneLanguage.EL), ("English", SceneLanguage.EN), ("Spanish", SceneLanguage.ES),
        ("Finnish", SceneLanguage.FI), ("French", SceneLanguage.FR), ("Hungarian", SceneLanguage.HU), ("Indonesian", SceneLanguage.IN), ("Italian", SceneLanguage.IT),
        ("Japanese", SceneLanguage.JA), ("Korean", SceneLanguage.KO), ("Dutch", SceneLanguage.NL), ("Norwegian", SceneLanguage.NO), ("Polish", SceneLanguage.PL),
        ("Portuguese", SceneLanguage.PT), ("Romanian", SceneLanguage.RO), ("Russian", SceneLanguage.RU), ("Slovak", SceneLanguage.SK), ("Swedish", SceneLanguage.SV),
        ("Turkish", SceneLanguage.TR), ("Vietnamese", SceneLanguage.VI), ("ChineseSimplified", SceneLanguage.ZHsi), ("ChineseTraditional", SceneLanguage.ZHtr),
    ];

    private static bool isInitialized;

    public static SceneLocaleManager? Instance;

    public static event Action<SceneLanguage>? OnLocaleChanged;

    /// <summary>The texts of the present language, as their file has them.</summary>
    public XDocument? Document { get; private set; }

    public SceneLanguage CurrentLocale { get; private set; }

    /// <summary>Size of the letters in the present language, in percent.</summary>
    public int FontScale { get; private set; } = ScaleOf(SceneLanguage.EN);

    public int LanguageCount { get; private set; }

    /// <summary>Makes the manager for a scene whose template has none.</summary>
    public static void Initialize()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        new SceneObject("LocaleManager") { OutlivesScenes = true }.Add<SceneLocaleManager>();
    }

    protected override void OnCreate()
    {
        Instance = this;
        LanguageCount = Enum.GetValues<SceneLanguage>().Length;
        if (Settings.GetInt(LaunchKey) == 0)
        {
            Settings.SetInt(ChosenKey, (int)GetSystemLanguage());
            Settings.SetInt(LaunchKey, 1);
        }

        var stored = (SceneLanguage)Settings.GetInt(ChosenKey, -1);
        ChangeLocale(Enum.IsDefined(stored) ? stored : SceneLanguage.EN);
    }

    // ---- Languages ----

    public static int ScaleOf(SceneLanguage locale) =>
        locale switch
        {
            SceneLanguage.EN or SceneLanguage.NO or SceneLanguage.ZHtr or SceneLanguage.TH or SceneLanguage.HE => 100,
            SceneLanguage.DA
            or SceneLanguage.NL
            or SceneLanguage.FR
            or SceneLanguage.KO
            or SceneLanguage.PT
            or SceneLanguage.ZHsi
            or SceneLanguage.SV
            or SceneLanguage.AR
            or SceneLanguage.IN
            or SceneLanguage.RO => 90,
            _ => 80,
        };

    public SceneLanguage GetSystemLanguage()
    {
        var language = LocaleManager.DeviceLanguage;
        // Languages that the rest of the game does not know come as a code such as "el-GR".
        var code = language.Split('-', '_')[0];
        return Array
            .Find(DeviceLanguages, one =>
                language.Contains(one.Name, StringComparison.Ordinal)
                || code.Equals(one.Code.ToString(), StringComparison.OrdinalIgnoreCase)
            )
            .Code;
    }

    public void ChangeToNextLocale() => ChangeLocale((SceneLanguage)(((int)CurrentLocale + 1) % LanguageCount));

    public void ChangeLocale(SceneLanguage locale)
    {
        Settings.SetInt(ChosenKey, (int)locale);
        CurrentLocale = locale;
        FontScale = ScaleOf(locale);
        var path = TextTable.PathOf(locale.ToString().ToUpperInvariant());
        try
        {
            if (Resources.Text(path) is not { } text)
            {
                Log.Error($"There is no file {path}");
                return;
            }

            Document = XDocument.Parse(text, LoadOptions.PreserveWhitespace);
        }
        catch (XmlException e)
        {
            Log.Error($"{path}: {e.Message}");
            return;
        }

        Listeners.Call(OnLocaleChanged, locale);
    }

    // ---- Texts ----

    /// <summary>None for an unknown id and for an empty text.</summary>
    public string? GetText(string textId) => Entry(textId)?.Value;

    public XElement? Entry(string id) =>
        id.Length == 0 ? null
        : Document?.Descendants("string").FirstOrDefault(entry => entry.Attribute("name")?.Value == id)
            is { Value.Length: > 0 } found
            ? found
        : null;

    /// <summary>Puts a line break before one of the words; 0 and words that are not there change nothing.</summary>
    public static string WrapBySpace(string comparingText, int placeToBreakLine) =>
        string.Concat(
            comparingText.Split(' ').Select((word, at) => at == 0 ? word : (at == placeToBreakLine ? "\n" : " ") + word)
        );

    // ---- Labels: these do nothing for one without a SceneLocaleText ----

    public void SetTextById(SceneObject label, string textId) => Tell(label, text => text.SetTextById(textId, 0));

    public void SetTextById(TextView label, string textId) => SetTextById(label.Object, textId);

    public void SetFormattedTextById(SceneObject label, string textId, string replaceKey, string replaceValue) =>
        Tell(label, text => text.SetFormattedTextById(textId, replaceKey, replaceValue, 0));

    public void SetFormattedTextById(TextView label, string textId, string replaceKey, string replaceValue) =>
        SetFormattedTextById(label.Object, textId, replaceKey, replaceValue);

    public void SetFormattedTextById(SceneObject label, string textId, List<TextPlaceholder> placeholders) =>
        Tell(label, text => text.SetFormattedTextById(textId, placeholders, 0));

    public void SetFormattedTextById(TextView label, string textId, List<TextPlaceholder> placeholders) =>
        SetFormattedTextById(label.Object, textId, placeholders);

    public void SetText(SceneObject label, string localeString) =>
        Tell(label, text => text.SetText(localeString, "", 0));

    public void SetText(TextView label, string localeString) => SetText(label.Object, localeString);

    public void SetFormattedText(SceneObject label, string localeString, string replaceKey, string replaceValue) =>
        Tell(label, text => text.SetFormattedText(localeString, replaceKey, replaceValue, "", 0));

    public void SetFormattedText(TextView label, string localeString, string replaceKey, string replaceValue) =>
        SetFormattedText(label.Object, localeString, replaceKey, replaceValue);

    public void SetFormattedText(SceneObject label, string localeString, List<TextPlaceholder> placeholders) =>
        Tell(label, text => text.SetFormattedText(localeString, placeholders, "", 0));

    public void SetFormattedText(TextView label, string localeString, List<TextPlaceholder> placeholders) =>
        SetFormattedText(label.Object, localeString, placeholders);

    public void WrapText(SceneObject label, float width, bool storesWidth) =>
        Tell(label, text => text.WrapText(width, storesWidth));

    public void WrapText(TextView label, float width, bool storesWidth) => WrapText(label.Object, width, storesWidth);

    private static void Tell(SceneObject label, Action<SceneLocaleText> what)
    {
        if (label.Get<SceneLocaleText>() is { } text)
            what(text);
    }
}
