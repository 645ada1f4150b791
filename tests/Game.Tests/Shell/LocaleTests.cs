using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// The game's texts in the player's language: how it is found and changed, and how labels follow it. These tests have a
/// folder of texts of their own.
/// </summary>
public sealed class LocaleTests : StageTest
{
    /// <summary>
    /// "a" is a word, "b" has two lines, "c" is the same as "a", "n" has two places to fill in, and "none" is a text
    /// that labels leave out. Other languages have only some of them.
    /// </summary>
    private const string English = """
        <strings><string name="a">Apple</string><string name="a">Second</string><string name="b"> two
        lines </string><string name="c">Apple</string><string name="n">### of ###</string><string name="none">@</string></strings>
        """;

    private readonly string usualContent = ContentFolder.Root;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public LocaleTests()
    {
        Write(
            "data/Locale.json",
            """
            { "LocaleManagerData": [
                { "languageName": "English", "languageLocale": "EN" }, { "languageName": "French", "languageLocale": "FR" },
                { "languageName": "German", "languageLocale": "DE" }, { "languageName": "Dutch", "languageLocale": "NL" },
                { "languageName": "Swedish", "languageLocale": "SV" }, { "languageName": "Chinese (Traditional)", "languageLocale": "ZH-TW" } ] }
            """
        );
        Write("strings/Locales/strings-EN.xml", English);
        Write(
            "strings/Locales/strings-FR.xml",
            """<strings><string name="a">Pomme</string><string name="n">### sur ###</string></strings>"""
        );
        Write("strings/Locales/strings-SV.xml", """<strings><string name="a">Äpple</string></strings>""");
        Write(
            "strings/Locales/strings-DE.xml",
            """<strings><string name="a">Apfel</string><string>x</string><string name="b">zwei</string></strings>"""
        );
        ContentFolder.Root = folder;
        DeviceLanguage.Name = "English (United States)";
    }

    private static LocaleManager Texts => LocaleManager.Instance;

    public override void Dispose()
    {
        base.Dispose();
        ContentFolder.Root = usualContent;
        Directory.Delete(folder, true);
    }

    private void Write(string path, string text)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>Texts are read beside the game, which takes real time.</summary>
    private void Await(Func<bool> done)
    {
        for (var i = 0; i < 500 && !done(); i++)
        {
            Stage.Step();
            Thread.Sleep(2);
        }

        Assert.True(done());
    }

    [Fact]
    public void Texts_are_found_as_they_are_written()
    {
        Assert.Equal("Apple", Texts.GetText("a"));
        Assert.Equal(" two\nlines ", Texts.GetText("b").Replace("\r", ""));
        Assert.Equal("5 of 5", Texts.GetFormattedText("n", new TextPlaceholder("###", "5")));

        // Unknown ids have no text.
        Assert.Equal("", Texts.GetText(""));
        Assert.Equal("", Texts.GetText("A"));
        Assert.Equal("", Texts.GetFormattedText("x", new("###", "5")));

        // The id of a text that is shown.
        Assert.Equal("a", Texts.FindTextId("Apple"));
        Assert.Equal("", Texts.FindTextId("apple"));
        Assert.Equal("", Texts.FindTextId(""));
    }

    /// <param name="device">The language of the device.</param>
    /// <param name="stored">The language that the game had last.</param>
    /// <param name="hasChosen">1 if the player has chosen that one.</param>
    /// <param name="apple">The word "a" as it is shown.</param>
    [Theory]
    [InlineData("French (Canada)", "", 0, "Pomme")]
    [InlineData("French (Canada)", "English", 1, "Apple")]
    [InlineData("Japanese", "French", 0, "Pomme")]
    [InlineData("Japanese", "", 0, "Apple")]
    [InlineData("Swedish", "", 0, "Äpple")]
    public void Until_the_player_has_chosen_the_device_decides(
        string device,
        string stored,
        int hasChosen,
        string apple
    )
    {
        DeviceLanguage.Name = device;
        if (stored.Length > 0)
            Settings.SetText("CurrentLanguage", stored);
        Settings.SetInt("systemLanguageOnLaunch", hasChosen);
        Assert.Equal(apple, Texts.GetText("a"));
    }

    [Fact]
    public void A_language_of_a_later_version_stays_chosen_until_the_player_takes_another()
    {
        Settings.SetText("CurrentLanguage", "Norwegian");
        Settings.SetInt("systemLanguageOnLaunch", 1);
        Assert.Equal(("Apple", "Norwegian"), (Texts.GetText("a"), Settings.GetText("CurrentLanguage")));

        Texts.ChangeLocale("French");
        Assert.Equal("French", Settings.GetText("CurrentLanguage"));
        Texts.ChangeLocale("English");
        Assert.Equal("English", Settings.GetText("CurrentLanguage"));
    }

