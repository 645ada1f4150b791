using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The questions about terms and data at the first start, answered by taps, and what may be measured then.
/// </summary>
public sealed class ConsentTests : WindowPlayTest
{
    /// <summary>
    /// Screens that the player opens before and after the answer. The file of measured events has both.
    /// </summary>
    private const string ScreenBefore = "early",
        ScreenAfter = "late";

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
    // "No" to the use of data has to be confirmed. The player takes it back, or means it.
    [InlineData("EUR", "btn-accept btn-no btn-no btn-accept", true)]
    [InlineData("EUR", "btn-accept btn-no btn-yes", false)]
    public void Only_who_agrees_to_all_is_measured(string currency, string taps, bool isMeasured)
    {
        Begin(currency);

        Analytics.Instance.LogScreen(ScreenBefore);
        foreach (var button in taps.Split(' '))
        {
            Assert.True(IsAsked);
            Assert.Null(ConsentController.UseOfDataAnswer);
            Answer(button);
            Stage.Run(1);
        }

        Until(() => !IsAsked, 3);
        Assert.False(IsAsked);
        Assert.Equal(isMeasured, ConsentController.UseOfDataAnswer);

        Analytics.Instance.LogScreen(ScreenAfter);
        StartAgain();
        Assert.False(IsAsked);
        Assert.True(Answers.HasAcceptedTerms);
        Assert.Equal(isMeasured, ConsentController.AllowsUseOfData);
        var events = ReadMeasuredEvents();
        Assert.Equal(isMeasured, events.Contains($"Screen {ScreenBefore}"));
        Assert.Equal(isMeasured, events.Contains($"Screen {ScreenAfter}"));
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

        Answer("btn-accept");
        Until(() => Top == "GDPR_Personalized", 3);
        Stage.Run(1);
        PressBack();
        Stage.Run(1);
        Assert.Equal("GDPR_Personalized", Top);

        Begin("EUR");
        Assert.Null(ConsentController.UseOfDataAnswer);
    }

    [Fact]
    public void A_no_on_the_terms_holds_only_if_it_is_confirmed()
    {
        Begin("EUR");
        Answer("btn-terms");
        Stage.Run(1);

        // The word "no" can be tapped like the box beside it.
        new SimplePlayer(Stage, Stage.Random).Tap(Window.Require("Window/btn-no/word").Position);
        Stage.Run(1);
        Assert.Equal("GDPR_TermsPrivacyConformation", Top);

        PressBack();
        Stage.Run(1);
        Assert.True(Answers.AllowsPersonalData && Window.Require<TermsWindow>().YesToggle!.IsOn);

        Answer("btn-yes");
        Stage.Run(1);
        Assert.True(Window.Require<TermsWindow>().YesToggle!.IsOn);

        Answer("btn-no");
        Stage.Run(1);
        Answer("btn-yes");
        Stage.Run(1);

        // Who has said no there is not asked again, and agreeing to all else does not undo it.
        Answer("btn-accept");
        Until(() => !IsAsked, 4);
        Assert.False(IsAsked);
        Assert.Equal(false, ConsentController.UseOfDataAnswer);
    }

    /// <summary>A "no" there would come too late to be stored.</summary>
    [Fact]
    public void The_terms_no_longer_open_once_all_is_answered()
    {
        Begin("USD");
        Answer("btn-accept");
        Stage.Run(0.6f);
        Assert.True(IsAsked);
        Answer("btn-terms");
        Assert.False(TryWait(() => Top == "GDPR_TermsPrivacy", 3));
    }

    [Fact]
    public void Terms_and_privacy_open_the_page_that_comes_with_the_game()
    {
        List<Uri> opened = [];
        Begin("USD");
        WebPage.Opener = opened.Add;
        Answer("btn-privacy");
        Stage.Run(1);

        ScreenStack.Instance.OpenScreen("LegalScreen");
        Stage.Run(1);

        foreach (var button in new[] { "btn-terms", "btn-privacy" })
        {
            Tap(button);
            Stage.Run(1);
        }

        Assert.Equal(["#privacy", "#terms", "#privacy"], opened.Select(page => page.Fragment));
        Assert.All(opened, page => Assert.True(page.IsFile && File.Exists(page.LocalPath)));
    }

    [Theory]
    [InlineData("btn-on", true)]
    [InlineData("btn-off btn-yes", false)]
    [InlineData("btn-off btn-no btn-on", true)]
    public void New_terms_ask_once_more(string taps, bool isMeasured)
    {
        Begin("USD");
        Answer("btn-accept");
        Until(() => !IsAsked, 4);

        // New terms are shown in the first level.
        ConsentController.ChangePersonalData(!isMeasured);
        Until(() => Top == ScreenNames.Level, 5);
        ScreenStack.Instance.OpenScreen("GDPR_Update");
        foreach (var button in taps.Split(' '))
        {
            Stage.Run(1);
            Answer(button);
        }

        Stage.Run(1);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(isMeasured, ConsentController.AllowsUseOfData);
    }

    /// <summary>On this device the player said no at the time 50, and on another one yes, at the time given.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("NULL", false)]
    [InlineData("50", false)]
    [InlineData("100", true)]
    public void The_newer_answer_of_two_devices_can_be_taken_over(string time, bool isTaken)
    {
        Restart();
        Answers.AllowsPersonalData = false;
        Answers.PersonalDataAnsweredAt = "50";
        var profile = new ConsentData
        {
            AllowsPersonalData = true,
            IsPersonalDataAnswered = true,
            PersonalDataAnsweredAt = time,
        };
        Answers.ApplyNewerAnswer(profile.ToColumns());
        Assert.Equal(
            (isTaken, isTaken, isTaken ? "100" : "50"),
            (Answers.AllowsPersonalData, Answers.IsPersonalDataAnswered, Answers.PersonalDataAnsweredAt)
        );
        Assert.Equal(isTaken ? "100" : "", Settings.GetText("ads_personalized_timeStamp"));
    }

    [Fact]
    public void The_next_player_begins_without_answers()
    {
        Answers.HasAcceptedTerms = Answers.IsPersonalDataAnswered = true;
        Restart();
        Assert.False(Answers.HasAcceptedTerms || Answers.IsPersonalDataAnswered);
    }

    private static void PressBack()
    {
        if (ScreenStack.Instance.TellScreensOfBackKey() && InputController.IsInputEnabled)
            ScreenStack.Instance.RequestCloseTop();
    }

    /// <summary>
    /// Presses a button of the question. Unlike the later ones, the first question is no window of its own.
    /// </summary>
    private void Answer(string name)
    {
        if (Top.StartsWith("GDPR", StringComparison.Ordinal))
        {
            Tap(name);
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
        Online.Switches.AreClipsDisabled = true;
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
