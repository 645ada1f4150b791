using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Texts that stand in the scene, with a language of their own.</summary>
public sealed class SceneTextTests : StageTest
{
    private static SceneLocaleManager Manager
    {
        get
        {
            SceneLocaleManager.Initialize();
            return SceneLocaleManager.Instance!;
        }
    }

    [Theory]
    [InlineData("German", SceneLocaleManager.SceneLanguage.DE, 80)]
    [InlineData("el-GR", SceneLocaleManager.SceneLanguage.EL, 80)]
    [InlineData("Thai", SceneLocaleManager.SceneLanguage.EN, 100)]
    public void The_first_start_follows_the_device(string device, SceneLocaleManager.SceneLanguage locale, int scale)
    {
        LocaleManager.DeviceLanguage = device;
        Assert.Equal(
            (locale, scale, (int)locale),
            (Manager.CurrentLocale, Manager.FontScale, Settings.GetInt("LastSelectedLanguage", -1))
        );
        Manager.ChangeLocale(SceneLocaleManager.SceneLanguage.MS);
        Manager.ChangeToNextLocale();
        Assert.Equal((SceneLocaleManager.SceneLanguage.EN, 29), (Manager.CurrentLocale, Manager.LanguageCount));
    }

    [Fact]
    public void Labels_change_their_words_and_their_size()
    {
        var text = new SceneObject("text").Add<TextView>();
        text.FontSize = 41;
        var label = text.Object.Add<SceneLocaleText>();
        Manager.SetTextById(text, "txt_play");
        Assert.Equal(("Play", 41f), (text.Text, text.FontSize));
        Manager.ChangeLocale(SceneLocaleManager.SceneLanguage.DE);
        Assert.Equal(("Spielen", 32f), (text.Text, text.FontSize));

        Manager.Entry("txt_play")!.SetAttributeValue("ScaleFactor", "1.1");
        label.SetTextById("txt_play", 0);
        Assert.Equal(35, text.FontSize);
        Manager.SetFormattedTextById(text, "txt_level", "###", "7");
        Assert.Equal("Level 7", text.Text);
        label.SetTextById("unknown", 0);
        Assert.Equal("", text.Text);
    }

    [Theory]
    [InlineData("a b c d", 2, "a b\nc d")]
    [InlineData("a b c d", 0, "a b c d")]
    [InlineData("a b c d", 4, "a b c d")]
    public void A_line_ends_before_a_word(string text, int word, string result) =>
        Assert.Equal(result, SceneLocaleManager.WrapBySpace(text, word));

    [Fact]
    public void Parts_show_only_in_English()
    {
        var badge = new SceneObject("badge").Add<TextView>();
        _ = Manager;
        var parts = new SceneObject("part");
        parts.SetActive(false);
        parts.Add<EnglishOnly>().ObjectsToHide = [badge.Object, null];
        parts.SetActive(true);
        Assert.True(badge.Enabled);
        Manager.ChangeLocale(SceneLocaleManager.SceneLanguage.FR);
        Assert.False(badge.Enabled);
    }
}
