using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The player closes the program during a level. Where that would cost something, a question comes first:
/// LevelClosing.TryClose is true if the program may end.
/// </summary>
public sealed class ProgramClosingTests : WindowPlayTest
{
    [Fact]
    public void On_the_map_the_program_ends_at_once()
    {
        OpenMap(19);
        Assert.True(LevelClosing.TryClose());
    }

    /// <summary>
    /// The board is still to come: the question waits for it, however often the player tries to close.
    /// </summary>
    [Fact]
    public void The_question_comes_with_the_board_and_another_try_answers_it()
    {
        OpenMap(19);
        OpenLevelWindow();
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Board.Instance != null);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == ScreenNames.QuitLevel, 10);

        // Another try is an answer only once the player has had the time to read the question.
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1.1f);
        Assert.True(LevelClosing.TryClose());
        KeepPlaying();
    }

    [Fact]
    public void If_the_board_never_comes_to_rest_the_program_may_end_after_some_seconds()
    {
        OpenMap(19);
        StartLevel();
        InputController.Instance.DisableInput();
        Assert.False(LevelClosing.TryClose());
        Stage.Run(11);
        Assert.True(LevelClosing.TryClose());

        // The question comes as soon as it can.
        InputController.Instance.EnableInput();
        Until(() => Top == ScreenNames.QuitLevel, 1);
        KeepPlaying();
    }

    /// <summary>
    /// A clip would hide the question. It has one of its own, and the next try to close answers that.
    /// </summary>
    [Fact]
    public void During_a_clip_its_own_question_comes_first()
    {
        OpenMap(19);
        StartLevel();
        _ = ClipScreen.Play(AdKind.Rewarded);
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Assert.True(Stage.Find("Clip")!.Require("question").ActiveSelf);
        Assert.False(LevelClosing.TryClose());
        Assert.Null(Stage.Find("Clip"));
        Until(() => Top == ScreenNames.QuitLevel, 2);
        KeepPlaying();
    }

    [Fact]
    public void Giving_up_over_another_window_closes_both_and_costs_a_life()
    {
        OpenMap(19);
        StartLevel();
        ScreenStack.Instance.OpenScreen("Settings");
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Tap("btn-quit");
        Until(() => Top == ScreenNames.LevelFail);
        Stage.Run(1);
        Assert.True(LevelClosing.TryClose() && Stage.Find("Settings") == null);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
        Assert.Equal(ScreenNames.Map, string.Join(' ', ScreenStack.Instance.OpenScreens.Select(window => window.Name)));
    }

    [Fact]
    public void The_back_key_answers_the_question_before_closing_also_where_something_was_explained()
    {
        OpenMap(18);
        FirebaseController.Instance.Config.ComboSwitch = 1;
        PrepareClip(isWatched: true);
        StartLevel();
        Until(() => Screen.PowerComboHelpContainer!.ActiveSelf, 10);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == ScreenNames.QuitLevel, 5);
        Stage.Run(1);
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.Level, 3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(Screen.PowerComboHelpContainer!.ActiveSelf);
    }

    [Fact]
    public void Nothing_is_asked_after_a_win()
    {
        OpenMap(18);
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.True(LevelClosing.TryClose());
    }

    [Fact]
    public void Nothing_is_asked_after_a_loss()
    {
        OpenMap(18);
        StartLevel();
        Lose();
        Assert.True(LevelClosing.TryClose());
    }

    [Fact]
    public void Nothing_is_asked_in_a_lesson()
    {
        OpenMap(18);
        StartLevel();
        Play.LessonCourse.Start(new Lesson());
        Assert.True(LevelClosing.TryClose());
    }

    [Fact]
    public void Nothing_is_asked_of_those_who_make_levels()
    {
        OpenMap(18);
        StartLevel();
        GameEditor.IsMakingLevels = true;
        Assert.True(LevelClosing.TryClose());
    }

    [Theory]
    [InlineData(0, LifeController.MaxLivesCount, 1)]
    [InlineData(1, LifeController.MaxLivesCount - 1, 0)]
    public void Closing_the_program_in_a_lesson_costs_a_life_and_the_boost_of_a_clip_only_after_a_move(
        int movesMade,
        int lives,
        int boosts
    )
    {
        OpenMap(31);
        PrepareClip(isWatched: true);
        OpenLevelWindow();
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        Tap("btn-ok");
        Until(() => Play is { LessonCourse.StepNumber: > 0 });
        Screen.Moves.SetLeft(Screen.MovesLeft - movesMade);
        Assert.True(LevelClosing.TryClose());
        Assert.True(LevelClosing.TryClose());
        Assert.Equal(lives, Lives.LivesCount);
        StartAgain();
        Assert.Equal(lives, Lives.LivesCount);
        ToMap();
        OpenLevelWindow(31);
        Assert.Equal(boosts, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }

    /// <summary>The player answers the question with no, and has the board again.</summary>
    private void KeepPlaying()
    {
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level && Screen.AcceptsTouches, 5);
    }
}
