using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the language of texts that stand in a scene, such as signs. It is chosen apart from the language of the game's
/// screens, which <see cref="LocaleManager"/> keeps, but both read the same files. The sample scene "Languages" has
/// such texts.
/// </summary>
public sealed class SceneLocaleManager : Component
{
    /// <summary>Settings key: the chosen <see cref="SceneLanguage"/>, by its number.</summary>
    internal const string ChosenKey = "LastSelectedLanguage";

    /// <summary>Settings key: 1 once a scene has had such texts. This edition never reads it.</summary>
    internal const string LaunchKey = "launchCount";

    public static SceneLocaleManager? Instance { get; private set; }

    public static event Action<SceneLanguage>? OnLocaleChanged;

    /// <summary>The content of the last language file that could be read; null if none could.</summary>
    private XDocument? texts;

    public SceneLanguage CurrentLocale { get; private set; }

    /// <summary>Size of the letters in this language, in percent.</summary>
    public int FontScale => SceneLanguages.ScaleOf(CurrentLocale);

    protected override void OnCreate()
    {
        Instance = this;
        Settings.SetInt(LaunchKey, 1);
        // These stay if the language of the device or the player has no file.
        texts = ReadTexts(SceneLanguage.EN);
        var chosen = (SceneLanguage)Settings.GetInt(ChosenKey, (int)SceneLanguages.OfDevice());
        ChangeLocale(Enum.IsDefined(chosen) ? chosen : SceneLanguage.EN);
    }

    /// <summary>
    /// If the file of the new language is missing or damaged, the texts stay in the old one. Pictures may have it all
    /// the same.
    /// </summary>
    public void ChangeLocale(SceneLanguage locale)
    {
        Settings.SetInt(ChosenKey, (int)locale);
        CurrentLocale = locale;
        if (ReadTexts(locale) is not { } read)
            return;
        texts = read;
        Listeners.Call(OnLocaleChanged, locale);
    }

    /// <summary>After the last language comes the first.</summary>
    public void ChangeToNextLocale()
    {
        var count = Enum.GetValues<SceneLanguage>().Length;
        ChangeLocale((SceneLanguage)(((int)CurrentLocale + 1) % count));
    }

    private static XDocument? ReadTexts(SceneLanguage locale)
    {
        var path = TextTable.PathOf(locale.ToString().ToUpperInvariant());
        try
        {
            if (Resources.ReadText(path) is { } text)
                return XDocument.Parse(text, LoadOptions.PreserveWhitespace);
            Log.Error($"There is no file {path}");
        }
        catch (XmlException e)
        {
            Log.Error($"{path}: {e.Message}");
        }

        return null;
    }

    /// <summary>
    /// The text as its file has it, with all attributes. Null for an unknown id and for an empty text.
    /// </summary>
    public XElement? Entry(string textId)
    {
        var entry = texts?.Descendants("string").FirstOrDefault(one => one.Attribute("name")?.Value == textId);
        return entry?.Value.Length > 0 ? entry : null;
    }
}
