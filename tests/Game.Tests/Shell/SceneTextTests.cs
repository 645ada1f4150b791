using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Texts that stand in a scene, with a language of their own and smaller letters for long words.</summary>
public sealed class SceneTextTests : StageTest
{
    /// <summary>The size of letters in percent. Languages with long words have smaller ones.</summary>
    private const int SmallScale = 80,
        FullScale = 100;

    private static SceneLocaleManager Manager
    {
        get
        {
            SceneLocaleManager.Initialize();
            return SceneLocaleManager.Instance!;
        }
    }

    [Theory]
    [InlineData("German", SceneLanguage.DE, SmallScale)]
    [InlineData("el-GR", SceneLanguage.EL, SmallScale)]
    [InlineData("Thai", SceneLanguage.EN, FullScale)]
    public void The_first_start_follows_the_device(string device, SceneLanguage locale, int scale)
    {
        DeviceLanguage.Name = device;
        Assert.Equal((locale, scale), (Manager.CurrentLocale, Manager.FontScale));
        Assert.Equal((int)locale, Settings.GetInt("LastSelectedLanguage", -1));

        // After the last of 29 languages comes the first one.
        Manager.ChangeLocale(SceneLanguage.MS);
        Manager.ChangeToNextLocale();
        Assert.Equal(SceneLanguage.EN, Manager.CurrentLocale);
        Assert.Equal(29, Manager.LanguageCount);
    }

    [Fact]
    public void Labels_change_their_words_and_their_size()
    {
        const float fontSize = 41,
            germanSize = 32,
            enlargedSize = 35;
        var text = new SceneObject("text").Add<TextView>();
        text.FontSize = fontSize;
        var label = text.Object.Add<SceneLocaleText>();
        Manager.ChangeLocale(SceneLanguage.EN);
        SceneLabels.SetTextById(text.Object, "txt_play");
        Assert.Equal(("Play", fontSize), (text.Text, text.FontSize));
        Manager.ChangeLocale(SceneLanguage.DE);
        Assert.Equal(("Spielen", germanSize), (text.Text, text.FontSize));

        // A text can have a scale of its own.
        Manager.Entry("txt_play")!.SetAttributeValue("ScaleFactor", "1.1");
        label.SetTextById("txt_play", wrapWidth: 0);
        Assert.Equal(enlargedSize, text.FontSize);

        SceneLabels.SetTextById(text.Object, "txt_level", new TextPlaceholder("###", "7"));
        Assert.Equal("Level 7", text.Text);
        label.SetTextById("unknown", wrapWidth: 0);
        Assert.Equal("", text.Text);
    }

    [Theory]
    [InlineData("a b c d", 2, "a b\nc d")]
    [InlineData("a b c d", 0, "a b c d")]
    [InlineData("a b c d", 4, "a b c d")]
    public void A_line_ends_before_a_word(string text, int wordsInLine, string result) =>
        Assert.Equal(result, SceneLabels.WrapBySpace(text, wordsInLine));

    [Fact]
    public void Objects_show_only_in_English()
    {
        // The first question makes the manager.
        var badge = new SceneObject("badge").Add<TextView>();
        _ = Manager;
        var parts = new SceneObject("part");
        parts.SetActive(false);
        parts.Add<EnglishOnly>().ObjectsToHide = [badge.Object, null];
        parts.SetActive(true);
        Assert.True(badge.Enabled);
        Manager.ChangeLocale(SceneLanguage.FR);
        Assert.False(badge.Enabled);
    }
}
