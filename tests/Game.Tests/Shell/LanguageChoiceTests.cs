using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The windows in which players choose a language.</summary>
public sealed class LanguageChoiceTests : WindowPlayTest
{
    private static LocaleManager Texts => LocaleManager.Instance;

    private static string Current => Texts.CurrentLocale!.EnglishName;

    /// <summary>Texts are read beside the game, which takes real time.</summary>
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
        // English comes first in the window, wherever it stands in the list.
        Texts.Languages.All.Reverse();
        Texts.Languages.Find("Danish")!.IsAvailable = false;
        ScreenStack.Instance.OpenScreen("SelectLanguage");
        Stage.Run(1);
        var list = Window.Require("Window/languages");
        Assert.Equal(Texts.Languages.All.Count - 1, list.Children.Count);
        Assert.Equal("English", list.Children[0].Name);
        Assert.Null(list.Find("Danish"));
        Assert.Equal("English", Marked(list));

        Tap("Russian");
        AwaitTexts("Russian");
        Stage.Run(0.5f);
        Assert.Equal(("Russian", "Играть"), (Marked(list), Texts.GetText("txt_play")));
        Assert.Equal(1, Settings.GetInt("systemLanguageOnLaunch"));

        // The box is part of its row.
        new SimplePlayer(Stage, Stage.Random).Tap(list.Require("German/Toggle").Position);
        AwaitTexts("German");
        Stage.Run(0.5f);
        Assert.Equal("German", Marked(list));

        Tap("btn-close");
        Stage.Run(1.5f);
        Assert.Equal("EpisodeScreen", Top);
    }

    /// <summary>The device's language is suggested beside English, if the game has it.</summary>
    [Fact]
    public void Two_languages_are_offered_or_the_window_goes()
    {
        OpenMap(level: 5);
        LanguagePrompt.Open("VI");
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
        // Nothing is suggested in place of a language that is not there.
        LanguagePrompt.Open("JA");
        Stage.Run(1.5f);
        Assert.Equal("EpisodeScreen", Top);
    }

    /// <summary>
    /// Two buttons that lead to the next and the previous language, and leave out what is not available.
    /// </summary>
    [Fact]
    public void The_cycler_goes_round()
    {
        OpenMap(level: 5);
        var cycler = new SceneObject("cycler").Add<LanguageChangeHandler>();
        cycler.LanguageText = new SceneObject("name").Add<TextView>();
        Texts.Languages.All[^2].IsAvailable = false;
        var last = Texts.Languages.All[^1].EnglishName;
        var before = Texts.Languages.All[^3].EnglishName;

        cycler.OnPreviousButtonPressed();
        AwaitTexts(last);
        cycler.OnPreviousButtonPressed();
        AwaitTexts(before);
        Assert.Equal(before, cycler.LanguageText.Text);

        cycler.OnNextButtonPressed();
        AwaitTexts(last);
        cycler.OnNextButtonPressed();
        AwaitTexts("English");

        // The one for developers is not there in the players' game.
        Assert.True(new SceneObject("for developers").Add<DebugLanguageCycler>() == null);
    }

    [Fact]
    public void Praise_is_drawn_in_English_and_written_in_other_languages()
    {
        OpenMap(level: 5);
        Assert.Equal((true, false), Praise());
        Texts.ChangeLocale("German");
        AwaitTexts("German");
        Assert.Equal((false, true), Praise());

        (bool IsDrawn, bool IsWritten) Praise()
        {
            var praise = Templates.Load("UIScreeens/satisfaction_text")!.Spawn();
            praise.Require<PraisePopup>().PraiseKind = "sweet";
            Stage.Run(0.3f);
            var word = praise.Require("word");
            var isWritten = word.GetAllInChildren<TextView>().Any(text => text.Text.Contains('!'));
            return (word.Require<ImageView>().Enabled, isWritten);
        }
    }

    /// <summary>The language whose box is ticked.</summary>
    private static string Marked(SceneObject list) =>
        string.Join(
            ' ',
            list.Children.Where(one => one.Require("Toggle").Require<Toggle>().IsOn).Select(one => one.Name)
        );

    private string TextOf(string button)
    {
        Stage.Run(1);
        return Window.Require($"MainContent/bottom-content/{button}/Text").Require<TextView>().Text;
    }
}
