using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Texts that stand in a scene, with a language of their own and smaller letters for long words.</summary>
public sealed class SceneTextTests : StageTest
{
    /// <summary>The size of letters in percent. Languages with long words have smaller ones.</summary>
    private const int SmallScale = 80,
        FullScale = 100;

    private static SceneLocaleManager MakeManager() => new SceneObject("manager").Add<SceneLocaleManager>();

    [Theory]
    [InlineData("German", SceneLanguage.DE, SmallScale)]
    [InlineData("el-GR", SceneLanguage.EL, SmallScale)]
    [InlineData("Thai", SceneLanguage.EN, FullScale)]
    public void The_first_start_follows_the_device(string device, SceneLanguage locale, int scale)
    {
        DeviceLanguage.Name = device;
        var manager = MakeManager();
        Assert.Equal((locale, scale), (manager.CurrentLocale, manager.FontScale));
        Assert.Equal((int)locale, Settings.GetInt("LastSelectedLanguage", -1));
    }

    [Fact]
    public void Labels_change_their_words_and_their_size()
    {
        // Sizes are whole: 80 % of 41 is rounded down to 32, and 1.1 times that to the nearest one.
        const float fontSize = 41,
            germanSize = 32,
            enlargedSize = 35;
        var manager = MakeManager();
        var text = new SceneObject("text").Add<TextView>();
        text.FontSize = fontSize;
        var label = text.Object.Add<SceneLocaleText>();
        manager.ChangeLocale(SceneLanguage.EN);
        label.SetTextById("txt_play");
        Assert.Equal((Words.Of("txt_play"), fontSize), (text.Text, text.FontSize));
        manager.ChangeLocale(SceneLanguage.DE);
        Assert.Equal(("Spielen", germanSize), (text.Text, text.FontSize));

        // A text can have a scale of its own.
        manager.Entry("txt_play")!.SetAttributeValue("ScaleFactor", "1.1");
        label.SetTextById("txt_play");
        Assert.Equal(enlargedSize, text.FontSize);

        // Its values stay when the language changes.
        label.SetTextById("txt_level", new TextPlaceholder("###", "7"));
        manager.ChangeLocale(SceneLanguage.EN);
        Assert.Equal(Words.Of("txt_level", 7), text.Text);
        label.SetText("### 8");
        Assert.Equal("### 8", text.Text);
        label.SetTextById("unknown");
        Assert.Equal("", text.Text);
    }

    [Fact]
    public void A_callers_own_words_stay_until_the_language_has_a_text_for_them()
    {
        var manager = MakeManager();
        manager.ChangeLocale(SceneLanguage.MS);
        var text = new SceneObject("text").Add<TextView>();
        var label = text.Object.Add<SceneLocaleText>();
        label.SetText("Sweets for all players");
        label.BreakBefore(2);
        Assert.Equal("Sweets for\nall players", text.Text);
        label.BreakBefore(9);
        Assert.Equal("Sweets for\nall players", text.Text);

        // English comes after the last language.
        manager.ChangeToNextLocale();
        Assert.Equal((SceneLanguage.EN, "Sweets for all players"), (manager.CurrentLocale, text.Text));
        label.TextId = "txt_play";
        manager.ChangeToNextLocale();
        Assert.Equal("Spil", text.Text);
    }

    [Fact]
    public void Objects_show_only_in_English()
    {
        var manager = MakeManager();
        var badge = new SceneObject("badge").Add<TextView>();
        var parts = new SceneObject("part");
        parts.SetActive(false);
        parts.Add<EnglishOnly>().ObjectsToHide = [badge.Object, null];
        parts.SetActive(true);
        Assert.True(badge.Enabled);
        manager.ChangeLocale(SceneLanguage.FR);
        Assert.False(badge.Enabled);
    }
}
