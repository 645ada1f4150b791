using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The questions about terms and data at the first start, answered by taps, and what may be measured then.
/// </summary>
public sealed class ConsentTests : WindowPlayTest
{
    /// <summary>
    /// What the file of measured events has for a screen that was opened before, and after the answer.
    /// </summary>
    private const string BeforeAnswer = "Screen early",
        AfterAnswer = "Screen late";

    private static ConsentData Answers => ConsentController.Consent;

    /// <summary>The first question is on the screen.</summary>
    private static bool IsAsked => MapScreen.Instance!.Object.Find("GDPR-Confirmation") is { ActiveInTree: true };

    /// <param name="currency">Only a player who pays in euros is asked for each kind of data.</param>
    /// <param name="taps">The buttons, one after the other.</param>
    /// <param name="isMeasured">The player has agreed to be measured.</param>
    [Theory]
    [InlineData("USD", "btn-agree", false)]
    [InlineData("EUR", "btn-agree", false)]
    [InlineData("USD", "btn-accept", true)]
    [InlineData("EUR", "btn-accept btn-accept", true)]
    [InlineData("EUR", "btn-accept btn-no btn-no btn-accept", true)]
    [InlineData("EUR", "btn-accept btn-no btn-yes", false)]
    public void Only_who_agrees_to_all_is_measured(string currency, string taps, bool isMeasured)
    {
        Begin(currency);

        Analytics.Instance.LogScreen("early");
        foreach (var button in taps.Split(' '))
        {
            Assert.True(IsAsked);
            Assert.Null(ConsentController.AnalyticsAnswer);
            Tap(button);
            Stage.Run(1);
        }

        Until(() => !IsAsked, 3);
        Assert.False(IsAsked);
        Assert.Equal(isMeasured, ConsentController.AnalyticsAnswer);

        Analytics.Instance.LogScreen("late");
        StartAgain();
        Assert.False(IsAsked);
        Assert.True(Answers.HasAcceptedTerms);
        Assert.Equal(isMeasured, ConsentController.AllowsAnalytics);
        var events = ReadMeasuredEvents();
        Assert.Equal(isMeasured, events.Contains(BeforeAnswer));
        Assert.Equal(isMeasured, events.Contains(AfterAnswer));
    }

    [Fact]
    public void A_page_explains_the_question_and_gives_way_to_the_menu_for_who_accepts_all()
    {
        var explanation = new SceneObject("explanation").Add<ConsentExplanation>();
        explanation.Page = new SceneObject("page");
        explanation.Page.SetActive(false);
        explanation.Menu = new SceneObject("menu");
        explanation.Menu.SetActive(false);
        explanation.Open();
        Assert.True(explanation.Page.ActiveSelf);

        explanation.Remove();
        Stage.Step();
        Assert.True(explanation.Page == null);

        explanation.ShowMenuIfAccepted();
        Assert.False(explanation.Menu.ActiveSelf);
        Settings.SetInt("PersionalizeEnabled", 1);
        explanation.ShowMenuIfAccepted();
        Assert.True(explanation.Menu.ActiveSelf);
    }

    [Fact]
    public void The_back_key_answers_nothing_and_a_start_in_the_middle_asks_again()
    {
        Begin("EUR");
        PressBack();
        Stage.Run(1);
        Assert.True(IsAsked);

        Tap("btn-accept");
        Until(() => Top == "GDPR_Personalized", 3);
        Stage.Run(1);
        PressBack();
        Stage.Run(1);
        Assert.Equal("GDPR_Personalized", Top);

        Begin("EUR");
        Assert.Null(ConsentController.AnalyticsAnswer);
    }

    [Fact]
    public void A_no_on_the_terms_holds_only_if_it_is_confirmed()
    {
        Begin("EUR");
        Tap("btn-terms");
        Stage.Run(1);

        // The word "no" can be tapped like the box beside it.
        new SimplePlayer(Stage, Stage.Random).Tap(Window.Require("Window/btn-no/word").Position);
        Stage.Run(1);
        Assert.Equal("GDPR_TermsPrivacyConformation", Top);

        PressBack();
        Stage.Run(1);
        Assert.True(Answers.AllowsPersonalData && Window.Require<TermsWindow>().YesToggle!.IsOn);

        Tap("btn-yes");
        Stage.Run(1);
        Assert.True(Window.Require<TermsWindow>().YesToggle!.IsOn);

        Tap("btn-no");
        Stage.Run(1);
        Tap("btn-yes");
        Stage.Run(1);

        // Who has said no there is not asked again, and agreeing to all else does not undo it.
        Tap("btn-accept");
        Until(() => !IsAsked, 4);
        Assert.False(IsAsked);
        Assert.Equal(false, ConsentController.AnalyticsAnswer);
    }

