/*
 * Loads the scene texts of one language at a time and tells the labels when they have changed.
 * OnCreate picks the language, from the device at the first launch and from Settings later, and
 * ends in ChangeLocale, which sets the scale, parses the file and raises OnLocaleChangedEvent.
 * Labels then read back through the static instance: GetLocaleString and Entry search xDocLocale,
 * and currentLocaleScale gives the letter size. The SetLocale and WrapText methods go the other
 * way and push a text or a width into a label's LocaleText_Wistarel by way of Tell.
 */
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One placeholder of a text in the scene and what stands there.</summary>
public sealed class TextFormation_Wistarel(string key, string value)
{
    /// <summary>
    /// The mark to look for, compared ordinally, so upper and lower case differ. An empty one
    /// replaces nothing.
    /// </summary>
    public string Key { get; set; } = key;

    public string Value { get; set; } = value;
}

/// <summary>
/// Languages for texts that stand in the scene, not on a screen: a choice of its own, and letters that shrink in languages
/// with long words. Reads the files of <see cref="LocaleManager"/>; there only where a template has it or <see cref="init"/> ran.
/// </summary>
public sealed class LocaleManager_Wistarel : Component
{
    /// <summary>Stored by their numbers.</summary>
    public enum Locales
    {
        /// <summary>
        /// The position is the number kept in Settings, so a new language goes at the end; moving
        /// one would change what players have chosen. EN has to stay 0, because getSystemLanguage
        /// falls back on that value. The name in capitals also picks the file: ZHsi asks for ZHSI.
        /// </summary>
        EN, DA, NL, FI, FR, DE, IT, JA, KO, NO, PT, RU, ZHsi, ZHtr, ES, SV, AR, CS, TH, IN, VI, HU, RO, SK, PL, EL, TR, HE, MS,
    }

    private const string ChosenKey = "LastSelectedLanguage", LaunchKey = "launchCount";

    /// <summary>
    /// AR, TH, HE and MS are not listed, so a device in one of these languages starts in English.
    /// </summary>
    private static readonly (string Name, Locales Code)[] DeviceLanguages =
    [
        ("Czech", Locales.CS), ("Danish", Locales.DA), ("German", Locales.DE), ("Greek", Locales.EL), ("English", Locales.EN), ("Spanish", Locales.ES),
        ("Finnish", Locales.FI), ("French", Locales.FR), ("Hungarian", Locales.HU), ("Indonesian", Locales.IN), ("Italian", Locales.IT),
        ("Japanese", Locales.JA), ("Korean", Locales.KO), ("Dutch", Locales.NL), ("Norwegian", Locales.NO), ("Polish", Locales.PL),
        ("Portuguese", Locales.PT), ("Romanian", Locales.RO), ("Russian", Locales.RU), ("Slovak", Locales.SK), ("Swedish", Locales.SV),
        ("Turkish", Locales.TR), ("Vietnamese", Locales.VI), ("ChineseSimplified", Locales.ZHsi), ("ChineseTraditional", Locales.ZHtr),
    ];

    public static bool isInitialized;
    public static LocaleManager_Wistarel? instance;

    public static event Action<Locales>? OnLocaleChangedEvent;

    /// <summary>
    /// Null until a file has been parsed for the first time; Entry then finds nothing.
    /// </summary>
    public XDocument? xDocLocale;
    public Locales currentLocale;

    /// <summary>Size of the letters, in percent.</summary>
    public int currentLocaleScale = ScaleOf(Locales.EN);

    public int totalLanguage;

    public static void init()
    {
        // A second call ends here, so it adds no further manager that would take over instance.
        if (isInitialized) return;
        isInitialized = true;
        new SceneObject("LocaleManager") { OutlivesScenes = true }.Add<LocaleManager_Wistarel>();
    }

    protected override void OnCreate()
    {
        // Set before ChangeLocale, because the labels called from there read the manager through
        // this field.
        instance = this;
        totalLanguage = Enum.GetValues<Locales>().Length;
        // Only the first launch asks the device. Later ones go by the stored number, so the
        // player's choice is not overwritten.
        if (Settings.GetInt(LaunchKey) == 0)
        {
            Settings.SetInt(ChosenKey, (int)getSystemLanguage());
            Settings.SetInt(LaunchKey, 1);
        }

        // Without a stored number this is -1, which no language has, so English is taken. A number
        // beyond the list, such as 40, ends the same way.
        var stored = (Locales)Settings.GetInt(ChosenKey, -1);
        ChangeLocale(Enum.IsDefined(stored) ? stored : Locales.EN);
    }

    // ---- Languages ----

    public static int ScaleOf(Locales locale) => locale switch
    {
        Locales.EN or Locales.NO or Locales.ZHtr or Locales.TH or Locales.HE => 100,
        Locales.DA or Locales.NL or Locales.FR or Locales.KO or Locales.PT or Locales.ZHsi or Locales.SV or Locales.AR or Locales.IN or Locales.RO => 90,
        _ => 80,
    };

    public Locales getSystemLanguage()
    {
        var language = LocaleManager.DeviceLanguage;
        // Languages that the rest of the game does not know come as a code such as "el-GR".
        var code = language.Split('-', '_')[0];
        // The first entry that fits wins: "el-GR" contains no name of the list, but its part "el"
        // equals EL when case is ignored. Without a match Array.Find gives the default tuple,
        // whose Code is 0, that is EN.
        return Array.Find(DeviceLanguages, one => language.Contains(one.Name, StringComparison.Ordinal)
            || code.Equals(one.Code.ToString(), StringComparison.OrdinalIgnoreCase)).Code;
    }

