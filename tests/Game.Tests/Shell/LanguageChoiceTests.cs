using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The windows in which players choose a language.</summary>
public sealed class LanguageChoiceTests : WindowPlayTest
{
    private static LocaleManager Texts => LocaleManager.Instance;

    private static string Current => Texts.CurrentLocale!.EnglishName;

    /// <summary>The reading runs beside the game and needs real time.</summary>
    private void AwaitTexts(string language)
    {
        bool Done() => Current == language && Texts.GetText("txt_play").Length > 0;
        for (var i = 0; i < 5000 && !Done(); i++)
        {
            Stage.Step();
            Thread.Sleep(2);
        }

        Assert.True(Done());
    }

    [Fact]
    public void The_list_offers_what_is_available_and_a_choice_stays()
    {
        OpenMap(level: 5);
        Texts.Locales.Reverse();
        Texts.FindLocale("Danish")!.IsAvailable = false;
        ScreenStack.Instance.OpenScreen("SelectLanguage");
        Stage.Run(1);
        var list = Window.Require("Window/languages");
        Assert.Equal((Texts.Locales.Count - 1, "English"), (list.Children.Count, list.Children[0].Name));
        Assert.Null(list.Find("Danish"));
        Assert.Equal("English", Marked(list));

        Tap("Russian");
        AwaitTexts("Russian");
        Stage.Run(0.5f);
        Assert.Equal(
            ("Russian", "Играть", 1),
            (Marked(list), Texts.GetText("txt_play"), Settings.GetInt("systemLanguageOnLaunch"))
        );
        // The box is part of its row.
        new SimplePlayer(Stage, Stage.Random).Tap(list.Require("German/Toggle").Position);
        AwaitTexts("German");
        Stage.Run(0.5f);
        Assert.Equal("German", Marked(list));
        Tap("btn-close");
        Stage.Run(1.5f);
        Assert.Equal("EpisodeScreen", Top);
    }

    [Fact]
    public void Two_languages_are_offered_or_the_window_goes()
    {
        OpenMap(level: 5);
        Offer("VI");
        Assert.Equal(("English", "Tiếng Việt"), (TextOf("btn-default"), TextOf("btn-suggested")));
        Tap("btn-suggested");
        AwaitTexts("Vietnamese");
        Assert.True(Window.Require("MainContent/bottom-content/btn-suggested/img-selected").ActiveInTree);
        // The device's language still decides at the next start.
        Assert.Equal(0, Settings.GetInt("systemLanguageOnLaunch"));
        Stage.Run(1);
        Tap("btn-others");
        Stage.Run(1.5f);
        Assert.Equal("SelectLanguage", Top);
        Tap("btn-close");
        Stage.Run(1.5f);
        Tap("btn-close");
        Stage.Run(1.5f);
        Assert.Equal("EpisodeScreen", Top);
        Offer("JA");
        Stage.Run(1.5f);
        Assert.Equal("EpisodeScreen", Top);
    }

    [Fact]
    public void The_cycler_goes_round()
    {
        OpenMap(level: 5);
        var cycler = new SceneObject("cycler").Add<LanguageChangeHandler>();
        cycler.LanguageText = new SceneObject("name").Add<TextView>();
        Texts.Locales[^2].IsAvailable = false;
        var (last, before) = (Texts.Locales[^1].EnglishName, Texts.Locales[^3].EnglishName);
        cycler.OnPreviousButtonPressed(cycler.Object);
        AwaitTexts(last);
        cycler.OnPreviousButtonPressed(cycler.Object);
        AwaitTexts(before);
        Assert.Equal(before, cycler.LanguageText.Text);
        cycler.OnNextButtonPressed(cycler.Object);
        AwaitTexts(last);
        cycler.OnNextButtonPressed(cycler.Object);
        AwaitTexts("English");
        Assert.True(new SceneObject("for developers").Add<DebugLanguageCycler>() == null);
    }

    [Fact]
    public void Praise_is_drawn_in_English_and_written_in_other_languages()
    {
        OpenMap(level: 5);
        (bool Drawn, bool Written) Praise()
        {
            var praise = Templates.Load("UIScreeens/satisfaction_text")!.Spawn();
            praise.Require<PraisePopup>().PraiseKind = "sweet";
            Stage.Run(0.3f);
            var word = praise.Require("word");
            return (
                word.Require<ImageView>().Enabled,
                word.GetAllBelow<TextView>().Any(text => text.Text.Contains('!'))
            );
        }

        Assert.Equal((true, false), Praise());
        Texts.ChangeLocale("German");
        AwaitTexts("German");
        Assert.Equal((false, true), Praise());
    }

    private static string Marked(SceneObject list) =>
        string.Join(
            ' ',
            list.Children.Where(one => one.Require("Toggle").Require<Toggle>().IsOn).Select(one => one.Name)
        );

    private static void Offer(string code) => MainMenu.OfferLanguage(code);

    private string TextOf(string button)
    {
        Stage.Run(1);
        return Window.Require($"MainContent/bottom-content/{button}/Text").Require<TextView>().Text;
    }
}