    [Fact]
    public void Terms_and_privacy_open_the_page_that_comes_with_the_game()
    {
        List<Uri> opened = [];
        Begin("USD");
        WebPage.Opener = opened.Add;
        Tap("btn-privacy");
        Stage.Run(1);

        ScreenStack.Instance.OpenScreen("LegalScreen");
        Stage.Run(1);

        foreach (var button in new[] { "btn-terms", "btn-privacy" })
        {
            base.Tap(button);
            Stage.Run(1);
        }

        Assert.Equal(["#privacy", "#terms", "#privacy"], opened.Select(page => page.Fragment));
        Assert.All(opened, page => Assert.True(page.IsFile && File.Exists(page.LocalPath)));
    }

    /// <summary>
    /// Folders to search may be relative to where the game was started, or empty: those are left out. So is a file that
    /// is no program.
    /// </summary>
    [Fact]
    public void No_program_from_the_folder_in_which_the_game_was_started_takes_the_browsers_place()
    {
        if (OperatingSystem.IsWindows())
            return;
        var home = Directory.CreateTempSubdirectory("pelloria-path-").FullName;
        MakeFile("notes", UnixFileMode.UserRead);
        MakeFile("programs", UnixFileMode.UserRead | UnixFileMode.UserExecute);

        var relative = Path.GetRelativePath(Environment.CurrentDirectory, Path.Combine(home, "programs"));
        Assert.Equal(
            Path.Combine(home, "programs", "browse"),
            Browser.FindProgram("browse", $"{relative}::{home}/none:{home}/notes:{home}/programs")
        );
        Assert.Null(Browser.FindProgram("browse", $"{relative}:{home}/notes"));
        DeleteFolder(home);

        void MakeFile(string folder, UnixFileMode mode)
        {
            var file = Path.Combine(Directory.CreateDirectory(Path.Combine(home, folder)).FullName, "browse");
            File.WriteAllText(file, "");
            File.SetUnixFileMode(file, mode);
        }
    }

    [Theory]
    [InlineData("btn-on", true)]
    [InlineData("btn-off btn-yes", false)]
    [InlineData("btn-off btn-no btn-on", true)]
    public void New_terms_ask_once_more(string taps, bool isMeasured)
    {
        Begin("USD");
        Tap("btn-accept");
        Until(() => !IsAsked, 4);

        // New terms are shown in the first level.
        ConsentController.ChangePersonalData(!isMeasured);
        Until(() => Top == ScreenNames.Level, 5);
        ScreenStack.Instance.OpenScreen("GDPR_Update");
        foreach (var button in taps.Split(' '))
        {
            Stage.Run(1);
            Tap(button);
        }

        Stage.Run(1);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(isMeasured, ConsentController.AllowsAnalytics);
    }

    [Fact]
    public void The_next_player_begins_without_answers()
    {
        Answers.HasAcceptedTerms = Answers.IsPersonalDataAnswered = true;
        Restart();
        Assert.False(Answers.HasAcceptedTerms || Answers.IsPersonalDataAnswered);
    }

    /// <summary>The name that the system gives to its language and country.</summary>
    [Theory]
    [InlineData("de_AT.UTF-8", "EUR")]
    [InlineData("en-GB", "GBP")]
    [InlineData("zh-Hant-TW", "USD")]
    [InlineData("C", "USD")]
    public void The_systems_country_tells_its_currency(string locale, string currency) =>
        Assert.Equal(currency, SystemRegion.CurrencyOf(SystemRegion.CountryOf(locale)));

    private static void PressBack()
    {
        if (ScreenStack.Instance.DoAllScreensAgree() && InputController.IsInputEnabled)
            ScreenStack.Instance.GoBack();
    }

    /// <summary>Unlike the later questions, the first one is no window of its own.</summary>
    private new void Tap(string name)
    {
        if (Top.StartsWith("GDPR", StringComparison.Ordinal))
        {
            base.Tap(name);
            return;
        }

        Until(() => InputController.IsInputEnabled);
        new SimplePlayer(Stage, Stage.Random).Tap(Stage.Find("GDPR-Confirmation")!.Require($"window/{name}").Position);
    }

    /// <summary>Starts the game for the first time, on a device with this currency, up to the first question.</summary>
    private void Begin(string currency)
    {
        Restart();
        ConsentRegion.DeviceCurrency = currency;
        Online.Switches.NoClips = true;
        GameStart.Open();
        Until(() => MapScreen.Instance != null && IsAsked);
        Stage.Run(1);
    }

    /// <summary>Closing the game has written all that may be written.</summary>
    private string ReadMeasuredEvents()
    {
        var file = Path.Combine(Stage.DataFolder!, "events.log");
        return File.Exists(file) ? File.ReadAllText(file) : "";
    }
}