    /// <summary>
    /// Starts again after the last language: MS is 28, and (28 + 1) % 29 gives 0, EN. OnCreate has
    /// to run first, as totalLanguage is 0 until then and the division would throw.
    /// </summary>
    public void ChangeToNextLocale() => ChangeLocale((Locales)(((int)currentLocale + 1) % totalLanguage));

    /// <summary>
    /// The stored choice, currentLocale and the scale change before the file is read. If the file
    /// is missing or is not valid XML, the error is logged, xDocLocale keeps the texts from before
    /// and no listener is called.
    /// </summary>
    public void ChangeLocale(Locales locale)
    {
        Settings.SetInt(ChosenKey, (int)locale);
        currentLocale = locale;
        currentLocaleScale = ScaleOf(locale);
        var path = TextTable.PathOf(locale.ToString().ToUpperInvariant());
        try
        {
            if (Resources.Text(path) is not { } text)
            {
                Log.Error($"There is no file {path}");
                return;
            }

            // Whitespace is preserved so that a text made only of blanks survives; the parser
            // would otherwise drop it and Entry would take it for empty.
            xDocLocale = XDocument.Parse(text, LoadOptions.PreserveWhitespace);
        }
        catch (XmlException e)
        {
            Log.Error($"{path}: {e.Message}");
            return;
        }

        // Comes last, since the listeners read xDocLocale and currentLocaleScale during the call.
        Listeners.Call(OnLocaleChangedEvent, locale);
    }

    // ---- Texts ----

    /// <summary>None for an unknown id and for an empty text.</summary>
    public string? GetLocaleString(string txtID) => Entry(txtID)?.Value;

    /// <summary>
    /// Searches the document from the top at each call and takes the first entry of that name. If
    /// that one is empty the result is null, even if a later one of the same name has text.
    /// </summary>
    public XElement? Entry(string id) => id.Length == 0 ? null
        : xDocLocale?.Descendants("string").FirstOrDefault(entry => entry.Attribute("name")?.Value == id) is { Value.Length: > 0 } found ? found : null;

    /// <summary>Puts a line break before one of the words; 0 and words that are not there change nothing.</summary>
    public static string WrapBySpace(string comparingText, int placeToBreakLine) =>
        string.Concat(comparingText.Split(' ').Select((word, at) => at == 0 ? word : (at == placeToBreakLine ? "\n" : " ") + word));

    // ---- For labels that may have a component for their language, or not ----

    public void SetLocaleTextID(SceneObject label, string txtID) => Tell(label, text => text.SetLocaleTextID(txtID, 0));

    public void SetLocaleTextID(TextView label, string txtID) => SetLocaleTextID(label.Object, txtID);

    /// <summary>
    /// The 0 is passed on as the label's new wrap width, so call WrapText after this, not before.
    /// </summary>
    public void SetLocaleFormattedTextID(SceneObject label, string txtID, string replaceKey, string replaceValue) =>
        Tell(label, text => text.SetLocaleFormattedTextID(txtID, replaceKey, replaceValue, 0));

    public void SetLocaleFormattedTextID(TextView label, string txtID, string replaceKey, string replaceValue) =>
        SetLocaleFormattedTextID(label.Object, txtID, replaceKey, replaceValue);

    public void SetLocaleFormattedTextID(SceneObject label, string txtID, List<TextFormation_Wistarel> formations) =>
        Tell(label, text => text.SetLocaleFormattedTextID(txtID, formations, 0));

    public void SetLocaleFormattedTextID(TextView label, string txtID, List<TextFormation_Wistarel> formations) =>
        SetLocaleFormattedTextID(label.Object, txtID, formations);

    /// <summary>
    /// The empty id leaves the label's TxtID alone, so the next change of language shows the text
    /// of that id again instead of these words.
    /// </summary>
    public void SetLocaleString(SceneObject label, string localeString) => Tell(label, text => text.SetLocaleString(localeString, "", 0));

    public void SetLocaleString(TextView label, string localeString) => SetLocaleString(label.Object, localeString);

    public void SetLocaleFormattedString(SceneObject label, string localeString, string replaceKey, string replaceValue) =>
        Tell(label, text => text.SetLocaleFormattedString(localeString, replaceKey, replaceValue, "", 0));

    public void SetLocaleFormattedString(TextView label, string localeString, string replaceKey, string replaceValue) =>
        SetLocaleFormattedString(label.Object, localeString, replaceKey, replaceValue);

    public void SetLocaleFormattedString(SceneObject label, string localeString, List<TextFormation_Wistarel> formations) =>
        Tell(label, text => text.SetLocaleFormattedString(localeString, formations, "", 0));

    public void SetLocaleFormattedString(TextView label, string localeString, List<TextFormation_Wistarel> formations) =>
        SetLocaleFormattedString(label.Object, localeString, formations);

    /// <summary>
    /// The width counts for this call only, unless OverWriteCurrentWrapValue is true; then later
    /// texts can use it too.
    /// </summary>
    public void WrapText(SceneObject label, float width, bool OverWriteCurrentWrapValue) => Tell(label, text => text.WrapText(width, OverWriteCurrentWrapValue));

    public void WrapText(TextView label, float width, bool OverWriteCurrentWrapValue) => WrapText(label.Object, width, OverWriteCurrentWrapValue);

    /// <summary>
    /// A label without the component is passed over silently, so callers need not check for it.
    /// </summary>
    private static void Tell(SceneObject label, Action<LocaleText_Wistarel> what)
    {
        if (label.Get<LocaleText_Wistarel>() is { } text) what(text);
    }
}
