using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>After some levels the player is asked to rate the game, or to log in.</summary>
public sealed class LevelPromptTests : WindowPlayTest
{
    private const string Content = "LevelComplete-Content/MainContent/";

    [Theory]
    [InlineData(7, 0, true)]
    [InlineData(7, 2, false)]
    [InlineData(8, 0, false)]
    [InlineData(27, 1, true)]
    public void Some_levels_are_an_occasion_to_rate_the_game(int level, int retries, bool isAsked)
    {
        OpenMap(level);
        Record.LevelRetry = retries;
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.Equal(isAsked, Window.Require(Content + "Bottom-Panel/btn-rate").ActiveSelf);
        if (!isAsked)
            return;
        // Whoever sends no star is asked again.
        foreach (var stars in (int[])[0, 5])
        {
            Online.Switches.StarsGiven = stars;
            Tap("btn-rate");
            Stage.Run(1);
            Assert.Equal(stars == 0, Window.Require(Content + "Bottom-Panel/btn-rate").ActiveSelf);
        }
    }

    /// <summary>
    /// Beyond level 200 there is a button for a rating after 209, 229 and so on, a login is asked for after 219, 239
    /// and so on, and other editions ask after 202, 222 and so on whether players like the game.
    /// </summary>
    [Theory]
    [InlineData(219, "login")]
    [InlineData(222, "question")]
    [InlineData(229, "rating")]
    [InlineData(230, "")]
    public void Far_on_the_road_each_prompt_comes_with_every_twentieth_level(int level, string prompt)
    {
        Assert.Equal(prompt == "login", LevelPrompts.IsLoginLevel(level, isNew: true));
        Assert.Equal(prompt == "question", LevelPrompts.IsQuestionLevel(level, isNew: true));
        Assert.Equal(prompt == "rating", LevelPrompts.IsRatingLevel(level, isNew: true));
    }

    [Fact]
    public void The_invitation_to_log_in_can_be_seen_before_it_takes_a_click_that_was_meant_for_the_result()
    {
        OpenMap(10);
        FirebaseController.Instance.Config.LoginPromptLevels = "10";
        StartLevel();
        Win(stars: 1, score: 100);
        var buttons = Window.GetAllInChildren<Button>();
        Assert.All(buttons, button => Assert.False(button.Interactable));
        Until(() => Top == "FacebookLogin_LevelCompleted", 5);
        Stage.Run(0.4f);
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 0.2f);
        Stage.Step();
        Assert.All(buttons, button => Assert.True(button.Interactable));
    }

    /// <summary>
    /// Other editions ask there whether the player likes the game. With shut buttons nobody could answer.
    /// </summary>
    [Fact]
    public void Where_a_rating_may_be_due_the_buttons_stay_open_before_the_invitation_to_log_in()
    {
        OpenMap(10);
        Settings.SetInt("SessionCount", 2);
        FirebaseController.Instance.Config.LoginPromptLevels = "10";
        FirebaseController.Instance.Config.RatingQuestionLevels = "9,10";
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.True(Window.Require(Content + "Bottom-Panel/btn-next").Require<Button>().Interactable);
        Until(() => Top == "FacebookLogin_LevelCompleted", 5);
        Assert.Equal("FacebookLogin_LevelCompleted", Top);
    }

    [Fact]
    public void A_wrong_entry_in_a_list_of_levels_from_the_server_is_left_out() =>
        Assert.Equal([7, 27], LevelNumbers.In("7,x,,27"));
}