    /// <param name="locale">The system's setting LANG.</param>
    /// <param name="list">Its setting LANGUAGE, which counts more: several languages, the best first.</param>
    /// <param name="name">What the game calls that language; the setting itself if the game does not have it.</param>
    [Theory]
    [InlineData("de_AT.UTF-8", "", "German")]
    [InlineData("de_AT.UTF-8", "fr:en", "French")]
    [InlineData("C.UTF-8", "fr", "")]
    [InlineData("sv_SE", "", "Swedish")]
    [InlineData("zh_TW.UTF-8", "", "Chinese (Traditional)")]
    [InlineData("zh_CN.UTF-8", "", "zh_CN.UTF-8")]
    [InlineData("ja_JP", "", "ja_JP")]
    [InlineData("", "", "")]
    public void The_device_says_its_language(string locale, string list, string name)
    {
        var settings = new Dictionary<string, string> { ["LANG"] = locale, ["LANGUAGE"] = list };
        Assert.Equal(name, DeviceLanguage.NameOf(SystemLanguage.FromVariables(settings.GetValueOrDefault)));
    }

    [Fact]
    public void Labels_follow_the_language_with_what_was_filled_in()
    {
        var label = new SceneObject("label").Add<TextView>();
        var found = new SceneObject("found").Add<TextView>();
        found.Text = "Apple";
        foreach (var text in new[] { label, found })
            text.Object.Add<LocaleLabel>();
        label.SetFormattedTextById("n", new TextPlaceholder("###", "7"));
        Assert.Equal(("7 of 7", "a"), (label.Text, found.GetTextId()));

        var changes = new List<string>();
        LocaleManager.OnLocaleChanged += locale => changes.Add(locale.EnglishName);
        Texts.ChangeLocale("English");
        Texts.ChangeLocale("German");
        Texts.ChangeLocale("French");
        // There is no text while the files are being read.
        Assert.Equal("", Texts.GetText("a"));
        Await(() => changes.Count > 0);
        Stage.Run(0.5f);
        Assert.Equal(["French"], changes);
        Assert.Equal(("7 sur 7", "Pomme"), (label.Text, found.Text));
        Assert.Equal("French", Settings.GetText("CurrentLanguage"));

        // What is missing in French is shown in English, and a label made now is found by its English text.
        var late = new SceneObject("late").Add<TextView>();
        late.Text = "Apple";
        late.Object.Add<LocaleLabel>();
        Assert.Equal(("Pomme", " two\nlines "), (late.Text, Texts.GetText("b").Replace("\r", "")));

        // A plain text forgets what was filled in; an unknown id changes nothing.
        label.SetTextById("a");
        label.SetTextById("unknown");
        Assert.Equal(("Pomme", "a"), (label.Text, label.GetTextId()));
    }

    /// <summary>
    /// German has a fault in its first line, and the file for Dutch is missing. The log names the line or the file.
    /// </summary>
    [Theory]
    [InlineData("German", "Apfel", "line 1")]
    [InlineData("Dutch", "Apple", "strings-NL")]
    public void A_faulty_language_is_logged_shows_the_rest_in_English_and_another_can_be_chosen(
        string language,
        string apple,
        string named
    )
    {
        var log = new List<string>();
        void Listen(LogLevel level, string text) => log.Add(text);
        Assert.Equal("Apple", Texts.GetText("a"));

        var changes = 0;
        LocaleManager.OnLocaleChanged += _ => changes++;
        Log.Written += Listen;
        try
        {
            Texts.ChangeLocale(language);
            Await(() => log.Exists(line => line.Contains(named)) && Texts.GetText("b").Length > 0);
        }
        finally
        {
            Log.Written -= Listen;
        }

        Assert.Equal(apple, Texts.GetText("a"));
        Assert.Equal(" two\nlines ", Texts.GetText("b").Replace("\r", ""));
        Assert.Equal(0, changes);

        Texts.ChangeLocale("French");
        Await(() => Texts.GetText("a") == "Pomme");
    }

    [Fact]
    public void Components_fill_in_what_they_hold()
    {
        var text = new SceneObject("text").Add<TextView>();
        text.Text = "12";
        text.SetTextById("none");
        Assert.Equal("", text.Text);
        text.SetFormattedTextById("none", new TextPlaceholder("###", "1"));
        Assert.Equal("@", text.Text);

        var formatted = text.Object.Add<FormattedLocaleText>();
        Assert.Equal("@", text.Text);
        formatted.TextId = "n";
        formatted.SetPlaceholder("###", "x y");
        Assert.Equal("x y of x y", text.Text);
        formatted.OtherPlaceholders.AddRange([new TextPlaceholder("x", "1"), new TextPlaceholder("y", "2")]);
        formatted.SetPlaceholder("###", "x y");
        Assert.Equal("1 2 of 1 2", text.Text);
        EngineObject.Destroy(formatted);

        var count = text.Object.Add<LocaleCountText>();
        count.TextId = "n";
        count.Count = 3;
        Assert.Equal("3 of 3", text.Text);
    }
}
