using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Texts that stand in the scene, with a language of their own.</summary>
public sealed class SceneTextTests : StageTest
{
    private static LocaleManager_Wistarel Manager
    {
        get
        {
            LocaleManager_Wistarel.init();
            return LocaleManager_Wistarel.instance!;
        }
    }

    [Theory]
    [InlineData("German", LocaleManager_Wistarel.Locales.DE, 80)]
    [InlineData("el-GR", LocaleManager_Wistarel.Locales.EL, 80)]
    [InlineData("Thai", LocaleManager_Wistarel.Locales.EN, 100)]
    public void The_first_start_follows_the_device(string device, LocaleManager_Wistarel.Locales locale, int scale)
    {
        LocaleManager.DeviceLanguage = device;
        Assert.Equal((locale, scale, (int)locale), (Manager.currentLocale, Manager.currentLocaleScale, Settings.GetInt("LastSelectedLanguage", -1)));
        Manager.ChangeLocale(LocaleManager_Wistarel.Locales.MS);
        Manager.ChangeToNextLocale();
        Assert.Equal((LocaleManager_Wistarel.Locales.EN, 29), (Manager.currentLocale, Manager.totalLanguage));
    }

    [Fact]
    public void Labels_change_their_words_and_their_size()
    {
        var text = new SceneObject("text").Add<TextView>();
        text.FontSize = 41;
        var label = text.Object.Add<LocaleText_Wistarel>();
        Manager.SetLocaleTextID(text, "txt_play");
        Assert.Equal(("Play", 41f), (text.Text, text.FontSize));
        Manager.ChangeLocale(LocaleManager_Wistarel.Locales.DE);
        Assert.Equal(("Spielen", 32f), (text.Text, text.FontSize));

        Manager.Entry("txt_play")!.SetAttributeValue("ScaleFactor", "1.1");
        label.SetLocaleTextID("txt_play", 0);
        Assert.Equal(35, text.FontSize);
        Manager.SetLocaleFormattedTextID(text, "txt_level", "###", "7");
        Assert.Equal("Level 7", text.Text);
        label.SetLocaleTextID("unknown", 0);
        Assert.Equal("", text.Text);
    }

    [Theory]
    [InlineData("a b c d", 2, "a b\nc d")]
    [InlineData("a b c d", 0, "a b c d")]
    [InlineData("a b c d", 4, "a b c d")]
    public void A_line_ends_before_a_word(string text, int word, string result) =>
        Assert.Equal(result, LocaleManager_Wistarel.WrapBySpace(text, word));

    [Fact]
    public void Parts_show_only_in_English()
    {
        var badge = new SceneObject("badge").Add<TextView>();
        _ = Manager;
        var parts = new SceneObject("part");
        parts.SetActive(false);
        parts.Add<s_DisableForOtherLanguage>().ObjectToDisable = [badge.Object, null];
        parts.SetActive(true);
        Assert.True(badge.Enabled);
        Manager.ChangeLocale(LocaleManager_Wistarel.Locales.FR);
        Assert.False(badge.Enabled);
    }
}
