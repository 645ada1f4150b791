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
    /// <summary>Settings keys: the number of the chosen language, and 1 after the first start.</summary>
    private const string ChosenKey = "LastSelectedLanguage",
        LaunchKey = "launchCount";

    private static bool isInitialized;

    public static SceneLocaleManager? Instance;

    public static event Action<SceneLanguage>? OnLocaleChanged;

    /// <summary>The texts of the present language, as their file has them.</summary>
    public XDocument? Document { get; private set; }

    public SceneLanguage CurrentLocale { get; private set; }

    /// <summary>Size of the letters in the present language, in percent.</summary>
    public int FontScale { get; private set; } = SceneLanguages.ScaleOf(SceneLanguage.EN);

    public int LanguageCount => SceneLanguages.Count;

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
        if (Settings.GetInt(LaunchKey) == 0)
        {
            Settings.SetInt(ChosenKey, (int)SceneLanguages.OfDevice());
            Settings.SetInt(LaunchKey, 1);
        }

        var stored = (SceneLanguage)Settings.GetInt(ChosenKey, -1);
        ChangeLocale(Enum.IsDefined(stored) ? stored : SceneLanguage.EN);
    }

    public void ChangeToNextLocale() => ChangeLocale((SceneLanguage)(((int)CurrentLocale + 1) % LanguageCount));

    public void ChangeLocale(SceneLanguage locale)
    {
        // Chosen even if its file is missing: the texts then stay in the language before.
        Settings.SetInt(ChosenKey, (int)locale);
        CurrentLocale = locale;
        FontScale = SceneLanguages.ScaleOf(locale);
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

    /// <summary>The text as its file has it, with all attributes.</summary>
    public XElement? Entry(string id)
    {
        if (id.Length == 0 || Document is null)
            return null;
        var entry = Document.Descendants("string").FirstOrDefault(one => one.Attribute("name")?.Value == id);
        return entry?.Value.Length > 0 ? entry : null;
    }
}
